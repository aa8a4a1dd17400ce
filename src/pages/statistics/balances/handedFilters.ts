import type { FilterDefaults } from '@/components/list-filter/filterRow';

/** The period of a balance list, as initial filter of the bills behind a balance. */
export const handedFilters = ({ prodate1, prodate2 }: Record<string, unknown>): FilterDefaults | undefined =>
  prodate1 || prodate2
    ? { prodate: { start: String(prodate1 ?? ''), end: String(prodate2 ?? '') } }
    : undefined;
