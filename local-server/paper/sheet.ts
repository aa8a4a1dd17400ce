export type Alignment = 'left' | 'center' | 'right';

/** Where an item stands: aligned in the flow of a receipt, or at a position on a label, in dots. */
interface Placement {
  align?: Alignment;
  x?: number;
  y?: number;
}

export type PaperItem = Placement &
  (
    | { kind: 'line'; text: string; widthScale: number; heightScale: number }
    | { kind: 'qrcode' | 'barcode'; text: string }
    /** One byte per dot, row by row; 1 is black. */
    | { kind: 'picture'; width: number; height: number; dots: Uint8Array }
  );

/** A receipt, or a label with its size in dots. */
export interface Sheet {
  label?: { width: number; height: number; copies: number };
  items: PaperItem[];
}

/** A sheet as plain lines, for comparing in tests. */
export const linesOf = ({ items }: Sheet): string[] =>
  items.map((item) => {
    if (item.kind === 'picture') return `[picture ${item.width}x${item.height}]`;
    return item.kind === 'line' ? item.text : `[${item.kind} ${item.text}]`;
  });
