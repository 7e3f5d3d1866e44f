import type { CopyType } from "../../../config/records/copies.ts";
import { putLeader } from "../../../game/common/ranks/putLeader.ts";
import { GameEvent, Label, modelsAs, Node, texts, viewOf } from "../../../game/kit.ts";
import type { CopyMultiBossDto } from "../../../net/messages/copies.ts";
import { copyParts } from "../copyParts.ts";
import { CopyCard, cardFields } from "./CopyCard.ts";

const LEADER = 900005616;

interface WorldBoss {
  readonly bossData: { readonly bossInfoDto?: CopyMultiBossDto | undefined; getBossActivityTimeStr(): string };
  /** Sends nothing, and never calls back, while the function is closed. */
  C2SCopyMultiBossInfo(onDone?: () => void): void;
}

const boss = modelsAs<{ CopyMultiBossModel: WorldBoss }>({
  CopyMultiBossModel: { bossData: { getBossActivityTimeStr: () => "" }, C2SCopyMultiBossInfo() {} },
});

export class CopyItem6 extends viewOf("CopyItem6", {
  ...cardFields,
  SpineNode: Node,
  FoundationSpineNode: Node,
  PlayerSpineNode: Node,
  playerNameLabel: Label,
  timeLabel: Label,
}) {}

/** The world boss, with its hours and who leads the ranking. */
export class CopyItem6Controller extends CopyCard<CopyItem6> {
  static override readonly View = CopyItem6;

  override initData(row: CopyType): void {
    super.initData(row);
    this.hear(GameEvent.CopyMultiBossStatusChange, this.updateTop);
    this.updateTop();
    boss.CopyMultiBossModel.C2SCopyMultiBossInfo(this.ifOpen(() => this.updateTop()));
  }

  updateTop(): void {
    const { SpineNode, FoundationSpineNode, PlayerSpineNode, playerNameLabel, timeLabel } = this.view;
    const { bossData } = boss.CopyMultiBossModel;
    const leader = bossData.bossInfoDto?.topPlayer;
    timeLabel.string = bossData.bossInfoDto ? bossData.getBossActivityTimeStr() : "";
    playerNameLabel.node.active = SpineNode.active = leader !== undefined;
    if (leader) playerNameLabel.string = texts.fill(LEADER, leader.briefPlayer?.userName ?? "");
    putLeader(this, { hero: PlayerSpineNode, foundation: FoundationSpineNode }, leader);
  }

  protected onTap(): void {
    boss.CopyMultiBossModel.C2SCopyMultiBossInfo(
      this.ifOpen(() => {
        this.updateTop();
        copyParts.openMultiBoss?.();
      }),
    );
  }
}
