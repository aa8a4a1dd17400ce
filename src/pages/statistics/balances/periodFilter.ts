import type { FilterDefaults } from '@/components/list-filter/filterRow';

/** The period of a balance list, as the initial filter of the list of bills that a row opens. */
export const periodFilter = ({ prodate1, prodate2 }: Record<string, unknown>): FilterDefaults | undefined =>
  prodate1 || prodate2
    ? { prodate: { start: String(prodate1 ?? ''), end: String(prodate2 ?? '') } }
    : undefined;
