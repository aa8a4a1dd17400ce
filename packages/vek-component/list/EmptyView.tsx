import { i18n } from '@client/base/i18n/i18n';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ActionButton } from '../controls/ActionButton';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';

interface EmptyViewProps {
  /** "SEARCH": nothing matches what was searched for. */
  emptyViewType?: 'NODATA' | 'SEARCH';
  /** What is missing, in place of the general text. */
  desc?: string;
  /** What to do about it; the button is only there with `onActionHandler`. */
  actionTitle?: string;
  onActionHandler?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** What a list without rows shows. */
export function EmptyView(props: EmptyViewProps) {
  const { emptyViewType = 'NODATA', desc, actionTitle, onActionHandler, style } = props;
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();
  const isSearch = emptyViewType === 'SEARCH';
  return (
    <View style={[styles.empty, style]}>
      <IconFont name={isSearch ? 'search' : 'bill'} size={40} color={colors.tertiaryInfoColor} />
      <EText style={styles.text}>{desc ?? (isSearch ? i18n.t('SFP7Rg') : i18n.t('noDataDesc'))}</EText>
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
