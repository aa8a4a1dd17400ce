/*
 * Binds the tags passed in the route to one SKU. The user picks goods in one sheet and a colour
 * and size in the next; the result goes into the local store, whose observable `matItem` makes the
 * header appear. Saving runs through the store, and after success the page either offers a
 * purchase bill for the bound tags or goes back. The form below shows the values that the store
 * has set up from the tags and the current user.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { Keyboard, Pressable, View } from 'react-native';
import type { SelectMatsParams } from '@/billing/goods/pickingParams';
import { GoodsChoice } from '@/billing/rfid/GoodsChoice';
import { FormEditView } from '@/components/form-edit/FormEditView';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { getRfidStyles } from '@/components/rfid/rfidStyles';
import { showSheet } from '@/components/rfid/showSheet';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { loadFastInv, offerPurchaseBill } from '../boundGoods';
import { GoodsHeader } from '../GoodsHeader';
import { showSelectGoodsSkuView, skuTextOf } from '../SelectColotSizeView';
import { RFIDBindStore } from './RFIDBindStore';

const BindForm = observer(function BindForm({ navigation, route }: ScreenProps<'RFIDBind'>) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  const { colors } = useTheme();
  const store = useLocalStore<RFIDBindStore>();
  const { matItem } = store;

  // The parameters must be set before `setup`, which puts the number of tags into the form. As a
  // layout effect this runs before the screen is painted, so the form isn't seen without its
  // items.
  useLayoutEffect(() => {
    store.setRouteParams(route.params);
    store.setup();
  }, [store, route.params]);

  // Opens the goods list and, after a pick, the sheet for colour and size. The store changes when
  // that second sheet is confirmed; closing it early keeps the earlier goods.
  function chooseGoods() {
    const params: SelectMatsParams = {
      mode: 'singleChoose',
      // `sheet` is assigned below, which is fine because this runs on a later press. The first
      // sheet has to be gone before the second is shown.
      async onItemClick(matModel) {
        Keyboard.dismiss();
        await sheet.hide();
        showSelectGoodsSkuView({
          matModel,
          isSingle: true,
          onSelectItem: (goods) => store.setMatItem(goods),
        });
      },
    };
    const sheet = showSheet(<GoodsChoice isSheet navigation={navigation} params={params} />, 'bottom');
  }

  // A save that isn't `ok` leaves the page open with its tags and goods, so the user can try
  // again. This includes pressing save before goods are chosen, where the store throws.
  async function save() {
    const { ok } = await runWithLoading(() => store.save(), { success: t('recordSaved') });
    if (!ok) return;
    // The way back is handed to `offerPurchaseBill` as a callback instead of being taken here, so
    // the page isn't closed while the offer is still open.
    if (await loadFastInv()) offerPurchaseBill(navigation, store.getSkus(), () => navigation.goBack());
    else navigation.goBack();
  }

  return (
    <View style={[styles.page, { backgroundColor: colors.primaryGroupBackgroundColor }]}>
      {/* Tags of several SKUs are bound on the other page, one pass each. */}
      <NavigationHeader
        titleItem={t('linkTags')}
        needHomeBackItem={false}
        onGoBack={askBeforeLeaving(store)}
        rightItem={t('retryScan')}
        onRightItemClick={() => navigation.replace('RFIDScan')}
      />
      <View style={[pageColumn, { backgroundColor: colors.primaryBackgroundColor }]}>
        <Pressable role="button" style={styles.row} onPress={chooseGoods}>
          <EText style={[styles.text, styles.fill]}>{t('selectOne', { name: t('goods') })}</EText>
          <IconFont name="open" size={16} color={styles.fact.color} />
        </Pressable>
        {matItem && (
          <GoodsHeader
            name={matItem.name}
            code={matItem.code}
            imagesrc={matItem.imagesrc}
            fileid={matItem.fileid}
            skuText={skuTextOf(matItem)}
          />
        )}
      </View>
      <FormEditView store={store} onSave={save} />
    </View>
  );
});

/**
 * The wrapper supplies the store that `useLocalStore` reads inside the form.
 */
export const RFIDBindScreen = withLocalStore(BindForm, RFIDBindStore);
