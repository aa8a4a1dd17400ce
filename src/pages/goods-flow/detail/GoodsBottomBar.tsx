/*
 * Shows the actions available for a style at the foot of its detail page: a short row with an
 * optional billing button, and a larger panel that "more" opens. Which actions appear follows from
 * the user's rights, the WMS mode, the kind of style and the configured factory URLs. Handlers
 * either navigate with data from the store or run a request, some after a confirmation. The store
 * keeps the panel's open state and the progress of creating a sub-style, so changes there redraw
 * the bar.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { slideModal } from '@client/base/dialogs/slideModal';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import type { GoodsRecord } from '@client/contract/goods';
import { permissionMap } from '@client/contract/permissions';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { BillType } from '@/billing/BillType';
import { ActionGrid, type ActionItem } from '@/components/action-grid/ActionGrid';
import { Button } from '@/components/button/Button';
import { useNavigation } from '@/core/navigation/useNavigation';
import { openRestock } from '@/pages/select-mat-flow/shop-stock/openRestock';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { announceGoodsChange } from '../form/announceGoodsChange';
import { factoryProductUrl, sizeTableUrl } from './factoryUrls';
import type { GoodsBaseDetailStore } from './GoodsBaseDetailStore';
import type { GoodsDetailsParams } from './GoodsDetailsParams';
import { GoodsShareSheet } from './GoodsShareSheet';
import { isSubStyle, resolveInvAdjustPk } from './subStyle';

interface GoodsBottomBarProps {
  store: GoodsBaseDetailStore;
  model: GoodsRecord;
  params: GoodsDetailsParams;
}

/**
 * Lets the lists below be written as `condition && item`. A failed condition leaves false,
 * undefined or an empty URL string in the list, and this filter removes it.
 */
const offered = (items: (ActionItem | false | '' | undefined)[]) => items.filter((item) => !!item);

