import { container } from '@client/base/container/storeContainer';
import { SelectMatsApi } from '@/billing/goods/SelectMatsApi';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { UserStore } from '@/core/session/UserStore';
import { type ColorSizeOptions, type SelvoOption, splitIds } from './pickerRows';

const toOptions = (rows: readonly { sid: string; name: string }[]): SelvoOption[] =>
  rows.map(({ sid, name }) => ({ sid: String(sid), name }));

/** The own colours and sizes with these ids. */
export async function optionsWithIds(
  colorIds: readonly string[],
  sizeIds: readonly string[],
): Promise<ColorSizeOptions> {
  const dao = container.resolve(ColorSizeDao);
  const read = () =>
    Promise.all([
      colorIds.length ? dao.getColorItemsWithSids(colorIds, true) : [],
      sizeIds.length ? dao.getSizeItemsWithSids(sizeIds, true) : [],
    ]);
  let [colors, sizes] = await read();
  // The dictionaries are empty until their first synchronisation has finished.
  if ((colorIds.length && !colors.length) || (sizeIds.length && !sizes.length)) {
    await container.resolve(DBSyncSvc).syncDataWithTypes(['sc_dict_color', 'sc_dict_size']);
    [colors, sizes] = await read();
  }
  return { colors: toOptions(colors), sizes: toOptions(sizes) };
}

/** The colours and sizes that an own style has in the service. The local database may lack the style. */
export async function loadColorSizeOptions(styleid: string): Promise<ColorSizeOptions> {
  const { dataList = [] } = await container.resolve(SelectMatsApi).fetchGoodChooseList({
    doc_sign: 1,
    curpageno: 1,
    pagesize: 1,
    jsonparam: { invid: container.resolve(UserStore).user?.invid, styleid },
  });
  const { colorids, sizeids } = dataList[0] ?? {};
  if (!colorids || !sizeids) return { colors: [], sizes: [] };
  return optionsWithIds(splitIds(colorids), splitIds(sizeids));
}
