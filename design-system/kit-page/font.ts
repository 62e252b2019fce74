import { createReadStream } from 'node:fs';
import { createRequire } from 'node:module';
import { type Plugin } from 'vite';

const file = createRequire(import.meta.url).resolve('inter-ui/variable/InterVariable.woff2');

/** Serves the font where the kit's style sheet expects it. */
export const font: Plugin = {
  name: 'font',
  configureServer({ middlewares }) {
    middlewares.use('/fonts/Inter.var.woff2', (_request, response) => createReadStream(file).pipe(response));
  },
};
