import { SoliderAnimType } from "../ISolider.ts";

export type Notice = (() => void) | undefined;

/** One way to show a unit. A look that was disposed drops whatever still arrives for it. */
export interface Look {
  readonly canPlay: boolean;
  /** Whether there is a body to be seen. */
  readonly isSeen: boolean;
  load(path: string, onLoaded: Notice): void;
  /** `onComplete`: the clip has reached its end. `onEnd`: a clip was replaced; only a plain skeleton tells that. */
  play(name: string, speed: number, loop: boolean, onComplete: Notice, onEnd: Notice): void;
  /** Seconds at speed 1; 0 when it isn't known. */
  lengthOf(name: string): number;
  dispose(): void;
}

export const loopsByItself = (name: string): boolean => name === SoliderAnimType.Idle || name === SoliderAnimType.Move;
