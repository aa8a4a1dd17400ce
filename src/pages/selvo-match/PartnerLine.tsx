/*
 * Draws one partner line as a row: an optional picture, two lines of text that take the free
 * width, and whatever the caller passes as children at the end. It keeps no state, so the bill's
 * cards and the colour and size sheet can both show the same line with it.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { SelvoDetail } from '@client/contract/selvo';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface PartnerLineProps {
  detail: SelvoDetail;
  /** Shown at the right. */
  children?: ReactNode;
}

/** The partner's goods of one line. */
export function PartnerLine({ detail, children }: PartnerLineProps) {
  const styles = useStyles(getStyles);
  // Without a fileUrl no picture is drawn and the texts move to the left edge. With code A, colour
  // Red and size M the second text reads "A · Red / M".
  const { fileUrl, styleName, styleCode, colorName, sizeName } = detail;
  return (
    <View style={styles.line}>
      {fileUrl ? <ImageView disabled source={{ uri: fileUrl }} style={styles.picture} /> : null}
      <View style={styles.texts}>
        <EText numberOfLines={1} style={styles.name}>
          {styleName}
        </EText>
        <EText numberOfLines={1} style={styles.sku}>
          {joinTexts([styleCode, joinTexts([colorName, sizeName], ' / ')], ' · ')}
        </EText>
      </View>
      {children}
    </View>
  );
}

/**
 * The flex of texts leaves the children their own width, and a long name is cut to one line.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    line: {
      minHeight: 60,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
    },
    picture: { width: 44, height: 44, borderRadius: radius.radiusSm },
    texts: { flex: 1, gap: 4 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    sku: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
