/*
 * Names the parts of the dialogs window: a button for each thing to try and the label that shows
 * the last answer.
 */
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";

export class DialogsView extends viewOf("DialogsView", {
  toastBtn: Button,
  promptBtn: Button,
  tipsBtn: Button,
  todayBtn: Button,
  longBtn: Button,
  costBtn: Button,
  inputBtn: Button,
  renameBtn: Button,
  languageBtn: Button,
  busyBtn: Button,
  answerLabel: Label,
}) {}
