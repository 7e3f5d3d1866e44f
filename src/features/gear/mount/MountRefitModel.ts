import { BaseModel, GameEvent, registerModel, vemo } from "../../../game/kit.ts";

/** Where the refit page stands in its list of mounts. It is a position: a new mount may come to lie there. */
export class MountRefitModel extends BaseModel {
  private index = 0;

  get curSelectIndex(): number {
    return this.index;
  }

  set curSelectIndex(index: number) {
    this.index = index;
    vemo.message.dispatchEvent(GameEvent.MountRefitSelectChange);
  }
}

registerModel(MountRefitModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    MountRefitModel: MountRefitModel;
  }
}
