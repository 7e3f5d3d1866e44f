/*
 * Lays out the invitations window: a banner with a snail on a meadow and, below it, the list of
 * rewards. The list grows into the height that the banner leaves, and uses the goal rows shared
 * with other windows.
 */
import { InviteFriendView } from "../../../src/features/invite/InviteFriendWindow.ts";
import { GoalItemPrefab, goalBanner, ON_THE_GROUND } from "../../prefabs/common/goals.ts";
import { panel, prefab } from "../../prefabs/vocabulary/index.ts";
import { text } from "../../tables/rows.ts";

prefab("uiprefab/invite/InviteFriendView", InviteFriendView, (v) =>
  panel({ w: 672, h: 924, title: text("邀请有礼", "邀請有禮", "Invitations") }, [
    goalBanner(
      "scene/meadow",
      ["icon/emoji/snail", "icon/emoji/love-letter"],
      text(
        "请柬由蜗牛派送。\n新朋友到了，钻石就到了。",
        "請柬由蝸牛派送。\n新朋友到了，鑽石就到了。",
        "Invitations go by snail.\nNewcomers bring diamonds.",
      ),
      ON_THE_GROUND,
    ),
    v.inviteListView({ rows: GoalItemPrefab, w: 624, grow: true }),
  ]),
);
