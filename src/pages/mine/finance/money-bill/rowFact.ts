import type { ContentItem } from '@/components/table-list-cell/TableListCellItem';

/** A fact of a list row; nothing for an empty one. */
export const rowFact = (title: string, titleValue: string | undefined): ContentItem[] =>
  titleValue ? [{ title: `${title}:`, titleValue }] : [];
