/*
 * Hands the table of texts the wording of the passes and funds. Each key is the Simplified Chinese
 * text itself, followed by its Traditional Chinese and English forms, with the %s places in the
 * same order in all three.
 */
import { sayings } from "../../../tables/rows.ts";

sayings({
  没有可领取的奖励: ["沒有可領取的獎勵", "Nothing to claim yet"],
  角色等级基金: ["角色等級基金", "Level fund"],
  宝箱等级基金: ["寶箱等級基金", "Box fund"],
  "达到%s阶后,每获得%s通行证经验值都可以领取最多%s次大型召唤箱": [
    "達到%s階後,每獲得%s通行證經驗值都可以領取最多%s次大型召喚箱",
    "From grade %s on, every %s points of pass experience bring a big summoning chest, up to %s of them",
  ],
  已领完: ["已領完", "All claimed"],
  额外礼包: ["額外禮包", "Extra pack"],
  "购买%s时自动激活": ["購買%s時自動啟用", "Comes with the %s"],
  "剩余时间：%s": ["剩餘時間：%s", "Time left: %s"],
  专属战斗计划: ["專屬戰鬥計劃", "Battle plan"],
  常规勇者挑战: ["常規勇者挑戰", "Daily drill"],
  特邀行程: ["特邀行程", "Farm tour"],
  农场体验: ["農場體驗", "Farm visit"],
  您已购买过该商品: ["您已購買過該商品", "You own this already"],
  激活后可领取以下全部奖励: ["啟用後可領取以下全部獎勵", "Activate it to claim all of these"],
});
