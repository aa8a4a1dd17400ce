/*
 * Turns the state of a paged list into its footer: a spinner, a row to press for another try, or
 * the closing text. States other than these three render nothing.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { EText } from '../text/EText';
import { RefreshState } from './RefreshState';

export interface ListFooterTexts {
  /** An empty string shows no end-of-list text. */
  footerNoMoreDataText?: string;
}

interface ListFooterProps extends ListFooterTexts {
  state: RefreshState;
  /**
   * Called on a press of the failure row, the only footer that reacts to presses.
   */
  onRetry(): void;
}

/** The list's footer: loading, failed, or end of list. */
export function ListFooter({ state, footerNoMoreDataText, onRetry }: ListFooterProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();

  if (state === RefreshState.FooterRefreshing) {
    return (
      <View style={styles.footer}>
        <ActivityIndicator size="small" color={colors.primaryThemeColor} />
        <EText style={styles.text}>{t('loading')}</EText>
      </View>
    );
  }
  // The whole row is the button, so the press area is as wide as the footer and at least 44 high.
  if (state === RefreshState.Failure) {
    return (
      <Pressable role="button" style={styles.footer} onPress={onRetry}>
        <EText style={styles.retry}>{t('clickReload')}</EText>
      </Pressable>
    );
  }
  // `??` and not `||`: only a missing text falls back to the translated default, so that a caller
  // can still switch the text off.
  const endText = footerNoMoreDataText ?? t('hasLoadAllData');
  if (state !== RefreshState.NoMoreData || !endText) return null;
  return (
    <View style={styles.footer}>
      <EText style={styles.text}>{endText}</EText>
    </View>
  );
}

/**
 * The visible footers share one minimum height, so the list's end does not jump when loading turns
 * into a failure or the closing text.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    footer: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
    text: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    retry: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
  });
