/*
 * Shows one line of small text with the provider name of a style, or nothing at all. The name is
 * looked up in the groups of the form's store, so as an observer the component can follow changes
 * to them.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import { findGroup } from '@/billing/lines/groups';
import type { StyleRow } from '@/billing/lines/listRows';
import { SensitiveStore } from '@/core/params/SensitiveStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { PurchaseBatchBillFormStore } from './PurchaseBatchBillFormStore';

interface StyleProviderProps {
  store: PurchaseBatchBillFormStore;
  row: StyleRow;
}

/** From whom a style of the batch is bought, for users who may see providers. */
export const StyleProvider = observer(function StyleProvider({ store, row }: StyleProviderProps) {
  const styles = useStyles(getStyles);
  // Both hooks run before the early return below, which keeps their order the same on each render.
  const { is_styleproviderid: isShown } = useGlobalData(SensitiveStore);
  // The first line of the group speaks for the whole style. Without the permission the group is
  // not even looked up, and an empty name leaves no blank row behind.
  const name = isShown && findGroup(store.spus, row.mat_propdres_styleid)?.details[0]?.orgName;
  if (!name) return null;
  return (
    <EText numberOfLines={1} style={styles.name}>
      {name}
    </EText>
  );
});

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({ name: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor } });
