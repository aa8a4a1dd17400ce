/*
 * Draws an eye that is open while its provider is selected and closed otherwise, with an optional
 * badge in the same colour. With a number, the badge text says what the switch is for; without one
 * only the icon is left, so the switch gets a spoken label instead.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';

const SELECTED = '#FF661A';
const OTHER = '#B3B3B3';

interface ProviderMarkProps {
  selected: boolean;
  /** How many styles the provider has still to deliver. */
  num?: string;
  /**
   * The mark keeps no state of its own: the caller has to change `selected`, or a press shows no
   * effect.
   */
  onClick(): void;
}

/** Shows only the goods of one provider while it is selected. */
export function ProviderMark({ selected, num, onClick }: ProviderMarkProps) {
  const { t } = useTranslation();
  const color = selected ? SELECTED : OTHER;
  return (
    <Pressable
      role="switch"
      aria-label={num === undefined ? t('supplier') : undefined}
      aria-checked={selected}
      hitSlop={12}
      style={styles.mark}
      onPress={onClick}
    >
      <IconFont name={selected ? 'eye' : 'eyeClosed'} size={16} color={color} />
      {num !== undefined && (
        <EText style={[styles.badge, { backgroundColor: color }]}>
          {t('stylesToReceivePrefix') + num + t('stylesSuffix', { count: num })}
        </EText>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  mark: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  badge: {
    paddingHorizontal: 6,
    borderRadius: 8,
    overflow: 'hidden',
    fontSize: 11,
    color: '#FFFFFF',
  },
});
