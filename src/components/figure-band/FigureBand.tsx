import { alertHelper } from '@client/base/dialogs/alertHelper';
import { numberUtil } from '@client/base/math/numberUtil';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface Figure {
  label: string;
  value: string | number;
  /** Shown in an alert by a help icon after the label. */
  explanation?: string;
}

interface FigureBandProps {
  figures: readonly Figure[];
  columns?: number;
  /** A long figure takes width from the others instead of a smaller font. */
  fitsContent?: boolean;
}

/** Key figures under their labels, up to `columns` in a line. */
export function FigureBand({ figures, columns = 4, fitsContent }: FigureBandProps) {
  const styles = useStyles(getStyles);
  const width = `${100 / Math.min(columns, figures.length)}%` as const;
  const sizeFor = ({ length }: string) => (length > 12 ? styles.veryLong : length > 9 && styles.long);
  return (
    <View style={styles.band}>
      {figures.map(({ label, value, explanation }) => (
        <View key={label} style={[styles.figure, fitsContent ? styles.growing : { width }]}>
          {explanation ? (
            <Pressable
              role="button"
              hitSlop={8}
              style={styles.help}
              onPress={() => alertHelper.alert(explanation)}
            >
              <EText style={styles.label}>{label}</EText>
              <IconFont name="shuoming" size={16} color={styles.label.color} />
            </Pressable>
          ) : (
            <EText style={styles.label}>{label}</EText>
          )}
          <EText style={[styles.value, !fitsContent && sizeFor(numberUtil.toThousands(value))]}>
            {numberUtil.toThousands(value)}
          </EText>
        </View>
      ))}
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    band: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      rowGap: 10,
      padding: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    figure: { paddingRight: 6, gap: 2, justifyContent: 'space-between' },
    help: { flexDirection: 'row', alignItems: 'center', gap: 2 },
    growing: { flexGrow: 1 },
    label: { fontSize: fonts.adaptiveAssist, color: colors.secondaryInfoColor },
    value: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    long: { fontSize: fonts.sizeBase },
    veryLong: { fontSize: fonts.sizeSm },
  });
