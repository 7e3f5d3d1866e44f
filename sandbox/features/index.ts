// The sandbox's side of every feature: each file enters what it has by being loaded. Rules may read rows while they load.
import "../tables/index.ts";

import.meta.glob(["./*/rows.ts", "./*/rows/**/*.ts", "!**/*.test.ts"], { eager: true });
import.meta.glob(["./*/**/*.ts", "!**/*.test.ts"], { eager: true });
