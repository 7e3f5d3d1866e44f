import "../battle/index.ts";

// The game's features: each folder plugs itself in.
import.meta.glob("./*/index.ts", { eager: true });
