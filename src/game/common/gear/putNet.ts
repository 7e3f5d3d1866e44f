import type { MagicNetBall } from "../../../config/records/magicNets.ts";
import { Node } from "../../../engine/core/Node.ts";
import { PooledSpot } from "../../../framework/mvc/PooledSpot.ts";
import type { UIController } from "../../../framework/mvc/UIController.ts";
import { MagicNetRotate } from "./MagicNetRotate.ts";

/** Both nodes stand where the middle of the net is. */
export interface NetAnchors {
  readonly spineNet: Node;
  readonly spineBall: Node;
}

const USUAL_RADIUS = 140;

/** Shows a circle or a ball. Windows and the battle take them from one pool, each at its own size. */
export function showNetPart(spot: PooledSpot, model: string, { scale = 1, speed = 1 } = {}): void {
  const onShown = (node: Node): void => {
    node.setPosition(0, 0);
    node.setScale(scale);
  };
  spot.showEffect(`actor/magicNet/${model}`, { speed, onShown });
}

class NetPreview {
  private shown: MagicNetBall | undefined;
  private hub: Node | undefined;
  private readonly spots: PooledSpot[] = [];

  constructor(private readonly anchors: NetAnchors) {}

  show(row: MagicNetBall, radius: number): void {
    if (row === this.shown) return;
    this.clear();
    this.shown = row;
    showNetPart(this.spotOn(this.anchors.spineNet), row.modelNet);
    const hub = new Node("Orbit");
    this.hub = hub;
    this.anchors.spineBall.addChild(hub);
    // The carriers start together, so the balls keep their distances whenever their pictures arrive.
    for (let index = 0; index < row.count; index++) {
      const carrier = new Node("Ball");
      hub.addChild(carrier);
      const orbit = { clockwise: true, secondsPerRevolution: row.rotDur, radius, worldMode: false };
      carrier.addComponent(MagicNetRotate).setRotate(hub, { ...orbit, angle: (360 / row.count) * index });
      showNetPart(this.spotOn(carrier), row.modelCoil, { scale: row.ballRealScale });
    }
  }

  clear(): void {
    for (const spot of this.spots.splice(0)) spot.clear();
    this.hub?.destroy();
    this.shown = this.hub = undefined;
  }

  private spotOn(host: Node): PooledSpot {
    const spot = new PooledSpot(host);
    this.spots.push(spot);
    return spot;
  }
}

/**
 * Shows a magic net in a window: its circle, and its balls on their orbit. The same net goes on undisturbed, another one
 * takes its place; without a row it is taken away, as at the controller's disposal.
 */
export function putNet(
  { belongings, view }: Pick<UIController, "belongings"> & { readonly view: NetAnchors },
  row: MagicNetBall | undefined,
  radius = USUAL_RADIUS,
): void {
  const preview = belongings.once(
    `${view.spineNet.uuid} net`,
    () => new NetPreview(view),
    (made) => made.clear(),
  );
  if (row) preview.show(row, radius);
  else preview.clear();
}
