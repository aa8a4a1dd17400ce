/*
 * Draws the editor for the entries in `store` and keeps no state of its own. Edits go to the store
 * by entry key, and as an observer the view then draws the entries that result. Units are chosen
 * on the pushed `UnitSelect` page, whose handler writes the chosen row back. Confirming hands the
 * store's `result` to the caller, which decides what happens next.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { observer } from 'mobx-react-lite';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { useNavigation } from '@/core/navigation/useNavigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { UnitManageStore } from './UnitManageStore';
import { BASE_UNIT_KEY, type UnitSetEntry } from './unitSet';

/**
 * The view never calls `setUnits`, so loading existing units is up to the owner of the store. A
 * store that was not filled shows a single base row without a unit.
 */
interface UnitManageViewProps {
  store: UnitManageStore;
  /**
   * An empty text hides the reminder just as a missing one does.
   */
  spec?: string;
  /**
   * The button is disabled until `canConfirm` holds. The factors come normalized: `02.50` typed
   * into the field arrives as `2.5`.
   */
  onConfirm(units: UnitSetEntry[]): void;
}

/** The unit-set editor: the base unit, then one line "1 box = 12 pc" for each further unit. */
export const UnitManageView = observer(function UnitManageView({
  store,
  spec,
  onConfirm,
}: UnitManageViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const navigation = useNavigation();
  // Relies on the store keeping the base unit first. The base row gets no factor field and no
  // delete button, so at least one entry remains however many lines are removed.
  const [base, ...further] = store.entries;

  // Serves the base row and the further rows alike. While no unit is chosen the name is empty, and
  // a prompt in the hint colour takes its place.
  const unitButton = ({ key, show_conversionUnit: name }: UnitSetEntry) => (
    <Pressable
      role="button"
      style={[styles.unit, key === BASE_UNIT_KEY && styles.baseUnit]}
      onPress={() =>
        navigation.push('UnitSelect', {
          // An empty choice, or a row without `originData`, leaves the unit as it was. The handler
          // holds the key and not the entry, so a factor changed in the meantime is kept, and a
          // key that is gone by then changes nothing.
          completeHanlder: ([row]) => row?.originData && store.setUnit(key, row.originData),
        })
      }
    >
      <EText numberOfLines={2} style={[styles.text, !name && styles.hint]}>
        {name || t('selectOne', { name: t('unit') })}
      </EText>
      <IconFont name="open" size={16} color={colors.secondaryInfoColor} />
    </Pressable>
  );

  // Rows use the entry's unique key, so a text field keeps its focus while other lines come and
  // go. The field shows the typed text even if it is invalid, with the error below it.
  // `keyboardShouldPersistTaps` lets a tap reach a button while the keyboard is open instead of
  // only closing the keyboard.
  return (
    <>
      <ScrollView
        style={styles.page}
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
      >
        <View style={[styles.section, styles.line]}>
          <EText style={styles.text}>{t('unitSet.base')}</EText>
          {base && unitButton(base)}
        </View>
        {further.map((entry) => (
          <View key={entry.key} style={styles.section}>
            <View style={styles.line}>
              <EText style={styles.text}>1</EText>
              {unitButton(entry)}
              <EText style={styles.text}>=</EText>
              <ETextInput
                aria-label={t('unitSet.factor')}
                value={entry.conversionCoefficient}
                placeholder="1"
                keyboardType="decimal-pad"
                maxLength={8}
                style={[styles.text, styles.factor]}
                onChangeText={(text) => store.setFactor(entry.key, text)}
              />
              <EText numberOfLines={1} style={[styles.text, styles.baseName]}>
                {base?.show_conversionUnit}
              </EText>
              <Pressable
                role="button"
                aria-label={t('delete')}
                style={styles.remove}
                onPress={() => store.removeEntry(entry.key)}
              >
                <IconFont name="delete" size={20} color={colors.secondaryInfoColor} />
              </Pressable>
            </View>
            {store.errorOf(entry) && <EText style={styles.error}>{store.errorOf(entry)}</EText>}
          </View>
        ))}
        <EText style={styles.remark}>{t('unitSet.remark')}</EText>
        {spec ? <EText style={styles.remark}>{t('unitSet.spec', { spec })}</EText> : null}
        <Button text={t('unitSet.add')} style={styles.add} onPress={() => store.addEntry()} />
      </ScrollView>
      <FootBar underForm>
        <Button
          kind="main"
          text={t('confirm')}
          disabled={!store.canConfirm}
          onPress={() => onConfirm(store.result)}
        />
      </FootBar>
    </>
  );
});

/**
 * `text` may shrink, so a long name gives way to the rest of its line. `factor` sets `flexShrink`
 * back to 0 to keep its width of 80, which works only because it stands after `text` in the style
 * list.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    content: { ...pageColumn, paddingVertical: 8, gap: 8 },
    section: { paddingHorizontal: space.hSpacingSm, backgroundColor: colors.primaryBackgroundColor },
    line: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 8 },
    text: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    hint: { color: colors.placeholderColor },
    unit: {
      flex: 1,
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 2,
    },
    baseUnit: { justifyContent: 'flex-end' },
    factor: {
      width: 80,
      flexShrink: 0,
      minHeight: 36,
      paddingHorizontal: 8,
      paddingVertical: 0,
      textAlign: 'right',
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    baseName: { minWidth: 24, maxWidth: 72 },
    remove: { width: 44, height: 44, alignItems: 'flex-end', justifyContent: 'center' },
    error: { paddingBottom: 8, fontSize: fonts.sizeSm, color: colors.dangerColor },
    remark: {
      paddingHorizontal: space.hSpacingSm,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
    add: { marginHorizontal: space.hSpacingSm },
  });
