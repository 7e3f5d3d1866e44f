import { standStill } from "../../sandbox/tour/stop.ts";
import { Component } from "../engine/core/Component.ts";
import { vemo } from "../framework/vemo.ts";
import { BattleTimer } from "./manager/BattleTimer.ts";
import { BMapMgr } from "./world/BMapMgr.ts";
import { MapEnum } from "./world/mapKinds.ts";

// The idle battle stays in the picture and gets no more frames. A fight that a window starts runs as usual.
standStill(() => {
  const running = [BattleTimer.instance, ...vemo.game.root.getComponentsInChildren(Component)];
  for (const component of running) {
    const { update } = component;
    component.update = (dt) => {
      if (!BMapMgr.instance.IsMap(MapEnum.HANGUP)) update.call(component, dt);
    };
  }
  return () => {
    for (const component of running) Reflect.deleteProperty(component, "update");
  };
});
