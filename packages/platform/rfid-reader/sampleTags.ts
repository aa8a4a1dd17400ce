const tags = (prefix: string, count: number) =>
  Array.from({ length: count }, (_, index) => `${prefix}${String(index + 1).padStart(20, '0')}`);

/** The local service binds this many tags, five to each of its first SKUs. */
export const BOUND_SAMPLE_TAGS = 2000;

export const boundSampleTags = (count = BOUND_SAMPLE_TAGS): string[] => tags('E280', count);

export const unboundSampleTags = (count: number): string[] => tags('E2FF', count);
