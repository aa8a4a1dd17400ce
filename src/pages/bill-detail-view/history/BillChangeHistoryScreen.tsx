/*
 * Lists the changes of one bill, with the general information about its creator and last operator
 * on top. The route's parameters go into a store made for this screen, and the table asks that
 * store for its pages. The general information arrives with the records, so its row appears once
 * an answer has brought some.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { InfoRow } from '@client/vek-component/layout/InfoRow';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { StyleSheet } from 'react-native';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BillChangeTrackStore } from './BillChangeTrackStore';
import { RecordCardView } from './RecordCardView';
import { MODIFY_TYPES } from './recordCard';

const BillChangeHistory = observer(function BillChangeHistory({
  route: { params },
}: ScreenProps<'BillChangeHistory'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<BillChangeTrackStore>();
  // Empty until a page has loaded, and for the types that have no such information; the row is
  // then left out.
  const infos = store.generalInfoItems.map(({ title, titleValue }) => ({
    title,
    value: titleValue,
    width: 'full',
  }));

  const { billid, billType, type } = params;
  // `MODIFY_TYPES` replaces the record kinds that the store would take from its active tab. Naming
  // the three values keeps a new `params` object with the same content from resetting the list. A
  // layout effect runs before the passive effects of the same commit, so those already find the
  // bill in the store.
  useLayoutEffect(
    () => store.setParam({ billid, billType, type }, MODIFY_TYPES),
    [store, billid, billType, type],
  );

  return (
    <PageTableScreen
      key={billid}
      title={t('_billing.editHistory')}
      store={store}
      insertTipView={infos.length > 0 && <InfoRow infos={infos} style={styles.info} />}
      onRenderItemHandler={({ item }) => (
        <RecordCardView card={item.originData} page="history" params={store.bizparamStore} />
      )}
    />
  );
});

/** The changes of a bill, below who made it and who last changed it. */
export const BillChangeHistoryScreen = withLocalStore(BillChangeHistory, BillChangeTrackStore);

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    info: {
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
  });
