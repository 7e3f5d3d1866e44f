import { loginType } from "../../net/login/loginSettings.ts";
import type { HostFlags } from "../../platform/Host.ts";
import { ChannelHost } from "./ChannelHost.ts";
import { NativeHost } from "./NativeHost.ts";
import { NoSdk } from "./NoSdk.ts";
import type { SdkHost } from "./SdkHost.ts";
import { UnionHost } from "./UnionHost.ts";

export type SdkBranch = "union" | "native" | "browser" | "other";

/** The branch follows from who logs the player in and from where the client runs. */
export function branchOf(type: loginType, { wechat, native, browser }: HostFlags): SdkBranch {
  if (type === loginType.PLV && wechat) return "union";
  if (native && (type === loginType.RUD || type === loginType.RUD2)) return "native";
  if (browser && type === loginType.RUD) return "browser";
  return "other";
}

/** How each branch is made; a test build may put something in the place of what it lacks. */
export const sdkHosts: Record<SdkBranch, new () => SdkHost> = {
  union: UnionHost,
  native: NativeHost,
  browser: ChannelHost,
  other: NoSdk,
};
