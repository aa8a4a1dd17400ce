import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { observer } from 'mobx-react-lite';
import type { CoreBillFormStore } from '@/billing/CoreBillFormStore';

/** Switches between scanning packs and pieces, for users whose bill has no tools to do it. */
export const ScanModeButton = observer(function ScanModeButton({ store }: { store: CoreBillFormStore }) {
  const { t } = useTranslation();
  if (!store.bizParamStore.isScanAddByGroup() || store.hasRight(permissionMap.purchase.billTools))
    return null;
  return (
    <HeaderWord
      text={store.isScanByGroup ? t('scanByPack') : t('scanByPiece')}
      onPress={() => store.setScanByGroup(!store.isScanByGroup)}
    />
  );
});
