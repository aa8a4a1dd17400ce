import type { Region } from '@client/contract/logistics';

export interface RegionNames {
  province: string;
  city: string;
  area: string;
}

export interface MatchedRegion extends RegionNames {
  /** Which names the region tree has. */
  matched: Record<keyof RegionNames, boolean>;
}

// Longer suffixes come before those that they end with.
const levels: [name: keyof RegionNames, suffixes: readonly string[]][] = [
  ['province', ['壮族自治区', '回族自治区', '维吾尔自治区', '特别行政区', '自治区', '省', '市']],
  ['city', ['自治州', '地区', '市', '盟']],
  ['area', ['自治县', '自治旗', '林区', '特区', '区', '县', '市', '旗']],
];

function stripSuffix(name: string, suffixes: readonly string[]): string {
  const suffix = suffixes.find((end) => name.endsWith(end) && name.length > end.length);
  return suffix ? name.slice(0, -suffix.length) : name;
}

/** Without an exact match, the only region whose name differs in its suffix. */
function matchNode(regions: readonly Region[] | undefined, name: string, suffixes: readonly string[]) {
  if (!regions?.length || !name) return undefined;
  const exact = regions.find(({ label }) => label === name);
  if (exact) return exact;
  const short = stripSuffix(name, suffixes);
  const similar = regions.filter(({ label }) => stripSuffix(label, suffixes) === short);
  return similar.length === 1 ? similar[0] : undefined;
}

/** Gives the names the spelling of the region tree, down to the first one that it doesn't have. */
export function normalizeRegion(tree: readonly Region[], names: RegionNames): MatchedRegion {
  const result = { ...names, matched: { province: false, city: false, area: false } };
  let regions: readonly Region[] | undefined = tree;
  for (const [level, suffixes] of levels) {
    const region = matchNode(regions, names[level], suffixes);
    if (!region) break;
    result[level] = region.label;
    result.matched[level] = true;
    regions = region.children;
  }
  return result;
}
