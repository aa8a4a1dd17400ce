import { i18n } from '@client/base/i18n/i18n';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ActionButton } from '../controls/ActionButton';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';

type EmptyViewType = 'NODATA' | 'SEARCH' | 'FAILED';

const LOOKS = {
  NODATA: { icon: 'bill', text: 'noDataDesc' },
  SEARCH: { icon: 'search', text: 'nothingFound' },
  FAILED: { icon: 'warning', text: 'loadFailedRetry' },
} as const;

interface EmptyViewProps {
  /** "SEARCH": the search has no results. "FAILED": loading failed. */
  emptyViewType?: EmptyViewType;
  /** Replaces the default text. */
  desc?: string;
  /** The button's title. The button is shown only with `onActionHandler`. */
  actionTitle?: string;
  onActionHandler?: () => void;
  style?: StyleProp<ViewStyle>;
}

export function EmptyView(props: EmptyViewProps) {
  const { emptyViewType = 'NODATA', desc, actionTitle, onActionHandler, style } = props;
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();
  const { icon, text } = LOOKS[emptyViewType];
  return (
    <View testID="empty-view" style={[styles.empty, style]}>
      <IconFont name={icon} size={40} color={colors.tertiaryInfoColor} />
      <EText style={styles.text}>{desc ?? i18n.t(text)}</EText>
      {actionTitle && onActionHandler && (
        <ActionButton type="outlined" title={actionTitle} onPress={onActionHandler} />
      )}
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: KitTheme) =>
  StyleSheet.create({
    empty: { alignItems: 'center', padding: 2 * space.hSpacingMd, gap: 12 },
    text: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor, textAlign: 'center' },
  });
