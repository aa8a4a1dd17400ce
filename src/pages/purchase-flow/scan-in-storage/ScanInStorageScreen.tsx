/*
 * Shows a scanned supplier's bill for checking before it is stocked in: supplier, styles, payment
 * and remaining form items, with the sums in the foot. `useScanInStorage` supplies the store and
 * the functions to scan, confirm and track, while the functions here connect the cards to pickers
 * and edit pages. Those pages don't return values; they call back, and the callback writes to the
 * store by the style's key, after which the observer draws the new state. Without a bill in the
 * store, the page is just a prompt to scan.
 */
import { container, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuatePairs } from '@client/base/i18n/punctuate';
import { DISMISS_MODE, KeyboardAwareScrollView } from '@client/platform/keyboard';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { askPayment, pickProvider } from '@/billing/items/itemPickers';
import { BillFormEditView } from '@/billing/widgets/form/BillFormEditView';
import { BillPayWayBlock } from '@/billing/widgets/pay/BillPayWayBlock';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { DocSvc } from '@/core/documents/DocSvc';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { term } from '@/core/params/term';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { showDataSync } from './DataSyncModal';
import { ScanInStorageSPUView } from './ScanInStorageSPUView';
import { ScanInStorageStore } from './ScanInStorageStore';
import type { ScanSku, ScanSpu } from './ScanSpu';
import { showColorSizeSplit } from './showColorSizeSplit';
import { type LinePlace, lineAt } from './spuLines';
import { canEdit, useScanInStorage } from './useScanInStorage';

