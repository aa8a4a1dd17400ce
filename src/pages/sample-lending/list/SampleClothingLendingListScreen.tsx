/*
 * Shows the list of sample lendings, with a header menu for adding a lending, registering a return
 * and opening the records. The store loads the rows and answers questions about rights, while the
 * screen turns taps and swipes into navigation, a sheet with the goods or a confirmed voiding. The
 * list loads again when sampleLendingKind reports a change, and a voiding done here is emitted on
 * that same kind.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { BillState } from '@client/contract/bills';
import type { SampleLendingRow } from '@client/contract/sampleLendings';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { sampleLendingKind } from '@/billing/kinds/sampleLending';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { DropDownList } from '@/components/drop-down/DropDownList';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { PageTableExtView } from '@/components/page-tableview/PageTableExtView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { showExpandSlide } from '@/components/table-list-cell/TableCellExpandSlide';
import type { CellAction, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { useTheme } from '@/theme/useTheme';
import { SampleClothingLendingStore } from './SampleClothingLendingStore';

type Row = TableListCellItem<SampleLendingRow>;

const SampleClothingLendingList = observer(function SampleClothingLendingList({
  navigation,
}: ScreenProps<'SampleClothingLendingList'>) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const store = useLocalStore<SampleClothingLendingStore>();
  const buryingPointSvc = useGlobalData(BuryingPointSvc);
  const load = useListLoad(store);
  useBillChanges(sampleLendingKind, () => load(true));

  // `as const` keeps `right` and `screen` as literal types, so that store.may and
  // navigation.navigate accept them. The menu reports an index into this filtered list, so the
  // same list has to serve for display and for the lookup. A user who has none of the three rights
  // gets no menu at all.
  const dropOptions = (
    [
      { title: t('lendOrder'), right: 'add', screen: 'SampleClothingLendingForm' },
      { title: t('registerSampleReturn'), right: 'register', screen: 'SampleClothingReturnRegister' },
      { title: t('loanRecords'), right: 'records', screen: 'SampleClothingRecordList' },
    ] as const
  ).filter(({ right }) => store.may(right));

  // Voiding takes two rights: the swipe button appears with the one for sales bills, and the one
  // for lendings is checked here. That check precedes the question, so nobody confirms a step that
  // is then denied.
  async function disableBill({ originData: { id } }: Row, { key }: CellAction) {
    if (key !== 'disable') return;
    if (!store.may('disable')) return toast.show(t('hasNoPermission'));
    if (!(await askToConfirm(punctuate`${t('sureVoid')}？`))) return;
    const { ok } = await runWithLoading(() => store.disableBill(id), { success: t('voidSuccess') });
    // After a failed request neither the usage event nor the announcement below is sent.
    if (!ok) return;
    buryingPointSvc.pointUMEvent('lendBillInvalid');
    sampleLendingKind.event.emit({ pk: id });
  }

  // The lines are not part of the row. They are requested when showExpandSlide calls the function
  // it gets here.
  const showGoods = (row: Row) => void showExpandSlide(row, () => store.onExpandItemClick(row));

  function open(row: Row) {
    const { id, invalidflag } = row.originData;
    // The form could not save a voided lending.
    if (invalidflag === BillState.disabled) showGoods(row);
    else navigation.navigate('SampleClothingLendingForm', { id });
  }

  return (
    <HeaderPage
      titleItem={t('lendOrder')}
      rightItem={
        dropOptions.length > 0 && (
          <DropDownList
            items={dropOptions}
            label={t('more')}
            testID="lending-menu"
            contentView={
              <View style={styles.more}>
                <IconFont name="more" size={22} color={colors.primaryInfoColor} />
              </View>
            }
            onItemClickAtIndex={(index) => navigation.navigate(dropOptions[index]!.screen)}
          />
        )
      }
    >
      <PageTableExtView
        store={store}
        onItemClick={open}
        onSwipeItemClick={disableBill}
        onExpandItemClick={showGoods}
        onAddBtnClick={() => navigation.navigate('SampleClothingLendingForm')}
      />
    </HeaderPage>
  );
});

/**
 * withLocalStore ties the store class to the component, which is where useLocalStore above gets
 * its instance from.
 */
export const SampleClothingLendingListScreen = withLocalStore(
  SampleClothingLendingList,
  SampleClothingLendingStore,
);

/**
 * The icon of size 22 is centred in a box of 44 by 44, which makes the menu button larger than its
 * drawing.
 */
const styles = StyleSheet.create({
  more: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
