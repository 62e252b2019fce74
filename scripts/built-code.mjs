import { readFileSync } from 'node:fs';

/** Which files of the built app hold a source file and all that it imports; for the client in `dist/<name>`. */
export function readBuiltCode(folder = 'dist/client') {
  const { outputs } = JSON.parse(readFileSync(`${folder}/stats.json`, 'utf8'));
  const entries = Object.entries(outputs);

  return (...sources) => {
    const files = new Set();
    const follow = (file) => {
      if (!files.has(file)) {
        files.add(file);
        outputs[file].imports
          .filter(({ kind, external }) => kind === 'import-statement' && !external)
          .forEach(({ path }) => follow(path));
      }
    };
    entries
      .filter(([, { inputs }]) => sources.some((source) => source in inputs))
      .forEach(([file]) => follow(file));
    return [...files];
  };
}
