/*
 * Supplies the goods list with its row behaviour: which lines are locked, what a press opens,
 * which swipe buttons appear and where a chosen storage location goes. Presses on a style pass
 * through enterableGroup and on to the entry object, while notes and locations are written to the
 * store directly. Locks and groups are read from the store when they are needed, but the label and
 * the location switch are fixed when the function runs.
 */
import { i18n } from '@client/base/i18n/i18n';
import { optionPickerModal } from '@client/vek-component/option-picker/optionPickerModal';
import { type BillLine, deliversOwedGoods, getSKUKey } from '@/billing/lines/billLine';
import { findGroup } from '@/billing/lines/groups';
import type { StyleRow } from '@/billing/lines/listRows';
import type { GoodsEntry } from '@/billing/screen/useGoodsEntry';
import type { GoodsRowOptions } from '@/billing/widgets/goods/SkuListCell';
import { handleClickLocat } from '@/components/stock-selector/handleClickLocat';
import type { SaleBillFormStore } from './SaleBillFormStore';

/** What presses and swipes on the goods rows of a sales bill do. */
export function saleBillRows(store: SaleBillFormStore, entry: GoodsEntry, oweEdit = false): GoodsRowOptions {
  const { t } = i18n;
  // Lines from the owed-goods editor are locked in any case. Lines that deliver owed goods are
  // locked on an edited bill or with oweEdit, and otherwise stay open.
  const isLocked = (line: BillLine) =>
    line.__fromOweEdit || (deliversOwedGoods(line) && (store.isEdit || oweEdit));

  /** Nothing for a style whose quantities come from RFID tags or from the owed-goods editor. */
  function enterableGroup({ mat_propdres_styleid }: StyleRow) {
    const group = findGroup(store.spus, mat_propdres_styleid);
    // On a new bill one owed line closes the whole style. On an edited bill the group passes,
    // which is why styleItems checks for owed goods again.
    const holdsOwed = !store.isEdit && group?.details.some(deliversOwedGoods);
    return store.takesTagsOnly || holdsOwed ? undefined : group;
  }

  function chooseNote(line: BillLine, index: number) {
    optionPickerModal.show({
      scale: 0.45,
      viewTitle: t('action'),
      des: t('selectGoodsMark'),
      optionItems: store.getChangeOptionItems(line),
      // An option with an empty key clears the note, and its title is not stored as a remark.
      confirmHandler: ({ key, title }) =>
        store.skuDidChnagedAtIndex(
          { capability: key, rem: key ? title : '' },
          index,
          line.mat_propdres_styleid,
        ),
    });
  }

  return {
    canEditPrice: entry.canEditPrice,
    isLineLocked: (line) => Boolean(isLocked(line)),
    restNumLabel: store.isChgRestNum && store.isEdit ? t('_statistics.unDeliver') : undefined,
    showWmsLocation: store.isReturnRestocked,

    onPressItem(row) {
      const group = enterableGroup(row);
      if (group) entry.gotoSelectMatDetail(group);
    },
    onPressOneDetailItem(line, index) {
      if (!isLocked(line)) entry.editLine(line, index);
    },
    styleItems(row) {
      const group = enterableGroup(row);
      if (!group || group.details.some(deliversOwedGoods)) return [];
      return [{ key: 'modify', text: t('edit'), onPress: () => entry.goSelMatDetailToModify(group) }];
    },
    rightItems: (line, index) =>
      deliversOwedGoods(line) || !store.getChangeOptionItems(line).length
        ? []
        : [{ key: 'change', text: t('change'), onPress: () => chooseNote(line, index) }],

    onLocationChange: (row) =>
      handleClickLocat({
        styleId: row.mat_propdres_styleid,
        invId: store.fromItemsMap.get('invid')?.paramValue,
        needRemoveSpecialLoc: false,
        locId: row.wmsLocatId,
        locName: row.wmsLocatName,
        onChange({ id, name }) {
          kwlog(`选择货位回调：${id} ${name}`);
          // Matches by SKU key, so other lines of the bill with the same SKU get the location too.
          store.updateLines((line) =>
            getSKUKey(line) === getSKUKey(row) ? { ...line, wmsLocatId: id, wmsLocatName: name } : line,
          );
        },
      }),
  };
}
