/*
 * Chooses and draws the short label that explains a row's main figure.
 */
import { punctuatePairs } from '@client/base/i18n/punctuate';
import { withoutColon } from '@client/base/util/appUtils';
import { EText } from '@client/vek-component/text/EText';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { isGiven } from './isGiven';
import type { ContentItem } from './TableListCellItem';

/**
 * The footer text wins over the title. Given title 'Total' and footer 'Paid', the label is made
 * from 'Paid'; without a footer it is 'Total' passed through `withoutColon`.
 */
export const figureNoteOf = ({ title, footerText }: ContentItem): string | undefined =>
  isGiven(footerText) ? punctuatePairs(String(footerText)) : withoutColon(title);

/** The main figure's footer text, or else its title. */
export function FigureNote({ figure, style }: { figure: ContentItem; style?: StyleProp<TextStyle> }) {
  const styles = useStyles(getStyles);
  // `footerTextStyle` belongs to the footer text, so it is left off when the title is shown
  // instead. The caller's `style` comes last and overrides both.
  return (
    <EText
      numberOfLines={1}
      style={[styles.note, isGiven(figure.footerText) && figure.footerTextStyle, style]}
    >
      {figureNoteOf(figure)}
    </EText>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    note: { flexShrink: 0, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
