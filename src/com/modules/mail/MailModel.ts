import { Model } from "@com/base/Model.ts";
import { ClaimState } from "@com/data/ClaimState.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { mail } from "@com/server/operations/social.ts";
import type { ResourceValue } from "@generated/proto/com/data/vo.ts";
import { MailDeleteRequest, MailRewardRequest, type MailValue } from "@generated/proto/com/modules/mail/data/vo.ts";
import { lightsRedDot } from "./mailRules.ts";

type MailEvents = {
  getMailEvent: [];
  getMailRewardEvent: [rewards: readonly ResourceValue[]];
  getMailAllRewardEvent: [rewards: readonly ResourceValue[]];
  getMailDeleteEvent: [];
  getMailAllDeleteEvent: [];
};

/** The mails as the server last listed them, with the claims and deletions since. */
export class MailModel extends Model<MailEvents> {
  /** Null until the first reply. */
  mailValue: MailValue[] | null = null;
  /** False from asking for the list until it has come: the server may hold mails that it lacks. */
  isCurrent = false;

  override initialize(): void {
    this.addRequest(mail.mail, ({ values }) => {
      this.mailValue = values;
      this.isCurrent = true;
      this.#mark(values);
      this.dispatchEvent("getMailEvent");
    });
    this.addRequest(mail.mailreward, ({ values }, { pid }) => {
      const mails = this.mailValue ?? [];
      const claimed = mails.find((it) => it.pid === pid);
      if (claimed) claimed.state = ClaimState.Claimed;
      this.#mark(mails);
      this.dispatchEvent("getMailRewardEvent", values);
    });
    this.addRequest(mail.mailallreward, ({ values }) => {
      // With full bags the server grants only some. Marking all as claimed would let the rest be deleted.
      this.doGetMail();
      this.dispatchEvent("getMailAllRewardEvent", values);
    });
    this.addRequest(mail.maildelete, (_, { pid }) => {
      this.mailValue &&= this.mailValue.filter((it) => it.pid !== pid);
      this.dispatchEvent("getMailDeleteEvent");
    });
    this.addRequest(mail.mailalldelete, () => {
      this.mailValue = [];
      this.dispatchEvent("getMailAllDeleteEvent");
    });
  }

  doGetMail(): void {
    this.isCurrent = false;
    this.request(mail.mail);
  }

  doGetMailReward(pid: number): void {
    this.request(mail.mailreward, new MailRewardRequest({ pid }));
  }

  doGetMailAllReward(): void {
    this.request(mail.mailallreward);
  }

  doGetMailDelete(pid: number): void {
    this.request(mail.maildelete, new MailDeleteRequest({ pid }));
  }

  doGetMailAllDelete(): void {
    this.request(mail.mailalldelete);
  }

  #mark(mails: readonly MailValue[]): void {
    GlobalModel.instance.redChange(RedSlot.Mail, Number(mails.some(lightsRedDot)));
  }
}
