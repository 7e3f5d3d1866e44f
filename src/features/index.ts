// The game's features: each plugs itself in.
import "./ads/index.ts";
import "./mail/index.ts";
