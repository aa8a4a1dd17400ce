/*
 * Shows the unit in which quantities are entered and lets the user change it through an action
 * sheet. The row reads the units and the current one from the store and writes the choice back
 * with `setCurrentUnit`, after a confirmation if `hasSelectUnit` is set.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet } from 'react-native';
import { unitFactor } from '@/billing/money/lineAmount';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SelectMatDetailStore } from '../detail/SelectMatDetailStore';

/** The unit that the quantities count, for a style that has several. */
export const UnitRow = observer(function UnitRow({ store }: { store: SelectMatDetailStore }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const { unitArray, currentUnit, useByGroup } = store;
  // With a single unit there is nothing to choose, and the row is also left out while quantities
  // are entered by group.
  if (unitArray.length < 2 || useByGroup) return null;
  // Without a current unit the factor is taken from an empty object, while the label below falls
  // back to the first unit.
  const factor = unitFactor(currentUnit ?? {});

  function chooseUnit() {
    // A unit named "box" with a coefficient of 12 is offered as "box(12)". One with no
    // coefficient, or with 0, shows its name alone.
    const options = unitArray.map(({ unitName, conversionCoefficient: pieces }) =>
      pieces ? `${unitName}(${pieces})` : unitName,
    );
    // The index counts in `unitArray`, so the options must keep its order. An index outside the
    // array, or the unit that is already current, changes nothing and asks nothing.
    actionSheet.showActionSheetWithOptions({ options, cancelText: t('cancel') }, (index) => {
      if (!unitArray[index] || unitArray[index] === currentUnit) return;
      if (store.hasSelectUnit)
        alertHelper.alertConfirm(t('unitSelectTip'), () => store.setCurrentUnit(index));
      else store.setCurrentUnit(index);
    });
  }

  // The factor is appended only above 1: a label "box" with factor 12 reads "box(1*12)", and with
  // factor 1 just "box".
  return (
    <Pressable role="button" style={styles.row} onPress={chooseUnit}>
      <EText style={styles.label}>{t('unitSelect')}</EText>
      <EText
        style={styles.unit}
      >{`${(currentUnit ?? unitArray[0])?.show_conversionUnit ?? ''}${factor > 1 ? `(1*${factor})` : ''}`}</EText>
      <IconFont name="unfold" size={16} color={colors.secondaryInfoColor} />
    </Pressable>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 44,
      paddingHorizontal: space.hSpacingSm,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 4,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    label: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    unit: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
