/** The counters behind the battle's ids. They never start again, so an id is given once while the client runs. */
let unit = 0n;
let line = 0;
let loadLine = 200_000;
let record = 1;

/** For every unit that the server hasn't named: monsters, NPCs, summons and other players' partners. */
export const newSoliderUid = (): bigint => ++unit;
export const newFactoryUid = (): number => ++line;
export const newLoadLineUid = (): number => ++loadLine;
export const newVideoUid = (): number => ++record;
