import { Emitter } from "../base/Emitter.ts";

/** What happens to the application as a whole. The host's shell tells it; whoever wants to know listens. */
export const ApplicationEvent = {
  show: "show",
  hide: "hide",
  resize: "resize",
  fullScreenChange: "full-screen-change",
  orientationChange: "orientation-change",
} as const;

export const application = new Emitter();
