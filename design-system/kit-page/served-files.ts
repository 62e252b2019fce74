import { createReadStream, existsSync } from 'node:fs';
import { extname, join, normalize } from 'node:path';
import { type Plugin } from 'vite';

const folder = join(import.meta.dirname, '../dist/vorno');

/** Where the kit expects a page to serve what its elements load. */
const served = { '/fonts': 'fonts', '/assets/pdf': 'pdf' };

export const servedFiles: Plugin = {
  name: 'served-files',
  configureServer({ middlewares }) {
    for (const [address, subfolder] of Object.entries(served)) {
      middlewares.use(address, ({ url = '/' }, response, next) => {
        const file = join(folder, subfolder, normalize(new URL(url, 'http://kit').pathname));
        if (!extname(file) || !existsSync(file)) {
          next();
          return;
        }
        // Browsers run a worker only when it is called a script.
        if (file.endsWith('js')) {
          response.setHeader('Content-Type', 'text/javascript');
        }
        createReadStream(file).pipe(response);
      });
    }
  },
};
