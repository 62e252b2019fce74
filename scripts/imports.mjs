// Finds what no compiler tells: files of the client that import each other in a circle, types included, so that none of
// them can be read or moved alone; and kinds of writes that the queue does not know, so that nobody would send them.
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { dirname, join } from 'node:path';
import typescript from 'typescript';

const QUEUE = join('src', 'app', 'pending-writes.ts');

const isFile = (path) => existsSync(path) && statSync(path).isFile();

function importsOf(file) {
  return typescript
    .preProcessFile(readFileSync(file, 'utf8'))
    .importedFiles.map(({ fileName }) =>
      fileName.startsWith('@kavo/') ? join('src', fileName.slice(6)) : join(dirname(file), fileName),
    )
    .flatMap((path) => [`${path}.ts`, `${path}.tsx`].filter(isFile));
}

const done = new Set();
const faults = [];

function follow(file, road) {
  const start = road.indexOf(file);
  if (start >= 0) {
    faults.push([...road.slice(start), file].join('\n  → '));
  } else if (!done.has(file)) {
    importsOf(file).forEach((imported) => follow(imported, [...road, file]));
    done.add(file);
  }
}

const files = readdirSync('src', { recursive: true })
  .filter((path) => path.endsWith('.ts'))
  .map((path) => join('src', path));
files.forEach((file) => follow(file, []));

const sent = importsOf(QUEUE);
files
  .filter((file) => file.endsWith('.writes.ts') && !sent.includes(file))
  .forEach((file) => faults.push(`${file} is missing in ${QUEUE}: what people write there would be lost.`));

if (faults.length > 0) {
  console.error(faults.join('\n\n'));
  process.exitCode = 1;
}
