const compare = new Intl.Collator('zh-Hans-u-co-pinyin').compare;
/** The first character of each letter in pinyin order. No syllable begins with I, U or V. */
const starts = [...'阿八嚓哒妸发旮哈讥咔垃妈拿哦啪期然撒塌挖昔压匝'];
const letters = [...'ABCDEFGHJKLMNOPQRSTWXYZ'];

/** A name's search key: the pinyin initial of each Chinese character, and other characters unchanged. */
export const searchKey = (name: string) =>
  [...name]
    .map((char) => {
      if (!/\p{Script=Han}/u.test(char)) return char.toUpperCase();
      const after = starts.findIndex((start) => compare(start, char) > 0);
      return letters.at(after === -1 ? -1 : Math.max(after - 1, 0))!;
    })
    .join('')
    .replace(/\s/g, '');
