/*
 * Runs the lobby in which the members walk about: it loads the ground and the rocker, steers the
 * player's own figure and shows the others. The own steps go to the server through the Walker's
 * report; the others' come back as events from the model, whose familyViewDic holds the places.
 * Nothing moves until both widgets have loaded, and dispose must be called at the end to release
 * listeners, figures and widgets.
 */
import { GameEvent, globalParam, models, type Node, type UIController, vemo } from "../../../game/kit.ts";
import { MemberFigures } from "../walking/MemberFigures.ts";
import { groundOn } from "../walking/step.ts";
import { Walker } from "../walking/Walker.ts";
import {
  type CopyBattlePlayerItem,
  CopyBattlePlayerItemController,
  type CopyBattleRockerItem,
  CopyBattleRockerItemController,
} from "./lobbyWidgets.ts";

const MARGIN = { top: 220, bottom: 150 };

/**
 * Tells the server that the player leaves, and has an open boss window redraw itself without
 * waiting for the answer.
 */
export function leaveLobby(): void {
  models.FamilyMultiBossModel.C2SFamilyMultiBossLeave();
  vemo.message.dispatchEvent(GameEvent.FamilyMultiBossInfoUpdate);
}

/** The ground under `host` on which the members walk about before the multi boss. Call `update` at every frame. */
export class Lobby {
  private readonly model = models.FamilyMultiBossModel;
  private walker: Walker | undefined;
  private members: MemberFigures | undefined;

  constructor(
    private readonly screen: Pick<UIController, "node" | "AddCacheChildUI" | "DisposeCacheChildUIUnder">,
    private readonly host: Node,
  ) {
    const [Rocker, Ground] = [CopyBattleRockerItemController, CopyBattlePlayerItemController];
    // The rocker is asked for only once the ground is there, so populate() gets both views and
    // runs once.
    screen.AddCacheChildUI(Ground, Ground.ViewPath, host, (ground) =>
      screen.AddCacheChildUI(Rocker, Rocker.ViewPath, host, (rocker) => {
        // Places in the lobby count from the screen's middle.
        for (const { node } of [ground, rocker]) node.worldPosition = screen.node.worldPosition;
        this.populate(ground.view, rocker.view);
      }),
    );
  }

  update(): void {
    this.walker?.update();
    this.members?.update();
  }

  dispose(): void {
    // Needs the same method and the same target as the registration in populate(), or the listener
    // would stay.
    vemo.message.off(GameEvent.FamilyMultiBossMemberUpdate, this.showMembers, this);
    vemo.message.off(GameEvent.FamilyMultiBossPositionUpdate, this.moveMember, this);
    this.walker?.dispose();
    this.members?.dispose();
    // A further update() then does nothing.
    this.walker = this.members = undefined;
    this.screen.DisposeCacheChildUIUnder(this.host);
  }

  private populate(
    { membersNode, playerNode, jiantouNode }: CopyBattlePlayerItem,
    { rockerNode }: CopyBattleRockerItem,
  ): void {
    // Looks the data up at each call, so it follows the model when familyBossData is replaced.
    const placeOf = (id: bigint) => this.model.familyBossData.familyViewDic.get(id);
    const { id } = models.LoginModel;
    // The player's place in the lobby comes first, then the one in the family's own dictionary.
    // With neither, x and y are undefined.
    const { x, y } = placeOf(id) ?? models.FamilyModel.familyData.myFamilyMemberDic.get(id) ?? {};
    const ground = groundOn(this.screen.node.transform!, MARGIN);
    const report = (toX: number, toY: number): void => this.model.C2SFamilyMultiBossMove(toX, toY);
    this.walker = new Walker({ hero: playerNode, marker: jiantouNode, rocker: rockerNode, ground, report });
    this.walker.place(x, y);
    this.members = new MemberFigures(membersNode, { limit: globalParam().familyMultiBossBattlePlayerCount, placeOf });
    // Registered only now that the figures exist; the call below then draws those who were in the
    // lobby before.
    vemo.message.on(GameEvent.FamilyMultiBossMemberUpdate, this.showMembers, this);
    vemo.message.on(GameEvent.FamilyMultiBossPositionUpdate, this.moveMember, this);
    this.showMembers();
  }

  private showMembers(): void {
    this.members?.rebuild([...this.model.familyBossData.familyViewDic.keys()]);
  }

  private moveMember(_event: string, playerId: bigint): void {
    this.members?.move(playerId);
  }
}
