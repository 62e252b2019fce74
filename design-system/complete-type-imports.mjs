// Projects that resolve modules as Node does find only files that are named in full, and types without them are lost in silence.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

for (const folder of ['dist/loader', 'dist/types']) {
  for (const name of readdirSync(folder, { recursive: true }).filter((file) => file.endsWith('.d.ts'))) {
    const file = join(folder, name);
    writeFileSync(file, readFileSync(file, 'utf8').replace(/(?<=from (["']))\.[^"']+(?=\1)/g, '$&.js'));
  }
}
