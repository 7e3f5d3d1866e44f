/*
 * Registers the places in and around the mount window where a tour stops. A stop has a name and a
 * way, which is a list of buttons to tap in order, and may bring its own account or a change to
 * the player. The ways to the tabs all extend the way to the window, so a new button on that path
 * needs to be added once.
 */
import type { Player } from "../../../../sandbox/server/index.ts";
import { Mount } from "../../../../sandbox/tables/world/looks/ids.ts";
import { fragmentItem } from "../../../../sandbox/tables/world/looks/seniorPieces.ts";
import { tappedInALetter } from "../../../../sandbox/tour/byPost.ts";
import { stop } from "../../../../sandbox/tour/stop.ts";
import { UseLogicType } from "../../../config/enums.ts";

const toMounts = ["menuBtnItemBox", "mountNode"];
const toEmpower = [...toMounts, "empowerToggle"];
const toSenior = [...toMounts, "seniorToggle"];
const toRefit = [...toMounts, "modifiedToggle"];

/**
 * Shared by the top stops of the smith, empower and refit pages. The senior page gets its top star
 * by browsing instead.
 */
function atTheTop({ mounts }: Player): void {
  mounts.standAt(50);
  mounts.saddleUp();
  for (const field of [1, 2, 3]) mounts.fields.set(field, 20);
  mounts.refits.set(Mount.FOX, { level: 10, exp: 0 });
}

stop("MountView", { way: toMounts });
stop("MountSmithView at a locked mount", { way: [...toMounts, "rightBtn"] });
stop("MountSmithView of a new rider", {
  account: "newcomer",
  // Level 14 is where the first mount arrives, so the page shows a rider who has done nothing yet.
  player: ({ role }) => void (role.level = 14),
  way: toMounts,
});
stop("MountSmithView at the top", { player: atTheTop, way: toMounts });
stop("MountEmpowerView", { way: toEmpower });
stop("MountEmpowerView at the top", { player: atTheTop, way: toEmpower });
stop("MountEmpowerRewardView", { way: [...toEmpower, "empowerOneKeyBtn"] });
stop("MountSeniorView", { way: toSenior });
// The senior page opens at the ridden mount if that is a senior one, and otherwise at the first of
// the list. This way counts from there, so it depends on what the account rides.
stop("MountSeniorView at the top star", { way: [...toSenior, "rightBtn", "rideBtn"] });
stop("MountSeniorView ready for a star", { way: [...toSenior, "clickBtn[2]"] });
stop("MountSeniorView locked", { way: [...toSenior, "clickBtn[4]"] });
stop("MountRefitView", { way: [...toRefit, "rightBtn"] });
stop("MountRefitView from the car park", { way: ["menuBtnItemHome", "Funtion5", "mountRefitBtn"] });
stop("MountRefitView at the top", { player: atTheTop, way: toRefit });
stop("UsePropView of refit guides", { way: [...toRefit, "addBtn"] });

/**
 * A preview isn't reached through the mount window but by a tap on the mount's fragment in a
 * letter.
 */
const previewOf = (id: Mount) => tappedInALetter(fragmentItem(UseLogicType.MOUNT, id));
stop("MountPreview", previewOf(Mount.HEDGEHOG));
stop("MountPreview of a cart", previewOf(Mount.WALNUT_WAGON));
