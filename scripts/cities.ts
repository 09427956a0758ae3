/** `npm run cities`: writes the campaign's later cities anew, by the rule in `scripts/cities/rule.ts`. */
import { writeFileSync } from "node:fs";
import { join } from "node:path";
import { useDisk } from "#kit/disk";
import { PROJECT } from "#kit/project";
import { ruledTables } from "./cities/rule";

useDisk();
for (const [file, text] of ruledTables()) writeFileSync(join(PROJECT, file), text);
