/*
 * Fills the shared partner head with a customer's data and adds a line of links under it. Name,
 * disabled state and the points action come from `page`, while balance and points are read from
 * `store`. As an observer it renders again when the observable values it reads change.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PartnerHead } from '../partner-list/PartnerHead';
import type { CustomerPageStore } from './CustomerPageStore';
import type { CustomerPage } from './useCustomerPage';

/**
 * The page that shows the head supplies the store, the actions and the second link, so the head
 * doesn't decide where that link leads.
 */
interface CustomerHeadProps {
  store: CustomerPageStore;
  page: CustomerPage;
  /** Stands beside the points. */
  link: { title: string; onPress(): void };
}

/** A customer's name, points and balance. */
export const CustomerHead = observer(function CustomerHead({ store, page, link }: CustomerHeadProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // Without the balance permission `balance` is undefined, not zero, so a missing right isn't
  // shown as an empty account. The points link appears only with `showScore`, and the spaces at
  // the end of its text keep it apart from the link that follows.
  return (
    <PartnerHead
      name={page.name}
      tags={[
        { title: t('disabledStop'), style: { color: colors.arrowBackgroundColor }, hide: !page.isDisabled },
      ]}
      balance={store.hasBlancePermission() ? store.getLastBalance() : undefined}
      note={
        <>
          {store.showScore && (
            <EText role="button" style={styles.link} onPress={page.points}>
              {`${t('labelValue', { label: t('score'), value: numberUtil.toThousands(store.score) })}   `}
            </EText>
          )}
          <EText role="button" style={styles.link} onPress={link.onPress}>
            {link.title}
          </EText>
        </>
      }
    />
  );
});

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({ link: { fontSize: fonts.sizeAssist, color: colors.blueColor } });
