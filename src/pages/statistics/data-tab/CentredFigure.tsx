import { i18n } from '@client/base/i18n/i18n';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { figureSize } from '@/components/figure-band/figureSize';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface CentredFigureProps {
  title?: string;
  value?: string;
  /** The change against the period before, in percent. */
  desc?: number;
  isLarge?: boolean;
  /** The values that share a font size with this one. */
  neighbours?: readonly string[];
}

/** In Chinese red stands for a rise. Elsewhere it stands for a fall. */
const isRed = (change: number) => change > 0 === i18n.locale.startsWith('zh');

/** A figure below its title. A long one is written smaller. */
export function CentredFigure({ title, value = '', desc = 0, isLarge, neighbours = [] }: CentredFigureProps) {
  const styles = useStyles(getStyles);
  const { colors, fonts, fontScaleFactor } = useTheme();
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY);
  const largest = isLarge ? fonts.sizeDisplayLg : fonts.adaptiveDisplay;
  const sizes = [largest, fonts.sizeSum, fonts.sizeAssist];
  const fontSize = figureSize([value, ...neighbours], width, sizes, fontScaleFactor);
  return (
    <View style={styles.figure} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <EText style={[styles.title, isLarge && styles.largeTitle]}>{title}</EText>
      <EText disableScale style={[styles.value, { fontSize }]}>
        {value}
      </EText>
      {desc !== 0 && (
        <EText style={[styles.change, { color: isRed(desc) ? colors.dangerColor : colors.greenColor }]}>
          {`${desc > 0 ? '↑' : '↓'} ${Math.abs(desc)}%`}
        </EText>
      )}
    </View>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    figure: { alignItems: 'center', gap: 2, marginHorizontal: 4 },
    title: { fontSize: fonts.sizeSm, textAlign: 'center', color: colors.secondaryInfoColor },
    largeTitle: { fontSize: fonts.sizeHeading },
    value: { fontWeight: '600', color: colors.primaryInfoColor, fontVariant: ['tabular-nums'] },
    change: { fontSize: fonts.sizeSm, fontVariant: ['tabular-nums'] },
  });
