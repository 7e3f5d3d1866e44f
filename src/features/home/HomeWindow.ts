import { BattleManager } from "../../battle/manager/BattleManager.ts";
import { UIOpacity } from "../../engine/draw/UIOpacity.ts";
import {
  Button,
  FunctionOpenEnum as Feature,
  FunctionManager,
  GameEvent,
  Label,
  LayerType,
  models,
  Node,
  proxyOf,
  RedDef,
  Sprite,
  texts,
  UIController,
  viewOf,
} from "../../game/kit.ts";
import { FarmRedType } from "./farm/lands.ts";
import { homeEntries } from "./homeEntries.ts";

const SCENE = "uiimage/home/scene_HomeScene_";

export class HomeView extends viewOf("HomeView", {
  Bg: Sprite,
  Funtion1: Button,
  Funtion2: Button,
  Funtion3: Button,
  Funtion4: Button,
  Funtion5: Button,
  Funtion6: Button,
  funtion1Label: Label,
  funtion2Label: Label,
  funtion3Label: Label,
  funtion4Label: Label,
  funtion5Label: Label,
  funtion6Label: Label,
  RedNode_Mining: Node,
  RedNode_Institute: Node,
  RedNode_Farm: Node,
  RedNode_Park: Node,
  RedNode_Slave: Node,
  farmSprite: Sprite,
  farmEffSprite: Sprite,
  farmEffSprite_UIOpacity: UIOpacity,
}) {}

const houses = [
  [1, "Mining", 900002102, undefined],
  [2, "Institute", 900002101, undefined],
  [3, "Altar", 900002103, Feature.HOME_ALTAR],
  [4, "Farm", 900002104, Feature.HOME_FARM],
  [5, "Park", 900002105, Feature.HOME_PARK],
  [6, "Slave", 900002106, Feature.HOME_SLAVE],
] as const;

/** The village behind the home tab. Its places open above it. */
export class HomeController extends UIController<HomeView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    models.HomeModel.isNeedContinueTollgate = false;
    this.setPicture("Bg", `${SCENE}bg`);
    for (const [number, place, titleId, gate] of houses) {
      const open = homeEntries[place];
      this.view[`Funtion${number}`].node.active = open !== undefined;
      this.view[`funtion${number}Label`].string = texts.get(titleId);
      this.tap(`Funtion${number}`, () => (!gate || FunctionManager.instance.checkFunctionOpen(gate, true)) && open?.());
      if (place !== "Altar") this.redMark(`RedNode_${place}`, RedDef[`Home_${place}`]);
    }
    this.hear(GameEvent.OnRedDotNumUpdate, (_event, key) => key === RedDef.Home_Farm && this.showFarm());
    this.showFarm();
  }

  override OnDispose(): void {
    super.OnDispose();
    if (models.HomeModel.isNeedContinueTollgate) BattleManager.instance.ContinueTollgate_LONG();
  }

  /** What waits on the farm blinks over its roof. */
  private showFarm(): void {
    const waiting = models.HomeFarmModel.curFarmRedType;
    const blinks = waiting !== FarmRedType.none;
    this.setPicture("farmSprite", `${SCENE}ChickenFarm_${waiting === FarmRedType.empty ? 1 : 2}`);
    this.setPicture("farmEffSprite", blinks && `${SCENE}ChickenFarm_${FarmRedType[waiting]}`);
    this.view.farmEffSprite.node.active = blinks;
    const blink = this.animate(this.view.farmEffSprite_UIOpacity);
    if (blinks) blink.to(0.5, { opacity: 0 }).to(0.5, { opacity: 255 }).union().repeatForever().start();
  }
}

export class ProxyHome extends proxyOf({
  view: HomeView,
  controller: HomeController,
  prefab: "uiprefab/HomeView",
  layer: LayerType.UIMiddle,
}) {}
