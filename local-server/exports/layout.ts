import type { ExportTable } from './ExportTarget';

const LONGEST_COLUMN = 40;

/** The width of a text in Latin letters. A CJK character counts as two. */
const lengthOf = (text: string) => text.length + (text.match(/[\u2e80-\uffef]/g)?.length ?? 0);

/** The width of each column in Latin letters, including its padding. */
export const columnWidths = ({ columns, rows, sumRow = [] }: ExportTable): number[] =>
  columns.map(({ name }, index) => {
    const longest = [...rows, sumRow].reduce(
      (most, row) => Math.max(most, lengthOf(row[index] ?? '')),
      lengthOf(name),
    );
    return Math.min(longest, LONGEST_COLUMN) + 2;
  });
