const signs = (text: string) => text.replace(/\s/g, '').length;

/**
 * The caret position after typed text is reformatted: it is followed by as many non-space characters as
 * before. Undefined if the caret is at the end, where it goes by default.
 */
export function keptCaret(before: string, typed: string, shown: string): number | undefined {
  let start = 0;
  while (start < before.length && before[start] === typed[start]) start += 1;
  let end = 0;
  const most = Math.min(before.length, typed.length) - start;
  while (end < most && before.at(-1 - end) === typed.at(-1 - end)) end += 1;

  const following = signs(typed.slice(typed.length - end));
  if (!following) return undefined;
  let place = shown.length;
  while (place > 0 && signs(shown.slice(place)) < following) place -= 1;
  return place;
}
