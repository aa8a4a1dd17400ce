import { i18n } from '@client/base/i18n/i18n';
import { type PropsWithChildren, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

interface LongPressCellProps<Key> {
  actions?: readonly { key: Key; title: string; hidden?: boolean }[];
  onPress?(): void;
  onActionPress?(key: Key): void;
  style?: StyleProp<ViewStyle>;
}

/** A cell that a long press covers with its actions. In a recycling list, give it the row's `key`. */
export function LongPressCell<Key extends string>(props: PropsWithChildren<LongPressCellProps<Key>>) {
  const { actions = [], onPress, onActionPress, style, children } = props;
  const styles = useKitStyles(getStyles);
  const [isOpen, setOpen] = useState(false);
  function choose(key: Key) {
    setOpen(false);
    onActionPress?.(key);
  }
  return (
    <View>
      <Pressable delayLongPress={500} style={style} onPress={onPress} onLongPress={() => setOpen(true)}>
        {children}
      </Pressable>
      {isOpen && (
        <View style={styles.layer} onStartShouldSetResponder={() => true}>
          <View style={styles.actions}>
            {actions
              .filter(({ hidden }) => !hidden)
              .map(({ key, title }) => (
                <Pressable key={key} role="button" style={styles.action} onPress={() => choose(key)}>
                  <EText style={styles.title}>{title}</EText>
                </Pressable>
              ))}
          </View>
          <Pressable
            role="button"
            aria-label={i18n.t('close')}
            hitSlop={10}
            style={styles.close}
            onPress={() => setOpen(false)}
          >
            <IconFont name="guanbi" size={18} color="#fff" />
          </Pressable>
        </View>
      )}
    </View>
  );
}

const getStyles = ({ colors, fonts, radius }: KitTheme) =>
  StyleSheet.create({
    layer: {
      position: 'absolute',
      inset: 0,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: 'rgba(0, 0, 0, 0.8)',
    },
    actions: { maxWidth: '90%', flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
    action: {
      minWidth: 60,
      minHeight: 40,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 10,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    title: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    close: { position: 'absolute', top: 6, right: 6 },
  });
