function firstTagAttribute(content: unknown, name: string): string {
  const tag = typeof content === 'string' ? /<[^>]*(?=>)/.exec(content)?.[0] : undefined;
  const match = new RegExp(`\\b${name}\\s*=\\s*(?:"([^"]*)"|'([^']*)')`).exec(tag ?? '');
  return match?.[1] ?? match?.[2] ?? '';
}

export const parseGlobalIdFromContent = (content: unknown): string => firstTagAttribute(content, 'globalId');

export const parseBillNoFromContent = (content: unknown): string => firstTagAttribute(content, 'billNo');

export function splitGlobalIds(text: unknown): string[] {
  if (typeof text !== 'string') return [];
  return text
    .split(',')
    .map((id) => id.trim())
    .filter(Boolean);
}

export interface ResolvedGlobalId {
  globalId: string;
  source: 'content' | 'none' | 'index' | 'lastIndex';
  /** The id does not come from the bill itself. */
  degraded: boolean;
}

/** The global id of the bill at `index` of a batch whose caller has named `globalIds`. */
export function resolveGlobalId(
  content: unknown,
  globalIds: readonly string[] | undefined,
  index: number,
): ResolvedGlobalId {
  const own = parseGlobalIdFromContent(content);
  if (own) return { globalId: own, source: 'content', degraded: false };
  const last = globalIds?.at(-1);
  if (last === undefined) return { globalId: '', source: 'none', degraded: true };
  const atIndex = globalIds?.[index];
  return { globalId: atIndex ?? last, source: atIndex === undefined ? 'lastIndex' : 'index', degraded: true };
}

/** A warning for the log if the two counts differ. */
export function checkGlobalIdAlignment(idCount: number, billCount: number): string | undefined {
  if (idCount === 0 || idCount === billCount) return undefined;
  return `globalId 数量与单据数量不一致: content=${billCount} globalIds=${idCount}，已按单据报文自带的 globalId 兜底`;
}
