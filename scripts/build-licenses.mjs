// Writes the list of the packages that the built app is made of, with their licences: node scripts/build-licenses.mjs
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** Copied or built beforehand, so that no build of the app names them. */
const builtBefore = [
  '@floating-ui/core',
  '@floating-ui/dom',
  '@floating-ui/utils',
  '@material-symbols/svg-400',
  '@stencil/core',
  'dompurify',
  'emoji-picker-element-data',
  'focus-trap',
  'inter-ui',
  'papaparse',
  'sortablejs',
  'tabbable',
];

const folderOfPackage = /^.*node_modules\/(?:@[^/]+\/)?[^/]+/;

function packagesIn(stats) {
  const { inputs } = JSON.parse(readFileSync(`dist/client/${stats}`, 'utf8'));
  return Object.keys(inputs).flatMap((file) => folderOfPackage.exec(file) ?? []);
}

const folders = new Set([
  ...builtBefore.map((name) => `node_modules/${name}`),
  ...packagesIn('stats.json'),
  ...packagesIn('worker-stats.json'),
]);

function describe(folder) {
  const { name, version, license, author } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
  const file = readdirSync(folder).find((each) => /^(licen[cs]e|copying)/i.test(each));
  const licenseText = file && readFileSync(join(folder, file), 'utf8').trim();
  const copyright =
    /^\W*(copyright (?:\(c\)|©|\d).*)$/im.exec(licenseText ?? '')?.[1].trim() ?? author?.name ?? author;
  return [`${name}@${version}`, { licenses: license, copyright, licenseText }];
}

const licenses = Object.fromEntries([...folders].map(describe));
// Some packages come without the text of this licence, which is the same for all of them.
const apache =
  licenses[Object.keys(licenses).find((name) => name.startsWith('@material-symbols'))].licenseText;
for (const license of Object.values(licenses).filter(({ licenses: name }) => name === 'Apache-2.0')) {
  license.licenseText ??= apache;
}
writeFileSync('dist/client/browser/assets/licenses.json', JSON.stringify(licenses));
console.log(`The app is made of ${Object.keys(licenses).length} packages.`);
