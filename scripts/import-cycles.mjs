// Finds files of the client that import each other in a circle, types included: none of them can be read or moved alone.
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { dirname, join } from 'node:path';
import typescript from 'typescript';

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
const cycles = [];

function follow(file, road) {
  const start = road.indexOf(file);
  if (start >= 0) {
    cycles.push([...road.slice(start), file]);
  } else if (!done.has(file)) {
    importsOf(file).forEach((imported) => follow(imported, [...road, file]));
    done.add(file);
  }
}

readdirSync('src', { recursive: true })
  .filter((path) => path.endsWith('.ts'))
  .forEach((path) => follow(join('src', path), []));

if (cycles.length > 0) {
  console.error(cycles.map((cycle) => cycle.join('\n  → ')).join('\n\n'));
  process.exitCode = 1;
}
