/*
 * Names the parts of the items window with their types: hosts for cells, the list, and the buttons
 * that the controller binds to its methods.
 */
import { Node } from "../../engine/core/Node.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { VirtualList } from "../../engine/widgets/VirtualList.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";

export class ItemsView extends viewOf("ItemsView", {
  coins: Node,
  diamonds: Node,
  currencies: Node,
  items: VirtualList,
  prizes: Node,
  oneBtn: Button,
  fewBtn: Button,
  manyBtn: Button,
  prizeBtn: Button,
  previewBtn: Button,
  notYetBtn: Button,
  gainBtn: Button,
  languageBtn: Button,
}) {}
