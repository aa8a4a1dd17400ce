/*
 * Lays out a style for a table cell, with the picture on the left and name, code and optional
 * extra content stacked beside it. It keeps no state and loads nothing but the picture.
 */
import type { PartnerStyle } from '@client/contract/partners';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface StyleCellProps {
  /**
   * Only three fields are required, so a row of another type can be passed as long as it has them.
   */
  style: Pick<PartnerStyle, 'styleName' | 'styleCode' | 'fileId'>;
  /** Shown below the code. */
  children?: ReactNode;
}

/** A style in a table: its picture, name and code. */
export function StyleCell({ style, children }: StyleCellProps) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.cell}>
      <ImageView disabled urls={style.fileId} style={styles.picture} />
      <View style={styles.texts}>
        <EText numberOfLines={1} style={styles.name}>
          {style.styleName}
        </EText>
        <EText numberOfLines={2} style={styles.code}>
          {style.styleCode}
        </EText>
        {children}
      </View>
    </View>
  );
}

/**
 * The texts take what the picture and the gap leave: 300 − 38 − 8 = 254 in a cell 300 wide. Longer
 * names are cut after one line and codes after two.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    cell: { alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 6 },
    picture: { width: 38, height: 38, borderRadius: 4 },
    texts: { flex: 1, alignItems: 'flex-start' },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    code: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
