import { BaseTrack } from "../../../config/records/plots.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { type Cue, LATER, type Track, type TrackKinds, type TrackName } from "./Cue.ts";
import { castTracks } from "./castTracks.ts";
import { stageTracks } from "./stageTracks.ts";
import { unitTracks } from "./unitTracks.ts";

/** The compiler refuses a kind of the tables that has no row. */
const kinds: TrackKinds = { ...castTracks, ...unitTracks, ...stageTracks };
const names = Object.keys(kinds) as TrackName[];

const act = <Name extends TrackName>(name: Name, track: Track<Name>, cue: Cue): unknown => kinds[name](track, cue);

/** A fault in the script never stops the node's count. */
export function playTrack(track: BaseTrack, cue: Cue): void {
  const name = names.find((each) => track instanceof BaseTrack.subtypes[each]);
  if (!name) Logger.logBattleError(`playTrack track error ${track}`);
  if (!name || act(name, track, cue) !== LATER) cue.done();
}
