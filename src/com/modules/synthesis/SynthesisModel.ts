import { Model } from "@com/base/Model.ts";
import { text } from "@com/component/helper/StringHelper.ts";
import { GlobalModel } from "@com/global/GlobalModel.ts";
import { sign } from "@com/global/sign.ts";
import { LabelAlert } from "@com/modules/controls/alerts/LabelAlert.ts";
import { LoadBar1 } from "@com/modules/controls/loading/LoadBar1.ts";
import { gearOf, SynthesisType } from "@com/modules/controls/synthesis/materials.ts";
import { heroes, type SynthesisKind, synthesisKinds } from "@com/modules/controls/synthesis/synthesisKinds.ts";
import { synthesis } from "@com/server/operations/heroes.ts";
import { readNumbers } from "@com/utils/lists.ts";
import { ResourceValue } from "@generated/proto/com/data/vo.ts";
import {
  SynthesisBatchRequest,
  type SynthesisBatchResponse,
  SynthesisDecomRequest,
  type SynthesisDecomResponse,
  SynthesisRequest,
  type SynthesisResponse,
} from "@generated/proto/com/modules/synthesis/data/vo.ts";

type Success =
  SynthesisKind["merged" | "batch"]["event"] | "heroSynthesisRecastUpSuccessEvent" | "equipmentUpSuccessEvent";

type SynthesisEvents = Record<Success, [gained: readonly ResourceValue[]]> & {
  /** A single merge was refused, or will not be answered: then only the server knows whether the five are used up. */
  SynthesisFailed: [isKnown: boolean];
};

const kindOf = (type: number) => synthesisKinds.find((it) => it.type === type);

/** The three requests. What they use up is removed here; what they make arrives by pushes. */
export class SynthesisModel extends Model<SynthesisEvents> {
  override initialize(): void {
    const busy = false;
    this.addRequest(synthesis.synthesis, this.#merged, {
      busy,
      refused: (_, result) => this.dispatchEvent("SynthesisFailed", result !== null),
    });
    this.addRequest(synthesis.synthesisbatch, this.#batchMerged, {
      busy,
      refused: () => LoadBar1.instance.Hide(),
    });
    this.addRequest(synthesis.synthesisrecast, this.#recast, { busy });
  }

  /** Returns whether the request was sent. */
  doSynthesis(pids: string, type: number): boolean {
    return this.request(synthesis.synthesis, sign(new SynthesisRequest({ pids, type })));
  }

  doBatchSynthesis(quality: number, type: number, num: number): void {
    const request = sign(new SynthesisBatchRequest({ quality, type, num }));
    if (this.request(synthesis.synthesisbatch, request)) LoadBar1.instance.Show();
  }

  doRecastSynthesis(pids: string, type: number): void {
    this.request(synthesis.synthesisrecast, sign(new SynthesisDecomRequest({ pids, type })));
  }

  #merged({ heroId, equipId, stoneId }: SynthesisResponse, { pids, type }: SynthesisRequest): void {
    const kind = kindOf(type);
    if (!kind) return;
    const id = [heroId, equipId, stoneId][synthesisKinds.indexOf(kind)];
    this.#useUp(kind, readNumbers(pids));
    this.dispatchEvent(kind.merged.event, [new ResourceValue({ bid: kind.bid, id, num: 1 })]);
  }

  #batchMerged(
    { heroIds, equipIds, stoneIds, deletePids }: SynthesisBatchResponse,
    { type }: SynthesisBatchRequest,
  ): void {
    LoadBar1.instance.Hide();
    const kind = kindOf(type);
    if (!kind) return;
    const ids = [heroIds, equipIds, stoneIds][synthesisKinds.indexOf(kind)]!;
    if (this.#useUp(kind, deletePids)) LabelAlert.Show(text("synthesis_hczbyfh"));
    this.dispatchEvent(
      kind.batch.event,
      ids.map((id) => new ResourceValue({ bid: kind.bid, id, num: 1 })),
    );
  }

  #recast({ values }: SynthesisDecomResponse, { type }: SynthesisDecomRequest): void {
    if (type === SynthesisType.Heroes) {
      // A push doesn't change the level of a hero that is held.
      GlobalModel.instance.fetchHeroes();
      this.dispatchEvent("heroSynthesisRecastUpSuccessEvent", values);
    }
    if (type === SynthesisType.Equips) this.dispatchEvent("equipmentUpSuccessEvent", values);
  }

  /** Returns whether any gear went back into the bag. */
  #useUp(kind: SynthesisKind, pids: readonly number[]): boolean {
    const hasGear = kind === heroes && gearOf(pids).length > 0;
    kind.remove(pids);
    GlobalModel.instance.dispatchEvent("belongingsChanged");
    return hasGear;
  }
}
