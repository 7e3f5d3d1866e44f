import { GeneralItemId as Id, UseLogicType } from "../../../src/config/enums.ts";
import { GeneralQuality as Quality } from "../../../src/config/openEnums.ts";
import type { ItemAmount } from "../../../src/game/common/itemAmounts.ts";
import { item, rows } from "../../tables/rows.ts";
import { cardItem } from "../../tables/world/battle/collections.ts";
import { Partner, Skill } from "../../tables/world/battle/ids.ts";
import { partnerItem } from "../../tables/world/battle/partners.ts";
import { WAX } from "../../tables/world/items/currencies.ts";
import { goods } from "../../tables/world/items/goods.ts";
import { EquipmentGift } from "../equipment/rows.ts";

/** Items that hold others. */
export enum GiftPack {
  PICNIC_BASKET = 160_001,
  SQUIRRELS_HOARD,
  PROVISIONS,
  COMPANY,
  ATTIC,
}

const holding = (logic: UseLogicType, contents: readonly ItemAmount[]) => ({
  useLogic: { logic, param: contents.map(({ itemId, itemCount }) => `${itemId}:${itemCount}`).join(",") },
});
const oneOf = (...choices: ItemAmount[]) => holding(UseLogicType.GIFT_OPTIONAL, choices);

rows("Reward", [
  {
    id: GiftPack.SQUIRRELS_HOARD,
    rewardData: [
      item(Id.COIN, 30_000),
      item(Id.DIAMOND, 100),
      item(Id.SKILL_TICKET, 5),
      item(partnerItem(Partner.CHIPMUNK)),
    ].map((item) => ({ item })),
  },
]);

goods([
  [
    GiftPack.PICNIC_BASKET,
    "basket",
    Quality.BLUE,
    ["野餐篮", "野餐籃", "Picnic basket"],
    ["蚂蚁已经替你检查过了。", "螞蟻已經替你檢查過了。", "The ants have checked it for you."],
    holding(UseLogicType.GIFT_NORMAL, [item(Id.RADISH, 50), item(Id.COIN, 20_000), item(cardItem(Skill.CUP_OF_TEA))]),
  ],
  [
    GiftPack.SQUIRRELS_HOARD,
    "package",
    Quality.PURPLE,
    ["松鼠的私藏", "松鼠的私藏", "Squirrel's hoard"],
    ["它自己也忘了里面是什么。", "牠自己也忘了裡面是什麼。", "The squirrel has forgotten what's in it."],
    { useLogic: { logic: UseLogicType.GIFT_REWARD, param: `${GiftPack.SQUIRRELS_HOARD}` } },
  ],
  [
    GiftPack.PROVISIONS,
    "backpack",
    Quality.PURPLE,
    ["补给自选包", "補給自選包", "Provisions"],
    ["只能拿一样，蜗牛背不动。", "只能拿一樣，蝸牛背不動。", "Take one. The snail can't carry more."],
    oneOf(item(Id.COIN, 100_000), item(Id.RADISH, 100), item(Id.SPEED_UP_TICKET, 20), item(GiftPack.PICNIC_BASKET)),
  ],
  [
    GiftPack.COMPANY,
    "wrapped-gift",
    Quality.GOLD,
    ["同行自选礼", "同行自選禮", "Good company"],
    ["盒子上扎了几个透气孔。", "盒子上扎了幾個透氣孔。", "Somebody has made air holes in the lid."],
    oneOf(
      item(partnerItem(Partner.OWL)),
      item(partnerItem(Partner.FOX)),
      item(cardItem(Skill.BEES)),
      item(cardItem(Skill.THUNDERSTORM)),
      item(EquipmentGift.DEWDROP_SWORD),
    ),
  ],
  [
    GiftPack.ATTIC,
    "toolbox",
    Quality.RED,
    ["村长的阁楼", "村長的閣樓", "The mayor's attic"],
    ["随便挑一件，别告诉村长夫人。", "隨便挑一件，別告訴村長夫人。", "Pick anything. Don't tell his wife."],
    oneOf(
      item(Id.DIAMOND, 500),
      item(Id.SKILL_TICKET, 25),
      item(Id.PEER_TICKET, 25),
      item(Id.RADISH, 300),
      item(Id.SPEED_UP_TICKET, 50),
      item(WAX, 20),
      item(Id.MOUNT_REFIT_GUIDE, 20),
      item(Id.BIRD_COIN, 200),
      item(Id.HIGH_SEED, 10),
      item(Id.HIGH_FERTILIZER, 10),
      item(GiftPack.SQUIRRELS_HOARD, 3),
      item(GiftPack.COMPANY),
      ...[Partner.HEDGEHOG, Partner.FROG, Partner.TURTLE].map((partner) => item(partnerItem(partner), 2)),
      ...[Skill.PANCAKE, Skill.HORN, Skill.BUTTERFLY].map((skill) => item(cardItem(skill), 2)),
    ),
  ],
]);
