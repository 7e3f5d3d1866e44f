import { BaseModel, ServerService, vemo } from "../../../game/kit.ts";
import type { CommandId } from "../../../net/commands/names.ts";
import { IntValue } from "../../../net/messages/envelope.ts";

export interface SkillCommands {
  readonly use: CommandId;
  readonly cancel: CommandId;
  /** The server's own choice, when a senior piece is first worn. */
  readonly push: CommandId<IntValue>;
  /** Raised after each of the three, and when all of the gear has been asked for once more. */
  readonly event: string;
}

/** Gear of which one senior piece lends its passives to the hero. Which one is worn plays no part in that. */
export abstract class SkillLendingModel extends BaseModel {
  abstract readonly skillCommands: SkillCommands;

  /** The record that holds the choice; missing until the server has sent it. */
  protected abstract get skillChoice(): { curIdUseSkill?: number } | undefined;

  /** Nothing for an id without a row. */
  protected abstract passivesOf(id: number): readonly number[] | undefined;

  /** Asks for all of the gear and announces it. */
  protected abstract reload(): void;

  override AddMessageListener(): void {
    this.catchUpBy(() => this.reload(), { daily: false });
  }

  override AddNetListener(): void {
    const { use, cancel, push } = this.skillCommands;
    this.RegisterNetListener(use);
    this.RegisterNetListener(cancel);
    this.RegisterNetListener(push, this.S2CUseSkillUpdatePush);
  }

  getCurUseSkill(): number {
    return this.skillChoice?.curIdUseSkill ?? 0;
  }

  getPassiveSkillList(): number[] {
    return [...(this.passivesOf(this.getCurUseSkill()) ?? [])];
  }

  onUseSkillReq(id: number, done?: () => void): void {
    this.ask(this.skillCommands.use, id, () => {
      this.useSkillOf(id);
      done?.();
    });
  }

  onCancelUseSkillReq(id: number, done?: () => void): void {
    this.ask(this.skillCommands.cancel, id, () => {
      this.useSkillOf(0);
      done?.();
    });
  }

  S2CUseSkillUpdatePush({ value = 0 }: IntValue): void {
    this.useSkillOf(value);
  }

  private ask(mCmd: CommandId, value: number, onAnswer: () => void): void {
    ServerService.reqUnique({ mCmd, dataBuf: IntValue.encode({ value }) }, onAnswer);
  }

  private useSkillOf(id: number): void {
    if (this.skillChoice) this.skillChoice.curIdUseSkill = id;
    vemo.message.dispatchEvent(this.skillCommands.event);
  }
}
