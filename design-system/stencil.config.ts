import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, parse } from 'node:path';
import { type Config } from '@stencil/core';
import { transform } from 'esbuild';
import { sharedStyles } from './foundation/shared-styles';
import { mediaQueries } from './foundation/viewport/media-queries';
import { writeIconElements } from './icons/write-icon-elements';
import { browserslist } from '../package.json';

/** Elements that always appear together load as one file; every other element has a file of its own. */
const loadedTogether = [
  ['vorno-carousel', 'vorno-carousel-slide'],
  ['vorno-icon-arrow-back', 'vorno-icon-arrow-forward'],
  ['vorno-icon-arrow-downward', 'vorno-icon-arrow-upward'],
  ['vorno-icon-cancel', 'vorno-icon-expand-less', 'vorno-icon-visibility', 'vorno-icon-visibility-off'],
  [
    'vorno-icon-add',
    'vorno-icon-file-copy',
    'vorno-icon-fullscreen',
    'vorno-icon-fullscreen-exit',
    'vorno-icon-menu-book',
    'vorno-icon-remove',
  ],
];

writeIconElements(join(__dirname, 'icons/dist'));

const loadedAlone = readdirSync(__dirname, { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('.tsx'))
  .flatMap(
    (file) => /@Component\(\{\s*tag: '([\w-]+)'/.exec(readFileSync(join(__dirname, file), 'utf8'))?.[1] ?? [],
  )
  .filter((element) => !loadedTogether.flat().includes(element));

const folderOf = (library: string) => dirname(require.resolve(`${library}/package.json`));

/** What the PDF library loads when a document needs it. */
const pdfLibrary = folderOf('pdfjs-dist');
const pdfFiles = ['legacy/build/pdf.worker.min.mjs', 'cmaps', 'standard_fonts', 'wasm'].map((path) => ({
  src: join(pdfLibrary, path),
  dest: join('pdf', parse(path).base),
}));

/** Puts what a table holds in the place of its name. */
const namesIn = (pluginName: string, pattern: RegExp, table: Record<string, string>, before = '') => ({
  name: pluginName,
  pluginType: 'css',
  transform: (code: string, file: string) =>
    code.replace(pattern, (_, name: string) => {
      if (!(name in table)) {
        throw new Error(`${file}: ${pluginName} knows no "${name}".`);
      }
      return before + table[name];
    }),
});

/** Writes nested rules and the like as the oldest browsers know them. */
const forOldBrowsers = {
  name: 'for-old-browsers',
  pluginType: 'css',
  transform: async (code: string) => {
    const target = browserslist.map((browser) => browser.replace(' ', ''));
    return (await transform(code, { loader: 'css', target })).code;
  },
};

/** Has the runtime keep apart what is the page's own and what an element has added itself: values, nodes, names in its `class`. */
const knowWhatIsOfPage = {
  name: 'know-what-is-of-page',
  transform(code: string, file: string) {
    if (!file.includes('@stencil/core/internal/client/index.js')) {
      return undefined;
    }
    const changes = {
      'hostRef.$flags$ |= 1 /* hasConnected */;':
        'hostRef.$flags$ |= 1; noteFirstValues(elm, hostRef.$instanceValues$); dropRendered(elm);',
      'set(newValue) {\n            const ref = getHostRef(this);':
        'set(newValue) { noteLaterValue(this, memberName, newValue); const ref = getHostRef(this);',
      'proxyComponent(HostElement, cmpMeta, 1 /* isElementConstructor */)':
        'keepOwnClasses(proxyComponent(HostElement, cmpMeta, 1), (host) => getHostRef(host)?.$vnode$?.$attrs$?.class)',
    };
    const from = (name: string) => `from ${JSON.stringify(join(__dirname, 'foundation/dom', name))};\n`;
    let changed = `import { dropRendered } ${from('content-place.ts')}import { noteFirstValues, noteLaterValue } ${from('first-values.ts')}import { keepOwnClasses } ${from('own-classes.ts')}${code}`;
    for (const [before, after] of Object.entries(changes)) {
      if (changed.split(before).length !== 2) {
        throw new Error(`${file}: this version has no "${before}", or several.`);
      }
      changed = changed.replace(before, after);
    }
    return changed;
  },
};

export const config: Config = {
  namespace: 'vorno',
  srcDir: __dirname,
  tsconfig: 'tsconfig.elements.json',
  globalStyle: 'foundation/tokens/tokens.css',
  globalScript: 'foundation/dom/whole-page.ts',
  bundles: [...loadedTogether, ...loadedAlone.map((element) => [element])].map((components) => ({
    components,
  })),
  outputTargets: [
    {
      type: 'dist',
      esmLoaderPath: 'loader',
      collectionDir: null,
      copy: [
        { src: require.resolve('inter-ui/variable/InterVariable.woff2'), dest: 'fonts/Inter.var.woff2' },
        { src: join(folderOf('inter-ui'), 'LICENSE.txt'), dest: 'fonts/LICENSE.txt' },
        // The code of the other libraries names its own.
        { src: join(folderOf('@floating-ui/dom'), 'LICENSE'), dest: 'floating-ui-LICENSE.txt' },
        ...pdfFiles,
      ],
    },
    { type: 'docs-json', file: 'dist/docs.json' },
    { type: 'docs-vscode', file: join(__dirname, 'dist/html-data.json') },
  ],
  plugins: [
    namesIn('media-queries', /@media \(--([\w-]+)\)/g, mediaQueries, '@media '),
    namesIn('shared-styles', /@shared ([\w-]+);/g, sharedStyles),
    forOldBrowsers,
    knowWhatIsOfPage,
  ],
  // Large, and the app has it as well: whoever bundles the kit takes it in once.
  rollupConfig: { inputOptions: { external: [/^pdfjs-dist\//] } },
  // Source maps beside the modules would break the build of the app.
  sourceMap: false,
  enableCache: false,
  watchIgnoredRegex: /\/dist\/|\/kit-page\/|\.examples\.ts$/,
  extras: {
    addGlobalStyleToComponents: false,
    enableImportInjection: true,
    initializeNextTick: true,
  },
};
