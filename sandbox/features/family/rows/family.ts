/*
 * Fills the tables on which families run: levels, jobs and their rights, donations, flags and the
 * family shop. Much of it is computed from short lists, in which an entry's position gives its id,
 * so the order of those lists matters. The server's families.ts reads the levels for the size of a
 * family and the jobs for what a member may do.
 */
import { FunctionOpenEnum, GeneralItemId as Id, ShopEnum } from "../../../../src/config/enums.ts";
import {
  AppointPrivilege as Appoint,
  BuyLimitEnum,
  FlagBadge,
  ItemPreConditionEnum,
  JobTitle,
  FamilyPrivilege as Right,
} from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../../tables/rows.ts";
import type { Words } from "../../../tables/world/words.ts";
import { forItem, goods, limited, needs, type Terms } from "../../shop/rows/goods.ts";

// Level 1 needs 100 experience and takes 6 people; level 10 needs 10000 and takes 42. The second
// number of singleBossBox rises at every other level only: 2, 2, 3, 3.
rows(
  "FamilyUpGrade",
  Array.from({ length: 10 }, (_, index) => ({
    id: index + 1,
    needExp: 100 * (index + 1) ** 2,
    expLimit: 600 + 400 * index,
    people: 6 + 4 * index,
    singleBossBox: [5 + index, 2 + Math.floor(index / 2)],
    assistedCount: 5 + index,
  })),
);

const { SHAIKH, ELDER, FAVOUR_MAN, MEMBER } = JobTitle;
const toLook = [Right.FAMILY_LIST, Right.FAMILY_LOG];
const plainMenu = [...toLook, Right.FAMILY_EXIT];
const elderMenu = [Right.MEMBER_APPLY, ...plainMenu];
/**
 * Built from toLook and not from plainMenu, because a chief disbands the family where others leave
 * it.
 */
const chiefMenu = [Right.MEMBER_APPLY, ...toLook, Right.FAMILY_DISBAND];
const appointments = [
  [SHAIKH, Appoint.APPOINT_SHAIKH],
  [ELDER, Appoint.APPOINT_ELDER],
  [FAVOUR_MAN, Appoint.APPOINT_FAVOUR_MAN],
  [MEMBER, Appoint.APPOINT_MEMBER],
] as const;
/**
 * Leaves out the job the target already has: for an elder it gives the appointments to chief,
 * favourite and member, and then the removal.
 */
const anythingTo = (targetId: JobTitle) => ({
  targetId,
  privilegeList: [...appointments.flatMap(([job, action]) => (job === targetId ? [] : [action])), Appoint.EXIT_FAMILY],
});
const plain = { familyPrivilegeShow: plainMenu, familyPrivilege: plainMenu };

// The server checks familyPrivilege, so a right that stands only in familyPrivilegeShow would be
// refused. The longer lists add rights that have no place in the menu. A member's limit of 99 is
// above the 42 people of the highest level.
rows("FamilyJobTitle", [
  {
    id: SHAIKH,
    name: text("族长", "族長", "Chief"),
    limitCount: 1,
    familyPrivilegeShow: chiefMenu,
    familyPrivilege: [...chiefMenu, Right.FAMILY_FLAG_MODIFY, Right.FAMILY_NAME_MODIFY, Right.FAMILY_NOTICE_MODIFY],
    appointPrivilege: [ELDER, FAVOUR_MAN, MEMBER].map(anythingTo),
  },
  {
    id: ELDER,
    name: text("长老", "長老", "Elder"),
    limitCount: 2,
    familyPrivilegeShow: elderMenu,
    familyPrivilege: [...elderMenu, Right.FAMILY_FLAG_MODIFY, Right.FAMILY_NOTICE_MODIFY],
    appointPrivilege: [{ targetId: MEMBER, privilegeList: [Appoint.APPOINT_FAVOUR_MAN, Appoint.EXIT_FAMILY] }],
  },
  { id: FAVOUR_MAN, name: text("团宠", "團寵", "Favourite"), limitCount: 1, ...plain },
  { id: MEMBER, name: text("成员", "成員", "Member"), limitCount: 99, ...plain },
]);

