import type { logisticsOps, Region } from '@client/contract/logistics';
import type { AnswerOf } from '@client/contract/operation';

type AddressParts = NonNullable<AnswerOf<typeof logisticsOps.formatAddress>['data']>;

const PHONE = /1[3-9]\d{9}/;
const SUFFIX = /(壮族自治区|自治区|自治州|省|市|区|县|镇)$/;
/** A name that follows a Chinese house number without a blank. */
const NAME_AFTER_HOUSE = /^(.*[号室楼栋])\s*([^\d\s号室楼栋]{2,4})$/;

/** The part of the text that names the region, in full or without its suffix. */
function namedIn(text: string, { label }: Region): string | undefined {
  const short = label.replace(SUFFIX, '');
  return [label, ...(short.length > 1 ? [short] : [])].find((name) => text.includes(name));
}

const findIn = (text: string, regions: readonly Region[] = []) =>
  regions.find((region) => namedIn(text, region));

const trimmed = (text: string) => text.replace(/^[\s,，;；]+|[\s,，;；]+$/g, '');

/** Finds a receiver's name, phone number and address in a pasted text. Nothing without a known city. */
export function formatAddress(address: string, tree: readonly Region[]): AddressParts | undefined {
  const province = tree.find(({ children }) => findIn(address, children));
  const city = findIn(address, province?.children);
  if (!province || !city) return undefined;
  const area = findIn(address.replace(namedIn(address, city)!, ' '), city.children);

  const phoneNum = PHONE.exec(address)?.[0] ?? '';
  const pieces = address.split(phoneNum || '\n').map(trimmed);
  const place = pieces.findIndex((piece) => namedIn(piece, city));
  let person = pieces.find((piece, index) => index !== place && piece) ?? '';

  let rest = pieces[place] ?? '';
  for (const region of [province, city, ...(area ? [area] : [])]) {
    const name = namedIn(rest, region);
    if (name) rest = rest.replace(name, '\n');
  }
  const [before = '', ...after] = rest.split(/\n+/).map(trimmed);
  const behind = after.join(' ').trim();
  let detail = behind || before;
  if (!person && behind) person = before;
  const named = person ? null : NAME_AFTER_HOUSE.exec(detail);
  if (named) [, detail = '', person = ''] = named;
  return { province: province.label, city: city.label, county: area?.label, detail, person, phoneNum };
}
