/*
 * Draws the location name in a style's row of the goods list and lets the user tap it to choose
 * another. The name comes from the row through `styleLocation`; a choice goes to
 * `ShelfMode.setLocation`, which remembers it and passes it to the form.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet } from 'react-native';
import { handleClickLocat } from '@/components/stock-selector/handleClickLocat';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import type { StyleRow } from '../lines/listRows';
import { OnShellTypeEnum } from './OnShellType';
import { type ShelfMode, styleLocation } from './ShelfMode';

interface StyleLocationProps {
  store: CoreBillFormStore;
  shelf: ShelfMode;
  row: StyleRow;
}

/**
 * The storage location of a style while each style goes to one of its own, for `rows.styleMark`. Goods rows do not
 * re-render with the form's config, so this reads the mode itself.
 */
export const StyleLocation = observer(function StyleLocation({ store, shelf, row }: StyleLocationProps) {
  // On a read-only bill the name can't be tapped, and a missing one stays blank instead of asking
  // for a choice.
  const { isReadOnly } = shelf;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { wmsLocatId, wmsLocatName } = styleLocation(row) ?? {};
  const name = wmsLocatName || (isReadOnly ? '' : t('selectOne', { name: t('location') }));

  const choose = () =>
    handleClickLocat({
      styleId: row.mat_propdres_styleid,
      invId: store.getLocationScanInvId(),
      needRemoveSpecialLoc: true,
      locId: String(wmsLocatId ?? ''),
      locName: wmsLocatName,
      scanStore: store,
      // Goes through the shelf rather than straight to the store, so that the style keeps its
      // location when its lines are replaced.
      onChange: (location) => shelf.setLocation(row, location),
    });

  // This return has to stay below the hooks, which React needs in the same order on each render,
  // while the mode can change between renders.
  if (shelf.wmsLocatOnMode !== OnShellTypeEnum.ByStyle) return null;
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
