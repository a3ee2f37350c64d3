import { Model } from "@com/base/Model.ts";
import { RedSlot } from "@com/data/RedSlot.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { temperament } from "@com/server/operations/heroes.ts";
import {
  TemperamentActiveRequest,
  TemperamentStrengthRequest,
  TemperamentUnlockRequest,
  type TemperamentValue,
} from "@generated/proto/com/modules/temperament/data/vo.ts";
import { marksTactic } from "./rules.ts";

type TemperamentEvents = {
  getTemperament: [];
  getStrengthtemperament: [];
  getSelecttemperament: [];
  getUnlocktemperament: [];
};

/** The player's tactics and their shared level. */
export class TemperamentModel extends Model<TemperamentEvents> {
  temperamentLevel = 0;
  temperamentExp = 0;
  temperamentMaxExp = 0;
  /** In the order of their ids. */
  temperamentValue: TemperamentValue[] = [];

  override initialize(): void {
    this.addRequest(temperament.temperament, (reply) => {
      this.#takeProgress(reply);
      this.temperamentValue = [...reply.values].sort((a, b) => a.id - b.id);
      this.dispatchEvent("getTemperament");
    });
    this.addRequest(temperament.strengthtemperament, (reply) => {
      this.#takeProgress(reply);
      this.dispatchEvent("getStrengthtemperament");
    });
    this.addRequest(temperament.selecttemperament, ({ value }, { id }) => {
      for (const it of this.temperamentValue) it.isOn = it.id === id ? (value?.isOn ?? 1) : 0;
      this.dispatchEvent("getSelecttemperament");
    });
    this.addRequest(temperament.unlocktemperament, ({ value }, { id }) => {
      const tactic = this.temperamentValue.find((it) => it.id === id);
      if (tactic) tactic.state = value?.state ?? 1;
      this.dispatchEvent("getUnlocktemperament");
    });
    this.listen(this, ["getTemperament", "getStrengthtemperament", "getUnlocktemperament"], this.#followDot);
    this.listen(GlobalModel.instance, ["belongingsChanged", "playerLevelUp"], this.#followDot);
  }

  doGetTemperament(): void {
    this.request(temperament.temperament);
  }

  /** 1 pays with gold, 0 feeds fragments. */
  doGetStrengthTemperament(type: 0 | 1): void {
    this.request(temperament.strengthtemperament, new TemperamentStrengthRequest({ type }));
  }

  doGetSelectTemperament(id: number): void {
    this.request(temperament.selecttemperament, new TemperamentActiveRequest({ id }));
  }

  doGetUnlockTemperament(id: number): void {
    this.request(temperament.unlocktemperament, new TemperamentUnlockRequest({ id }));
  }

  #followDot(): void {
    const { temperamentValue: values } = this;
    if (values.length > 0)
      GlobalModel.instance.redChange(RedSlot.Tactics, Number(values.some((it) => marksTactic(this, it))));
  }

  #takeProgress({ level, exp, maxExp }: { level: number; exp: number; maxExp: number }): void {
    this.temperamentLevel = level;
    this.temperamentExp = exp;
    this.temperamentMaxExp = maxExp;
  }
}