// The first donation costs nothing and gives 20 coins and 5 radishes; 80 diamonds give 180 and 45.
// Keep the amounts even, or the radishes come out as fractions.
rows(
  "FamilyContribute",
  [0, 10, 20, 40, 80].map((diamonds, index) => ({
    id: index + 1,
    itemData: diamonds ? [item(Id.DIAMOND, diamonds)] : [],
    reward: [item(Id.FAMILY_COIN, 20 + 2 * diamonds), item(Id.RADISH, 5 + diamonds / 2)],
  })),
);

const six = [1, 2, 3, 4, 5, 6];
/** The cloths that have a trim. */
const TRIMMED = [2, 4, 6];
// A new family starts with flag 101 and badge 201, so those two ids have to stay.
rows("FamilyFlag", [
  ...six.map((n) => ({
    id: 100 + n,
    type: FlagBadge.FLAG,
    resource: `cloth${n}`,
    resource2: TRIMMED.includes(n) ? `trim${n}` : "",
  })),
  ...six.map((n) => ({ id: 200 + n, type: FlagBadge.BADGE, resource: `badge${n}` })),
]);

/**
 * Ids follow the position, so a colour put in the middle would change the dye of flags already
 * made; add new ones at the end.
 */
const dyes = (type: FlagBadge, first: number, colours: string[]) =>
  colours.map((color, index) => ({ id: first + index, type, color }));
rows("FamilyFlagDye", [
  ...dyes(FlagBadge.FLAG, 101, ["#DF5A3C", "#3E97DC", "#6E9E38", "#9A5BDB", "#F09A26", "#44508C"]),
  ...dyes(FlagBadge.BADGE, 201, ["#FFE08A", "#FFF8E4", "#B5E6FF", "#D2F08A", "#FFC0D8", "#A9784E"]),
]);

const { SHOP_202 } = ShopEnum;
const { DAILY, WEEK, MONTH } = BuyLimitEnum;
const fromLevel = (level: number): Terms => needs(ItemPreConditionEnum.FAMILY_LEVEL, level);
/**
 * Terms come last and may be missing. The position gives the goods their id, so new ones belong at
 * the end.
 */
const stock: readonly (readonly [name: Words, itemId: number, count: number, price: number, ...Terms[]])[] = [
  [["一把萝卜", "一把蘿蔔", "Bunch of carrots"], Id.RADISH, 20, 40, limited(DAILY, 5)],
  [["零花钱", "零用錢", "Pocket money"], Id.COIN, 5000, 20],
  [["快一点", "快一點", "A little sooner"], Id.SPEED_UP_TICKET, 2, 30, limited(DAILY, 5)],
  [["几块化石", "幾塊化石", "A few fossils"], Id.FOSSIL, 30, 60, limited(DAILY, 3), fromLevel(2)],
  [["一小袋钻石", "一小袋鑽石", "Diamond pouch"], Id.DIAMOND, 50, 150, limited(WEEK, 3), fromLevel(2)],
  [["一筐萝卜", "一筐蘿蔔", "Carrot basket"], Id.RADISH, 100, 180, limited(WEEK, 3), fromLevel(3)],
  [["压岁钱", "壓歲錢", "Lucky money"], Id.COIN, 50_000, 160, limited(WEEK, 5), fromLevel(4)],
  [["快很多", "快很多", "Much sooner"], Id.SPEED_UP_TICKET, 20, 260, limited(WEEK, 2), fromLevel(5)],
  [["祖传钻石", "祖傳鑽石", "Family jewels"], Id.DIAMOND, 200, 400, limited(WEEK), fromLevel(6)],
  [["祖传化石", "祖傳化石", "Old relatives"], Id.FOSSIL, 300, 500, limited(WEEK, 2), fromLevel(7)],
  [["一车萝卜", "一車蘿蔔", "Cart of carrots"], Id.RADISH, 600, 900, limited(MONTH, 2), fromLevel(8)],
  [["族长的私房钱", "族長的私房錢", "The chief's nest egg"], Id.DIAMOND, 1000, 2000, limited(MONTH), fromLevel(10)],
];
rows("Shop", [
  { id: SHOP_202, functionOpen: FunctionOpenEnum.FAMILY_BASE, name: text("家族商店", "家族商店", "Family shop") },
]);
// The ids run from 202001 for the first entry to 202012 for the twelfth.
rows(
  "ShopGoods",
  stock.map(([name, itemId, count, price, ...terms], index) =>
    goods(SHOP_202, 202_001 + index, name, [item(itemId, count)], forItem(Id.FAMILY_COIN, price), ...terms),
  ),
);
