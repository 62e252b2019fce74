import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { artwork, smallArtwork, type Shape } from './artwork';

/**
 * Writes an element for each icon. Every one has its whole drawing code in itself, so that a page which shows one icon
 * loads one small file. Elements that draw an icon themselves import its outlines alone, from `outlines/<name>`.
 */
export function writeIconElements(folder: string): void {
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(join(folder, 'outlines'), { recursive: true });
  for (const [name, shapes] of Object.entries(artwork)) {
    writeFileSync(join(folder, `vorno-icon-${name}.tsx`), iconElement(name, shapes));
    writeFileSync(
      join(folder, 'outlines', `${name}.ts`),
      `import { type Shape } from '../../artwork';\n\nexport const outlines: Shape[] = ${JSON.stringify(shapes)};\n`,
    );
  }
}

const iconElement = (name: string, shapes: Shape[]) => `import { Component, Prop } from '@stencil/core';

@Component({ tag: 'vorno-icon-${name}', styles: ':host{display:inline-flex}', shadow: true })
export class Icon {
  /** The length of its edges in pixels: 16, 20, 24 or 28. */
  @Prop() readonly size: number = 24;

  render() {
    const grid = this.size === 20 ? 24 : this.size;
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
        ${name in smallArtwork ? `{grid === 16 && <g>${paths(smallArtwork[name]!)}</g>}` : ''}
        {[${name in smallArtwork ? '' : '16, '}24, 28].includes(grid) && (
          <g transform={\`scale(\${grid / 24})\`}>${paths(shapes)}</g>
        )}
      </svg>
    );
  }
}
`;

const paths = (shapes: Shape[]) =>
  shapes
    .map((shape) =>
      typeof shape === 'string'
        ? `<path d="${shape}" fill="currentColor" />`
        : `<path fill-rule="evenodd" clip-rule="evenodd" d="${shape.evenOdd}" fill="currentColor" />`,
    )
    .join('');
