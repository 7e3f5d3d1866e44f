import { atLogout } from "../../framework/models/atLogout.ts";

/** Whether the panel with the treasure box is shown. The navigation bar's Box tab decides it. */
export const boxPanel = { isShown: false };

atLogout(() => {
  boxPanel.isShown = false;
});
