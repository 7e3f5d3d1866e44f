/**
 * Supplies repeatable sample data for the luggage list. pack walks a fixed table of things with
 * two different strides, so pieces and counts look mixed without any randomness. It turns short
 * picture names into asset paths and multiplies the weights.
 */
export interface Luggage {
  name: string;
  text: string;
  picture: string;
  quality: number;
  count: number;
  /** In grams. */
  weight: number;
}

const things: readonly (readonly [name: string, text: string, picture: string, quality: number, weight: number])[] = [
  ["会自己走路的靴子", "只是不太喜欢上坡。", "boots", 4, 1200],
  ["开罐者之剑", "本来是用来开豆子罐头的。", "weapon", 6, 3500],
  ["一袋橡果金币", "松鼠说它数过了，两遍。", "coin", 5, 900],
  ["Slow Post 信件", "去年寄出，明年到。", "mail", 3, 20],
  ["胡萝卜便当", "宝箱已经闻过了。", "food", 2, 340],
  ["纸王冠", "戴上之后请不要淋雨。", "passCard", 5, 15],
  ["迷你法珠", "只能预言昨天的天气。", "magic", 4, 760],
  ["备用的月亮", "Handle with care.", "emoji/full-moon", 7, 9999],
  ["大骨头", "谁的？没有人承认。", "emoji/bone", 1, 1800],
  ["蘑菇雨伞", "雨停了会自己打喷嚏。", "emoji/mushroom", 2, 260],
  ["旧钥匙", "能打开一扇还没造好的门。", "keys", 3, 45],
  ["蜗牛刹车片", "从来没有用过。", "mount", 6, 80],
];

const picturePath = (picture: string): string => `icon/${picture}/spriteFrame`;
export const borderPath = (quality: number): string => `uiatlas/atlas_common/icon_border_${quality}/spriteFrame`;

/** As many pieces as asked for, the same ones each time. */
export function pack(amount: number): Luggage[] {
  return Array.from({ length: amount }, (_, index) => {
    // Since 7 and 12 share no factor, twelve pieces in a row take each thing once, in the order 0,
    // 7, 2, 9 and so on.
    const [name, text, picture, quality, weight] = things[(index * 7) % things.length]!;
    // Counts stay within 1 to 99: index 1 gives 38 and index 3 gives 1 + 111 % 99 = 13.
    const count = 1 + ((index * 37) % 99);
    // The table holds the weight of one thing, while the piece carries that of the whole stack.
    return { name, text, picture: picturePath(picture), quality, count, weight: weight * count };
  });
}
