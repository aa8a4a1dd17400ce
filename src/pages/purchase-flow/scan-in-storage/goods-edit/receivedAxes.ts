import type { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import type { ScanSpu } from '../ScanSpu';
import { checkedLines } from '../spuLines';

interface Entry {
  id: string;
  name: string;
}

/** Ids and names joined by ",", in matching order. Entries that the company lacks come last, as names only. */
function joined(entries: readonly Entry[]) {
  const unique = [...new Map(entries.map((entry) => [entry.id || entry.name, entry])).values()];
  const known = unique.filter(({ id }) => id);
  const ordered = [...known, ...unique.filter(({ id }) => !id)];
  return { ids: known.map(({ id }) => id).join(), names: ordered.map(({ name }) => name).join() };
}

/** The own colours and sizes of the checked lines, as a goods record has them. */
export async function receivedAxes(spu: ScanSpu, dao: ColorSizeDao) {
  const lines = spu.normalColorSize ? [] : checkedLines(spu);
  const entry = async (
    id: string,
    name: string,
    find: (name: string) => Promise<{ sid: unknown } | undefined>,
  ) => ({
    id: Number(id) ? String(id) : String((await find(name))?.sid ?? ''),
    name,
  });
  const [colors, sizes] = await Promise.all([
    Promise.all(
      lines.map(({ colorId, color }) => entry(colorId, color, (name) => dao.getColorItemByName(name))),
    ),
    Promise.all(lines.map(({ sizeId, size }) => entry(sizeId, size, (name) => dao.getSizeItemByName(name)))),
  ]).then((axes) => axes.map(joined));
  return {
    colorids: colors!.ids,
    show_colorids: colors!.names,
    sizeids: sizes!.ids,
    show_sizeids: sizes!.names,
  };
}
