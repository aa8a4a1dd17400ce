const compare = new Intl.Collator('zh-Hans-u-co-pinyin').compare;
/** The first characters of the pinyin order under each letter; none begins with I, U or V. */
const starts = [...'阿八嚓哒妸发旮哈讥咔垃妈拿哦啪期然撒塌挖昔压匝'];
const letters = [...'ABCDEFGHJKLMNOPQRSTWXYZ'];

/** What users type to find a name: the first letter of each character's sound, other characters as they are. */
export const searchKey = (name: string) =>
  [...name]
    .map((char) => {
      if (!/\p{Script=Han}/u.test(char)) return char.toUpperCase();
      const after = starts.findIndex((start) => compare(start, char) > 0);
      return letters.at(after === -1 ? -1 : Math.max(after - 1, 0))!;
    })
    .join('')
    .replace(/\s/g, '');
