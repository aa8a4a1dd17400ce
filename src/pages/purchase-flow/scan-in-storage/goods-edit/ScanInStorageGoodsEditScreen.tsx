/*
 * Shows the goods form for one received style and hands the result back to the screen that opened
 * it. The store loads from the route's parameters, the shared form view edits it, and confirming
 * passes the checked fields to `onConfirm`. The screen stores nothing on the service itself.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useCallback } from 'react';
import { FormEditView } from '@/components/form-edit/FormEditView';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { goodsCells } from '@/pages/goods-flow/form/goodsCells';
import { reportSaveError } from '@/pages/goods-flow/form/reportSaveError';
import { ScanInStorageGoodsEditStore } from './ScanInStorageGoodsEditStore';

function ScanInStorageGoodsEdit({
  navigation,
  route: { params },
}: ScreenProps<'ScanInStorageGoodsEditScreen'>) {
  const { t } = useTranslation();
  const store = useLocalStore<ScanInStorageGoodsEditStore>();
  const tracking = useGlobalData(BuryingPointSvc);
  // Stays the same function until the store or the parameters change, so a mere render does not
  // hand `WhenLoaded` a new one.
  const load = useCallback(() => store.open(params), [store, params]);

  async function save() {
    try {
      // `save` throws before `onConfirm` is reached when a value is missing or wrong. The error is
      // reported, and the form stays open with what was typed.
      params.onConfirm(await store.save());
    } catch (error) {
      return reportSaveError(error as Error);
    }
    tracking.send({
      eventLabel: '扫码入库修改货品属性界面保存',
      eventType: 'scan_in_storage_goods_edit_screen_save',
    });
    // Has to come before going back, or the question about unsaved changes would still find some.
    store.markUnchanged();
    if (navigation.canGoBack()) navigation.goBack();
  }

  return (
    <HeaderPage titleItem={t('_goodsForm.edit')} hasFoot onGoBack={askBeforeLeaving(store)}>
      <WhenLoaded load={load}>
        <FormEditView
          store={store}
          cells={goodsCells}
          testIDPrefix="goods"
          bottoms={[{ title: t('confirm'), type: 'important', handler: save }]}
        />
      </WhenLoaded>
    </HeaderPage>
  );
}

export const ScanInStorageGoodsEditScreen = withLocalStore(
  ScanInStorageGoodsEdit,
  ScanInStorageGoodsEditStore,
);
