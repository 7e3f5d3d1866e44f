import { BaseProcedure } from "./BaseProcedure.ts";
import { ProcedureLoading } from "./ProcedureLoading.ts";

/** The place for a splash screen. */
export class ProcedureSplash extends BaseProcedure {
  readonly p_name = "[流程2]-ProcedureSplash";

  protected play(): void {
    this.change(new ProcedureLoading());
  }
}
