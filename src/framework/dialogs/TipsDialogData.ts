import type { DialogData } from "./DialogController.ts";

/** The record of the three tip dialogs. Only the one that asks for a cost tells `sureCallBack` of its tick box. */
export interface TipsDialogData extends DialogData<[noPrompt?: boolean]> {
  /** Rich text in the dialog that asks for a cost: what players typed must be escaped there. */
  contentText?: string | undefined;
  /** Of the main dialog: whether a touch beside it closes it. */
  backgroundClose?: boolean | undefined;

  // The rest belongs to the dialog that asks for a cost.
  noPromptText?: string | undefined;
  /** Without so many of this item there is nothing to ask. */
  itemId?: number | undefined;
  itemCount?: number | undefined;
  /** Whether the player is told what is lacking. */
  bTip?: boolean | undefined;
  /** Where the player's wish not to be asked again today is kept. */
  todayNoPromptKey?: string | undefined;
}
