/*
 * Shows how many providers are chosen and opens the picker for them. The component keeps no state:
 * the choice comes in as `value` and leaves through `onChange`. Each press first loads the
 * providers and then hands them, with the current choice, to the picker.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import type { ReplenishProvider } from '@client/contract/replenish';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { showProviderSelector } from './showProviderSelector';

interface ProviderFilterProps {
  value: readonly ReplenishProvider[];
  loadProviders(): Promise<readonly ReplenishProvider[]>;
  /**
   * Receives the chosen providers themselves, not just their ids; the owner has to store them and
   * pass them back as `value`.
   */
  onChange(chosen: readonly ReplenishProvider[]): void;
}

/** The number of chosen providers. A press opens their picker. */
export function ProviderFilter({ value, loadProviders, onChange }: ProviderFilterProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);

  // Loading at each press, not once, keeps the offered providers in step with the filters of the
  // list.
  async function open() {
    const { ok, value: providers } = await runWithLoading(loadProviders);
    // If loading fails, no picker opens and the current choice remains.
    if (ok) showProviderSelector({ providers, value, onChange });
  }

  return (
    <Pressable role="button" hitSlop={8} style={styles.trigger} onPress={open}>
      <EText style={[styles.text, value.length > 0 && styles.chosen]}>
        {t('supplier')}
        {value.length > 0 && ` (${value.length})`}
      </EText>
      <IconFont name="unfold" size={14} color={colors.secondaryInfoColor} />
    </Pressable>
  );
}

/**
 * `chosen` comes second in the style array, so its colour replaces that of `text`.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    trigger: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 4 },
    text: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    chosen: { color: colors.navKeyInfoColor, fontWeight: '600' },
  });