/** The actions on a style. A set of several styles cannot be copied, restocked or adjusted. */
export const GoodsBottomBar = observer(function GoodsBottomBar({
  store,
  model,
  params,
}: GoodsBottomBarProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const navigation = useNavigation();
  const { user, basicDictModel, hasShopChoice } = store.userStore;
  const { factoryErpUrl, factoryErpUrlNew } = basicDictModel;
  const { isWms } = store.appStore;
  const may = ({ id }: { id: string }) => store.permissionSvc.hasPermission(id);
  const isSingle = !store.isComboStyle;
  // The common condition for copying and for creating a sub-style, as both add a new style.
  const mayCreate = isSingle && !isWms && may(permissionMap.goodsManage.add);

  // Serves two ways in. From a form that is choosing goods, `needPushBilling` is false and the
  // chosen lines go back to that form. Otherwise it is true, and `completeHanlder` does nothing.
  function gotoBilling() {
    const { isFormSelectMats, backToSelectMatsHandler } = params;
    navigation.push('SelectMatDetail', {
      billType: BillType.Sale,
      styleid: store.id,
      needPushBilling: !isFormSelectMats,
      originModel: model,
      isFromGoodsDetail: true,
      completeHanlder(lines) {
        if (!isFormSelectMats || !backToSelectMatsHandler) return;
        backToSelectMatsHandler(lines);
        // The lines are handed over first, then this page is left as well. The check covers a
        // stack that has nothing to go back to.
        if (navigation.canGoBack()) navigation.goBack();
      },
    });
  }

  // `dwItem` is missing until a record has loaded with a parent store set; spreading undefined
  // adds no fields.
  const gotoPurchaseBilling = () =>
    openRestock(navigation, { styleid: store.id, ...store.parentStore?.dwItem, originModel: model });
  // The rows are built at the press, from the record as it is then, not as it was at the last
  // render.
  const handleCopy = () => navigation.push('GoodsForm', { rows: store.getCopyRows() });
  const share = () =>
    slideModal.show(
      <GoodsShareSheet store={store} onOpenCatalogue={() => navigation.navigate('CloudBill')} />,
    );

  function handleInvAdjust() {
    // The `pk` to adjust can differ from that of the shown style, and the toast then tells the
    // user. The name, code and pictures passed on remain those of the shown style.
    const { pk, isSubStyleRedirect } = resolveInvAdjustPk(model);
    if (isSubStyleRedirect) toast.show(t('subStyleInvAdjustRedirectToParent'));
    navigation.navigate('GoodsInvAdjust', {
      model,
      pk,
      name: model.name,
      code: model.code,
      fileid: model.fileid,
    });
  }

  async function generateBarcodes() {
    // Nothing is sent until the user agrees, and declining ends here.
    if (!(await askToConfirm(t('_goodsDetail.generateBarcodesConfirm')))) return;
    const { ok } = await runWithLoading(() => store.api.resetBarcode({ styleid: store.id }), {
      success: t('operateSuccess'),
    });
    // Announced only after success; a failed reset has changed nothing that others would need to
    // reload.
    if (ok) await announceGoodsChange(store.id);
  }

  // The second part covers the time from the confirmation until the record itself carries the
  // flag.
  const hasSubStyle = model.hasSubStyleOfCurShop || store.creatingSubStyle;
  function createSubStyle() {
    store.buryingPointSvc.buyingPoint('create_sub_style_click');
    // The click is counted before this check. The store guards against a second run on its own as
    // well, because this value dates from the last render.
    if (hasSubStyle) return;
    const question = t('createSubStyleConfirm', { shopName: user?.invname ?? '', code: model.code });
    alertHelper.alertConfirm(question, () => store.createSubStyle());
  }

  const webItem = (title: string, source: ActionItem['source'], url: string): ActionItem => ({
    title,
    source,
    handler: () => navigation.navigate('WebView', { url, title }),
  });

  // Printing is open to everyone, and the other entries have their own conditions. A set of
  // several styles loses adjusting, restocking and sub-styles. A style that is itself a sub-style
  // cannot get another, and the two factory pages need both a user and their URL.
  const moreItems = offered([
    {
      title: t('printBarcode'),
      source: 'print',
      handler: () => navigation.navigate('PrintBarCodeBatch', { styleIds: [store.id] }),
    },
    may(permissionMap.goodsManage.edit) && {
      title: t('_goodsDetail.generateBarcodes'),
      source: 'scan',
      handler: generateBarcodes,
    },
    isSingle && { title: t('_list._inv.invAdjust'), source: 'warehouse', handler: handleInvAdjust },
    isSingle && !isWms && { title: t('restockStyle'), source: 'truck', handler: gotoPurchaseBilling },
    mayCreate &&
      hasShopChoice &&
      !isSubStyle(model) && {
        title: t('_goodsDetail.createSubStyle'),
        source: 'shop',
        handler: createSubStyle,
        disabled: hasSubStyle,
      },
    user &&
      factoryErpUrl &&
      webItem(t('factoryProductInfo'), 'supplier', factoryProductUrl(factoryErpUrl, user, store.id)),
    user &&
      factoryErpUrlNew &&
      webItem(t('sizeTable'), 'grid', sizeTableUrl(factoryErpUrlNew, user, store.id)),
  ]);
  // "More" and "share" are present in all cases; only "copy" depends on rights.
  const items = offered([
    { title: t('more'), source: store.showMore ? 'unfold' : 'more', handler: () => store.toggleMore() },
    mayCreate && { title: t('copy'), source: 'copy', handler: handleCopy },
    { title: t('share'), source: 'share', handler: share },
  ]);
  // A `delflag` of "1" marks the style that the page shows as disabled, and such a style cannot be
  // billed from here.
  const mayBill = !isWms && model.delflag !== '1' && may(permissionMap.sale.add);

  // The panel comes before the row, so it opens above it and the row keeps its place at the
  // bottom.
  return (
    <View style={styles.bar}>
      {store.showMore && <ActionGrid items={moreItems} style={[styles.column, styles.panel]} />}
      <View style={[styles.column, styles.row]}>
        <ActionGrid fitsTitles items={items} style={styles.actions} />
        {mayBill && (
          <Button
            kind="main"
            text={t('_billing._billingButton.gotoBilling')}
            style={styles.billing}
            onPress={gotoBilling}
          />
        )}
      </View>
    </View>
  );
});

/**
 * `column` is shared by panel and row, which keeps their side edges aligned with each other.
 */
const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    bar: {
      borderTopWidth: 1,
      borderTopColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    column: { ...pageColumn, paddingHorizontal: space.hSpacingSm },
    panel: { paddingVertical: 12, borderBottomWidth: 1, borderBottomColor: colors.divideLineColor },
    row: { minHeight: 60, paddingVertical: 4, flexDirection: 'row', alignItems: 'center', gap: 8 },
    actions: { flex: 1 },
    billing: { width: '38%' },
  });
