import { alertHelper } from '@client/base/dialogs/alertHelper';
import { numberUtil } from '@client/base/math/numberUtil';
import { widestWord } from '@client/base/theme/fitText';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { figureSize } from './figureSize';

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

const GAP = 6;

/** Key figures under their labels, up to `columns` in a line. */
export function FigureBand({ figures, columns = 4, fitsContent }: FigureBandProps) {
  const styles = useStyles(getStyles);
  const { fonts, space, fontScaleFactor, fontFunScaling } = useTheme();
  const window = useWindowDimensions();
  const [bandWidth, setBandWidth] = useState(window.width);
  const line = bandWidth - 2 * space.hSpacingSm;
  const widestLabel = Math.max(
    ...figures.map(({ label }) => widestWord(label, fontFunScaling(fonts.adaptiveAssist))),
  );
  // Labels wrap between words only.
  const most = line / columns < widestLabel && columns > 2 && !fitsContent ? columns - 1 : columns;
  const perLine = Math.min(most, figures.length);
  const width = `${100 / perLine}%` as const;
  const room = fitsContent ? Number.POSITIVE_INFINITY : line / perLine - GAP;
  const sizes = [fonts.sizeSum, fonts.sizeBase, fonts.sizeSm];
  const values = figures.map(({ value }) => numberUtil.toThousands(value));
  const fontSize = figureSize(values, room, sizes, fontScaleFactor);
  return (
    <View style={styles.band} onLayout={({ nativeEvent }) => setBandWidth(nativeEvent.layout.width)}>
      {figures.map(({ label, explanation }, index) => (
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
          <EText disableScale style={[styles.value, { fontSize }]}>
            {values[index]}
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
    figure: { paddingRight: GAP, gap: 2, justifyContent: 'space-between' },
    help: { flexDirection: 'row', alignItems: 'center', gap: 2 },
    growing: { flexGrow: 1 },
    label: { fontSize: fonts.adaptiveAssist, color: colors.secondaryInfoColor },
    value: {
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
  });
