import { loginType } from "../../net/login/loginSettings.ts";
import type { HostFlags } from "../../platform/Host.ts";
import { NoSdk } from "./NoSdk.ts";
import type { SdkHost } from "./SdkHost.ts";

export type SdkBranch = "union" | "native" | "browser" | "other";

/** The branch follows from who logs the player in and from where the client runs. */
export function branchOf(type: loginType, { wechat, native, browser }: HostFlags): SdkBranch {
  if (type === loginType.PLV && wechat) return "union";
  if (native && (type === loginType.RUD || type === loginType.RUD2)) return "native";
  if (browser && type === loginType.RUD) return "browser";
  return "other";
}

/** How each branch is made. A host's module enters itself when it is loaded; without one, the branch can't log in. */
export const sdkHosts: Partial<Record<SdkBranch, () => SdkHost>> = {};

export const createSdkHost = (branch: SdkBranch): SdkHost => (sdkHosts[branch] ?? (() => new NoSdk()))();
