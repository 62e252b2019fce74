import { isMobileViewport } from '../../foundation/viewport/is-mobile-viewport';

/** How a column and its cells stand. */
export interface Placement {
  insetInlineStart: string;
  insetInlineEnd: string;
  position: string;
  zIndex: string;
  /** Where the innermost of the sticky ones casts it. */
  shadow?: 'left' | 'right';
}

type Column = Pick<HTMLVornoTableColumnElement, 'sticky'>;

/**
 * What is measured reaches the cells as variables of their table: to tell each of thousands of cells would take longer than
 * everything else.
 */
export const flexOf = (index: number) => `--vorno-table-column-${index}-flex`;
export const edgeOf = (index: number) => `--vorno-table-column-${index}-edge`;

const UNPINNED: Placement = { insetInlineStart: '', insetInlineEnd: '', position: '', zIndex: '' };

/** Sticky columns of the first half stay at the start, the others at the end. */
const isAtStart = (index: number, columns: readonly Column[]) => index <= Math.floor(columns.length / 2);

/** The one before, when nothing has changed: then the cells have nothing to learn. */
export function placementOf(columns: readonly Column[], index: number, before?: Placement): Placement {
  const placement = newPlacement(columns, index);
  return JSON.stringify(placement) === JSON.stringify(before) ? before! : placement;
}

function newPlacement(columns: readonly Column[], index: number): Placement {
  if (isMobileViewport()) {
    return { ...UNPINNED };
  }
  const isFirstHalf = isAtStart(index, columns);
  const isNextSticky = !!columns[index + 1]?.sticky;
  const zIndex = isFirstHalf && isNextSticky ? '1' : '';
  if (!columns[index]?.sticky) {
    return { ...UNPINNED, zIndex };
  }
  const edge = `var(${edgeOf(index)})`;
  return isFirstHalf
    ? {
        insetInlineStart: edge,
        insetInlineEnd: '',
        position: 'sticky',
        zIndex,
        shadow: isNextSticky ? undefined : 'right',
      }
    : {
        insetInlineStart: '',
        insetInlineEnd: edge,
        position: 'sticky',
        zIndex,
        shadow: columns[index - 1]?.sticky ? undefined : 'left',
      };
}

/** How far from its edge of the table each column stays. */
export function edges(columns: readonly Column[], widths: readonly number[], tableWidth: number): number[] {
  const starts = widths.map((_, index) => sum(widths.slice(0, index)));
  return starts.map((start, index) => {
    if (isAtStart(index, columns)) {
      return start;
    }
    // Beside the sticky ones behind it, not on top of them.
    const behind = sum(widths.filter((_, other) => other > index && columns[other]?.sticky));
    return Math.max(tableWidth - start - widths[index]!, behind);
  });
}

const sum = (values: readonly number[]) => values.reduce((total, value) => total + value, 0);
