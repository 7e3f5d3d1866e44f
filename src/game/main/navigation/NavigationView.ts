/*
 * Gives the navigation bar's view its typed fields; the class adds nothing to what viewOf makes of
 * this map. Each tab has a toggle, a lock button and a red node here, and the controller forms the
 * first two keys from the tab's name, "Role" giving menuBtnItemRole and lockFlagRole, so these
 * spellings and TAB_NAMES have to change together.
 */
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { UIOpacity } from "../../../engine/draw/UIOpacity.ts";
import { Label } from "../../../engine/text/Label.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { VToggle } from "../../../framework/widgets/VToggle.ts";

export class NavigationView extends viewOf("NavigationView", {
  menuBtnItemRole: VToggle,
  menuBtnItemPartner: VToggle,
  menuBtnItemBox: VToggle,
  menuBtnItemUncharted: VToggle,
  menuBtnItemHome: VToggle,
  menuBtnItemFamily: VToggle,
  lockFlagRole: Button,
  lockFlagPartner: Button,
  lockFlagBox: Button,
  lockFlagUncharted: Button,
  lockFlagHome: Button,
  lockFlagFamily: Button,
  RedNode_role: Node,
  RedNode_partner: Node,
  RedNode_box: Node,
  RedNode_uncharted: Node,
  RedNode_home: Node,
  RedNode_family: Node,
  BoxRedNumLabel: Label,
  equipOpen: UIOpacity,
  equipOpen_Node: Node,
  equipBg: Sprite,
  equipSprite: Sprite,
  familyJoin: UIOpacity,
  familyJoin_Node: Node,
  familyJoinItem: Sprite,
  familyJoinLabel: Label,
  familyHelp: UIOpacity,
  familyHelp_Node: Node,
}) {}
