import { text } from "@com/component/helper/StringHelper.ts";
import { EntryRulesUI } from "@generated/ui/controls/guild/EntryRulesUI.ts";

/** What a guild asks of new members. */
export const EntryKind = { None: 0, Level: 1, Power: 2 } as const;

const levels = [1, 20, 50, 70, 80, 100];

/** Steps through a guild's entry conditions: their kind, and the lowest level. */
export class EntryRules extends EntryRulesUI {
  #kind = 0;
  #index = 0;

  constructor() {
    super();
    this.onTap(this.VerFalse, () => this.#set(EntryKind.None, this.#index));
    this.onTap(this.VerTrue, () => this.#set(EntryKind.Level, this.#index));
    this.onTap(this.JoinFalse, () => this.#set(this.#kind, this.#index - 1));
    this.onTap(this.JoinTrue, () => this.#set(this.#kind, this.#index + 1));
    this.#set(EntryKind.None, 0);
  }

  get applyType(): number {
    return this.#kind;
  }

  get applyNum(): number {
    return levels[this.#index]!;
  }

  /** Only what can be chosen is shown: a power condition becomes the lowest level condition. */
  show(applyType: number, applyNum: number): void {
    this.#set(Math.min(applyType, EntryKind.Level), Math.max(0, levels.indexOf(applyNum)));
  }

  #set(kind: number, index: number): void {
    this.#kind = kind;
    this.#index = index;
    this.VerFalse.disabled = kind === EntryKind.None;
    this.VerTrue.disabled = kind !== EntryKind.None;
    this.VerInput.text = text(kind === EntryKind.None ? "union_bxyyz" : "union_yxyz");
    this.JoinFalse.disabled = index === 0;
    this.JoinTrue.disabled = index === levels.length - 1;
    this.JoinInput.text = text("union_dsj", this.applyNum);
  }
}
