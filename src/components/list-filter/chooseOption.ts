import type { FilterOption } from './filterRow';

/** One option is always chosen; pressing it again changes nothing. */
export function chooseOne(options: readonly FilterOption[], pressed: number): FilterOption[] {
  return options.map((option, index) => ({ ...option, isSelected: index === pressed }));
}

/** "All" and the other options are mutually exclusive. Deselecting the last other option selects "all". */
export function chooseSome(options: readonly FilterOption[], pressed: number): FilterOption[] {
  if (options[pressed]?.isSelectedAll) return chooseOne(options, pressed);
  const flipped = options.map((option, index) =>
    index === pressed ? { ...option, isSelected: !option.isSelected } : option,
  );
  const hasOther = flipped.some(({ isSelected, isSelectedAll }) => isSelected && !isSelectedAll);
  return flipped.map((option) => (option.isSelectedAll ? { ...option, isSelected: !hasOther } : option));
}
