/*
 * Turns a comma-separated wording into a dictionary table. The position gives both id and sid, so
 * the second entry is "2" in either language and both wordings need the same order.
 */
import { defineTable } from '../core/AccountSet';
import type { Wording } from '../core/wording';

const dictionary = (name: string, entries: Wording) =>
  defineTable(name, (set) =>
    set.sayEach(entries).map((entry, index) => {
      const id = String(index + 1);
      return { id, sid: id, name: entry, delflag: '0' };
    }),
  );

export const designers = dictionary('designers', ['林晓,陈一诺,周然', 'Lena Hart,Owen Price,Mia Ross']);
export const washingNotes = dictionary('washingNotes', [
  '30℃机洗,仅限手洗,仅限干洗',
  'Machine wash at 30 °C,Hand wash only,Dry clean only',
]);
