/*
 * Draws a row of buttons from `options` and marks the one whose key equals `activeKey`. It holds
 * no choice of its own: a press only reports the key through `onChange`, and the mark moves once
 * the parent passes a new `activeKey`.
 */
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface ModeOption {
  key: string;
  title: string;
}

interface SwichModeProps {
  options?: readonly ModeOption[];
  /**
   * When this is missing or matches no option, no segment is marked.
   */
  activeKey?: string;
  onChange(key: string): void;
}

/** Equal segments, of which one is chosen. More than three wrap. */
export function SwichMode({ options, activeKey, onChange }: SwichModeProps) {
  const styles = useStyles(getStyles);
  // Missing and empty options both draw nothing, so no empty row takes up space.
  if (!options?.length) return null;
  return (
    <View style={styles.segments}>
      {options.map(({ key, title }) => (
        <Pressable
          key={key}
          role="button"
          aria-pressed={key === activeKey}
          hitSlop={4}
          style={[styles.segment, key === activeKey && styles.chosen]}
          onPress={() => onChange(key)}
        >
          <EText style={[styles.text, key === activeKey && styles.chosenText]}>{title}</EText>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * Three bases of 30% leave 10% for the two gaps of 8, while a fourth would need 120% and wraps;
 * `flexGrow` then fills each row.
 */
const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    segments: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
    segment: {
      flexGrow: 1,
      flexBasis: '30%',
      minHeight: 36,
      paddingHorizontal: 4,
      justifyContent: 'center',
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    chosen: { backgroundColor: colors.lightOrangeBackgColor },
    text: { textAlign: 'center', fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    chosenText: { fontWeight: '600', color: colors.navKeyInfoColor },
  });
