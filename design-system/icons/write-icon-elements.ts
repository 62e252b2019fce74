import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { artwork, smallArtwork } from './artwork';
import { pathData, type Drawing } from './drawing';

/**
 * Writes an element for each icon. Every one has its whole drawing code in itself, so that a page which shows one icon
 * loads one small file. Elements that draw an icon themselves import its outlines alone, from `outlines/<name>`.
 */
export function writeIconElements(folder: string): void {
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(join(folder, 'outlines'), { recursive: true });
  for (const [name, drawings] of Object.entries(artwork)) {
    const outlines = [drawings].flat().map(pathData);
    writeFileSync(join(folder, `vorno-icon-${name}.tsx`), iconElement(name, [drawings].flat(), outlines));
    writeFileSync(
      join(folder, 'outlines', `${name}.ts`),
      `export const outlines = ${JSON.stringify(outlines)};\n`,
    );
  }
}

/** The attributes of the picture name pixels; in a larger text it is larger, too. */
const SIZES = [16, 20, 24, 28].map((size) => {
  const edge = `calc(${size}*var(--vorno-icon-pixel,1px))`;
  return `.vorno-icon--size-${size}{width:${edge};height:${edge}}`;
});
const STYLES = `:host{display:inline-flex;flex-shrink:0}${SIZES.join('')}`;
/** Back and forward depend on where one begins to read. */
const TURNED = ':host(:dir(rtl)){transform:scaleX(-1)}';

function iconElement(name: string, drawings: Drawing[], outlines: string[]): string {
  const small = name in smallArtwork && [smallArtwork[name]!].flat().map(pathData);
  const paths = drawings.map(({ fillRule }, index) => {
    const rules = fillRule === 'evenodd' ? 'fill-rule="evenodd" clip-rule="evenodd" ' : '';
    const outline = small ? `grid === 16 ? '${small[index]}' : '${outlines[index]}'` : `'${outlines[index]}'`;
    return `<path ${rules}d={onGrid(${outline})} fill="currentColor" />`;
  });
  return `import { Component, Prop } from '@stencil/core';

@Component({
  tag: 'vorno-icon-${name}',
  styles: '${STYLES}${/^arrow-(back|forward)$/.test(name) ? TURNED : ''}',
  shadow: true,
})
export class Icon {
  /** The length of its edges in pixels: 16, 20, 24 or 28. */
  @Prop() readonly size: number = 24;

  render() {
    const grid = this.size === 20 ? 24 : this.size;
    const onGrid = (outline: string) =>
      grid === 24 ? outline : outline.replace(/[\\d.]+/g, (length) => \`\${+((+length * grid) / 24).toFixed(4)}\`);
    return (
      <svg
        class={\`vorno-icon vorno-icon--size-\${this.size}\`}
        fill="none"
        height={this.size}
        part="icon"
        viewBox={\`0 0 \${grid} \${grid}\`}
        width={this.size}
        xmlns="http://www.w3.org/2000/svg"
      >
        {[16, 24, 28].includes(grid) && [${paths.join(', ')}]}
      </svg>
    );
  }
}
`;
}