const ScanInStorage = observer(function ScanInStorage({ navigation, route }: ScreenProps<'ScanInStorage'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { store, scan, confirm, track } = useScanInStorage(navigation, route.params);
  const { fromData, formItems, accountBanksSvc, bizParamsStore } = store;
  const { showsPrices } = store;
  // Wrapped so that the method keeps its `this`.
  const moneyText = (amount: string | number) => bizParamsStore.moneyText(amount);

  // Used by the empty page and the full one alike, so leaving asks through the same guard and
  // scanning stays possible after a bill was read.
  const header = {
    titleItem: t('_home.scanIn'),
    onGoBack: askBeforeLeaving(store),
    rightItem: <HeaderIcon name="scan" label={t('_scan.title')} onPress={scan} />,
  };
  // Returns early until a bill is there. Hooks must stay above this point, as React needs the same
  // hooks in the same order on every render, and the code below relies on `fromData` being set.
  if (!fromData) {
    return (
      <HeaderPage {...header}>
        <EmptyView desc={t('_scanIn.start')} actionTitle={t('_scan.title')} onActionHandler={scan} />
      </HeaderPage>
    );
  }

  // The store takes the id as a string, and a supplier without a title gets an empty name. The
  // result of the change is not awaited.
  const chooseProvider = pickProvider(
    ({ id, title }) => void store.onBillProviderChanged({ dwid: String(id), dwname: title ?? '' }),
  );

  // Opens the page on which one color or one size is picked for the line at `place`, starting from
  // the id the line has now.
  function goToSelect(spu: ScanSpu, editType: 0 | 1, place: LinePlace) {
    const line = lineAt(spu, place);
    // A place that holds no line opens nothing.
    if (!line) return;
    navigation.push('ColorSizeEdit', {
      editType,
      ids: editType === 0 ? line.colorId : line.sizeId,
      isSingle: true,
      isEdit: false,
      isSingleChoose: true,
      // An empty choice leaves the line as it is. The picked `sid` is turned into a string before
      // the store gets it.
      callback([picked]) {
        if (!picked) return;
        const id = String(picked.sid);
        if (editType === 0) store.updateSkuColor(spu.key, place, id, picked.name);
        else store.updateSkuSize(spu.key, place, id, picked.name);
      },
    });
  }

  // Storing and tracking both sit in the callback, so nothing happens until the split hands its
  // lines back. `index` tells the store which line they belong to.
  const splitLineOf = ({ key }: ScanSpu, line: ScanSku, index: number) =>
    showColorSizeSplit(line, (lines) => {
      store.updateSpuCustomerSizeColor(key, index, lines);
      track('colorSize');
    });

  // Guards pictures, goods data and sale prices: if `canEdit` refuses, the user is told to turn on
  // overwriting. The answer is worked out on the press, so a switch turned a moment ago counts.
  function checkCanEdit(spu: ScanSpu): boolean {
    const isAllowed = canEdit(spu);
    if (!isAllowed) toast.show(t('overwriteToEditGoods'));
    return isAllowed;
  }

  function editGoods(spu: ScanSpu) {
    if (!checkCanEdit(spu)) return;
    navigation.navigate('ScanInStorageGoodsEditScreen', {
      spu,
      priceTypeItems: store.effectivePriceTypeItems,
      // The name is compared before `takeGoodsData` runs, because afterwards `spu.styleName` may
      // already be the new one. An empty or unchanged name is not tracked, but the data is handed
      // over in any case.
      onConfirm({ jsonparam }) {
        if (jsonparam.styleName && jsonparam.styleName !== spu.styleName) track('name');
        store.takeGoodsData(spu.key, jsonparam);
      },
    });
  }

  // The first picture serves as both thumbnail and full picture, while `styleFileId` keeps the
  // whole string of ids. If no address comes back, the default clears both to an empty string.
  function changePictures({ key }: ScanSpu, fileIds: string) {
    const [picture = ''] = container.resolve(DocSvc).getBigImageURLsFromDocIDs(fileIds);
    store.updateSpu(key, { thumbUrl: picture, picUrl: picture, styleFileId: fileIds });
  }

  // The foot's total and the payment block appear only when the store shows prices; the number of
  // pieces stands there regardless. In the payment line the sign of `unpaySum` picks the word and
  // `Math.abs` drops it from the amount: 20 reads as a debt of 20, -20 as a balance of 20, and 0
  // as a balance of 0. Dates and remarks set `value` and `paramValue` together, so the item shows
  // the same value that it carries as its parameter.
  return (
    <HeaderPage
      {...header}
      footer={
        <FootBar>
          <View style={styles.foot}>
            <View style={styles.sums}>
              {showsPrices && <EText style={styles.total}>{moneyText(store.totalsum)}</EText>}
              <EText style={styles.count}>{`${t('totalNum')} ${store.totalnum}`}</EText>
            </View>
            <Button kind="main" text={t('confirm')} style={styles.confirm} onPress={confirm} />
          </View>
        </FootBar>
      }
    >
      <KeyboardAwareScrollView keyboardShouldPersistTaps="handled" keyboardDismissMode={DISMISS_MODE}>
        <View style={styles.block}>
          <SettingRow
            isRequired
            label={t('provider')}
            value={fromData.dwname || t('chooseSupplier')}
            onPress={chooseProvider}
          />
          <SettingRow
            label={t('detailsToCopy')}
            value={store.asynData
              .filter(({ checked }) => checked)
              .map(({ title }) => title)
              .join(' / ')}
            onPress={() => showDataSync(store)}
          />
        </View>
        <EText style={styles.note}>{t('checkGoodsBeforeSaving')}</EText>
        {fromData.details.map((spu) => (
          <ScanInStorageSPUView
            key={spu.key}
            spu={spu}
            store={store}
            onImageChangeClick={() => checkCanEdit(spu)}
            onImageChange={(fileIds) => changePictures(spu, fileIds)}
            onSpuHeaderClick={() => editGoods(spu)}
            onPriceChanged={() => track('price')}
            openSalePrices={() =>
              checkCanEdit(spu) &&
              navigation.navigate('ScanInStorageSalePriceEdit', {
                spu,
                priceTypeItems: store.effectivePriceTypeItems,
                // The edit page names the style by key, so the prices don't depend on the `spu`
                // object of this render.
                editSpuPriceCompleteHandler: (key, prices) => store.updateSpuSalePrice(key, prices),
              })
            }
            onEditOneDetailItem={(line, index) => splitLineOf(spu, line, index)}
            goToSelect={(editType, place) => goToSelect(spu, editType, place)}
          />
        ))}
        <EText style={styles.note}>
          {[
            punctuatePairs(`${t('pleaseNote')}:`),
            `1.${t('existingGoodsKeepDetails')}`,
            `2.${t('ifYourOwnPrefix')}${term.styleNumName}${t('emptyUseSuppliersSuffix')}${term.styleNumName}`,
          ].join('\n')}
        </EText>
        {showsPrices && (
          <BillPayWayBlock
            payItems={formItems.payItems}
            banks={accountBanksSvc.banks}
            wxBanks={accountBanksSvc.wxBanks}
            alipayBanks={accountBanksSvc.alipayBanks}
            mobilePayBanks={accountBanksSvc.mobilePayBanks}
            paywayTotal={`(${t('actuallyPay')}:${moneyText(store.paywayTotal)}) ${t('needPay')}:${moneyText(store.totalsum)} ${t(store.unpaySum > 0 ? 'debt' : 'balance')}:${moneyText(Math.abs(store.unpaySum))}`}
            selectFormItemAccountAtIndex={(item, index) => store.selectFormItemAccountAtIndex(item, index)}
            onFormItemTitleClick={(item) => store.onClickPayWayFormItem(item)}
            onFormItemValueClick={(item) => askPayment(item, store)}
          />
        )}
        <BillFormEditView
          items={formItems.secondaryItems}
          onItemClick={() =>
            navigation.navigate('SpecialGoods', {
              specialSKUs: store.chargeLines,
              hiddenScoreDiscount: true,
              // `chargeLines` goes out and the edited charges come back through `setSpecialGoods`,
              // so the page itself doesn't touch this store.
              completeHanlder: (charges) => store.setSpecialGoods(charges),
            })
          }
        />
        <BillFormEditView
          items={formItems.accessaryItems}
          onDateValueChange={(value, { key }) =>
            store.updateFormItemPropsForKey(key, { value, paramValue: value })
          }
          onTextAreaInput={(value, { key }) =>
            store.updateFormItemPropsForKey(key, { value, paramValue: value })
          }
        />
      </KeyboardAwareScrollView>
    </HeaderPage>
  );
});

/**
 * `ScanInStorage` takes no store as a prop; it gets it from `useScanInStorage`. The wrapper names
 * the store class that belongs to this screen.
 */
export const ScanInStorageScreen = withLocalStore(ScanInStorage, ScanInStorageStore);

/**
 * `sums` takes the width that the confirm button leaves, and the button keeps at least 120, so a
 * long total can't squeeze it.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    block: { backgroundColor: colors.primaryBackgroundColor },
    note: {
      marginVertical: 8,
      marginHorizontal: space.hSpacingSm,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
    foot: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    sums: { flex: 1 },
    total: { fontSize: fonts.sizeDisplay, fontWeight: '600', color: colors.primaryInfoColor },
    count: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    confirm: { minWidth: 120 },
  });
