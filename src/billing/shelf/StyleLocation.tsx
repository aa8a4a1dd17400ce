import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet } from 'react-native';
import { handleClickLocat } from '@/components/stock-selector/handleClickLocat';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import type { StyleRow } from '../lines/listRows';

interface StyleLocationProps {
  store: CoreBillFormStore;
  row: StyleRow;
  /** A saved bill keeps its locations. */
  isReadOnly: boolean;
}

/** The storage location of a style, for `rows.styleMark` of a form that puts each style on one of its own. */
export const StyleLocation = observer(function StyleLocation({ store, row, isReadOnly }: StyleLocationProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const name = row.wmsLocatName || (isReadOnly ? '' : t('selectOne', { name: t('h2ZN2Q') }));

  const choose = () =>
    handleClickLocat({
      styleId: row.mat_propdres_styleid,
      invId: store.getLocationScanInvId(),
      needRemoveSpecialLoc: true,
      locId: String(row.wmsLocatId ?? ''),
      locName: row.wmsLocatName,
      scanStore: store,
      onChange: (location) => store.setLocatForSPU(row, location),
    });

  return (
    <Pressable role="button" hitSlop={12} disabled={isReadOnly} onPress={choose}>
      <EText numberOfLines={1} style={styles.name}>
        {name}
      </EText>
    </Pressable>
  );
});

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({ name: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor } });
