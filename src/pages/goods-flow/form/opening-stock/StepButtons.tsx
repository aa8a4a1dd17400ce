import { IconFont } from '@client/vek-component/icon/IconFont';
import { Pressable, StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/useTheme';

interface StepButtonsProps {
  /** What is counted, for screen readers. */
  label: string;
  onStep(step: 'minus' | 'plus'): void;
}

/** Minus and plus behind an input. */
export function StepButtons({ label, onStep }: StepButtonsProps) {
  const { colors } = useTheme();
  return (
    <View style={styles.row}>
      {(['minus', 'plus'] as const).map((step) => (
        <Pressable
          key={step}
          role="button"
          aria-label={`${label} ${step === 'plus' ? '+1' : '-1'}`}
          style={styles.button}
          onPress={() => onStep(step)}
        >
          <IconFont name={step === 'plus' ? 'add' : 'minus'} size={22} color={colors.primaryInfoColor} />
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
