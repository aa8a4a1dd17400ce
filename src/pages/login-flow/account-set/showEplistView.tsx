import type { LayerHandle } from '@client/base/dialogs/layers';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import type { AccountSet } from '@client/contract/accountSets';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { AccountSetTiles } from './AccountSetTiles';

interface EplistViewProps {
  epList: readonly AccountSet[];
  callback(accountSet: AccountSet): unknown;
  /** They are demo accounts. */
  demoFlag?: boolean;
}

function EplistView({ epList, callback, demoFlag }: EplistViewProps) {
  const { t } = useTranslation();
  return (
    <ModalWrap
      title={demoFlag ? t('_login.chooseDemo') : t('chooseCompanyToSignIn')}
      onClose={slideModal.hide}
      safeArea
    >
      <AccountSetTiles accountSets={epList} onChoose={callback} />
    </ModalWrap>
  );
}

/** Lets the user choose one of several account sets on a sheet, which the caller hides after the choice. */
export const showEplistView = (props: EplistViewProps): LayerHandle =>
  slideModal.show(<EplistView {...props} />);
