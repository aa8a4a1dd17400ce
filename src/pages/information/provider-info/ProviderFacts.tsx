/*
 * Lays out a provider's shortcuts as a grid, an optional entry for price rules, and the
 * information rows. It keeps no state and opens no page itself: presses go to the callbacks of the
 * parent. The store has already narrowed the rows to the fields the user's view includes, and here
 * blank values and, if asked, the opening balance are dropped too.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { FactRow, getFactStyles } from '@/components/fact-row/FactRow';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { ProviderInfoStore, Shortcut } from './ProviderInfoStore';

interface ProviderFactsProps {
  store: ProviderInfoStore;
  /** The opening balance is left out without it. */
  showsBalance: boolean;
  /**
   * Gets the whole shortcut, so the parent can pick the action by its `key`.
   */
  onShortcut(shortcut: Shortcut): void;
  /** Offers the provider's price rules. */
  onPriceRules?(): void;
}

/** A provider's shortcuts and information rows. */
export const ProviderFacts = observer(function ProviderFacts({
  store,
  showsBalance,
  onShortcut,
  onPriceRules,
}: ProviderFactsProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const factStyles = useStyles(getFactStyles);
  const { colors } = useTheme();
  // Only '' counts as blank, so a value of '0' keeps its row. An `openingPayable` of '120' is
  // shown with `showsBalance` and dropped without it.
  const rows = store.visibleInfoRows.filter(
    ({ key, value }) => value !== '' && (showsBalance || key !== 'openingPayable'),
  );

  // Shortcuts are half as wide as the grid, so even indexes fall on the left and carry the
  // dividing border. Four shortcuts fill two rows, and a disabled provider has three, the last one
  // alone on the left. A label of '0' is shown as "(0)", while an undefined one, not loaded yet,
  // adds nothing.
  return (
    <ScrollView contentContainerStyle={styles.blocks}>
      <View style={styles.grid}>
        {[...store.midCardItems, ...store.visibleSpringboardItems].map((shortcut, index) => (
          <Pressable
            key={shortcut.key}
            role="button"
            style={[factStyles.row, styles.shortcut, index % 2 === 0 && styles.leftShortcut]}
            onPress={() => onShortcut(shortcut)}
          >
            <IconFont name={shortcut.icon} size={20} color={colors.secondaryInfoColor} />
            <EText style={factStyles.value}>
              {shortcut.title}
              {shortcut.label !== undefined && <EText style={styles.label}>{` (${shortcut.label})`}</EText>}
            </EText>
          </Pressable>
        ))}
      </View>
      {onPriceRules && (
        <View style={{ backgroundColor: colors.primaryBackgroundColor }}>
          <SettingRow label={t('_priceType.rules')} onPress={onPriceRules} />
        </View>
      )}
      <View>
        {rows.map(({ key, title, value }) => (
          <FactRow
            key={key}
            title={title}
            value={key === 'openingPayable' ? store.bizParamsStore.moneyText(value) : value}
            isPhone={key === 'phone'}
            hasCopyButton={key === 'rem'}
          />
        ))}
      </View>
    </ScrollView>
  );
});

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    blocks: { gap: 8, paddingVertical: 8 },
    grid: { flexDirection: 'row', flexWrap: 'wrap' },
    shortcut: { width: '50%' },
    leftShortcut: { borderRightWidth: 0.5 },
    label: { fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
  });
