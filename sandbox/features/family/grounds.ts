/** Where things stand on a family's grounds, from the middle of the screen: for the prefab, the picture and the members. */
export const grounds = {
  pond: { x: 0, y: -110, radius: 70 },
  hall: { x: 0, y: 400, radius: 160 },
  library: { x: 268, y: 430, radius: 0 },
  melee: { x: -268, y: -250, radius: 130 },
  store: { x: 262, y: -230, radius: 100 },
  multiBoss: { x: -250, y: 125, radius: 150 },
  singleBoss: { x: 250, y: 125, radius: 150 },
} as const;

/** Where a new member first stands. */
export const GATE = { x: 0, y: -330 } as const;

export const isFree = (x: number, y: number): boolean =>
  Object.values(grounds).every((place) => Math.hypot(x - place.x, y - place.y) > place.radius + 20);
