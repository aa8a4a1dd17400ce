/*
 * Shows account sets in a titled card, closes through the modal portal and passes the choice to
 * the caller.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useTranslation } from '@client/base/i18n/localization';
import type { AccountSet } from '@client/contract/accountSets';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { AccountSetTiles } from './AccountSetTiles';

/**
 * The type selects only the title. The body shows account sets whatever the type, so a choice of
 * another kind needs a body of its own as well.
 */
export enum PopListViewType {
  /** Account sets. */
  PopListViewTypeEp = 'ep',
}

interface PoplistViewProps {
  data: readonly AccountSet[];
  /**
   * Return the promise of the work: the tiles ignore further taps until it settles.
   */
  callback(accountSet: AccountSet): unknown;
  type: PopListViewType;
}

/** A list of choices for the modal portal. The caller hides it after the choice. */
export function PoplistView({ data, callback, type }: PoplistViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Each type needs an entry here, or its card has no title.
  const titles = { [PopListViewType.PopListViewTypeEp]: t('chooseCompanyToSignIn') };
  return (
    <ModalWrap title={titles[type]} onClose={modalPortal.hide} style={styles.card}>
      <AccountSetTiles accountSets={data} onChoose={callback} />
    </ModalWrap>
  );
}

const getStyles = ({ radius }: Theme) =>
  StyleSheet.create({
    card: { width: 320, maxWidth: '100%', maxHeight: '70%', borderRadius: radius.radiusModal },
  });
