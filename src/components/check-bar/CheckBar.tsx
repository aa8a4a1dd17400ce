/*
 * Draws a wrapping bar with a select-all box, the number of checked rows and the action buttons.
 * It holds no selection of its own: the host passes the count and the flag, and has to update both
 * after `onCheckAll`.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface CheckBarProps {
  /**
   * At 0 the buttons are faded but keep their `onPress`, so each `run` has to cope with an empty
   * selection.
   */
  count: number;
  /**
   * Passed on its own because `count` does not tell how many rows there are.
   */
  isAllChecked: boolean;
  onCheckAll(): void;
  checkAllTestID?: string;
  /** What can be done with the checked rows. The first is the main button, at the right edge. */
  actions: readonly { title: string; testID?: string; run(): unknown }[];
}

/** The bar under a list whose rows are being checked. It clears the bottom safe-area inset itself. */
export function CheckBar({ count, isAllChecked, onCheckAll, checkAllTestID, actions }: CheckBarProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { bottom } = useInsets();
  // The actions are mapped in the given order, so that index 0 becomes the main button, and only
  // then reversed, which puts it last. `[print, remove]` is drawn as remove, print. The title is
  // the key, so titles must differ within one bar.
  return (
    <View style={[styles.bar, { paddingBottom: PADDING + bottom }]}>
      <Pressable
        role="checkbox"
        aria-checked={isAllChecked}
        testID={checkAllTestID}
        style={styles.all}
        onPress={onCheckAll}
      >
        <CheckBox checked={isAllChecked} />
        <EText numberOfLines={2} style={[styles.text, styles.label]}>
          {t('selectAll')}
        </EText>
      </Pressable>
      <EText numberOfLines={1} style={[styles.text, styles.count]}>{`${t('hasSelect')} ${count}`}</EText>
      <View style={styles.actions}>
        {actions
          .map(({ title, testID, run }, index) => (
            <Button
              key={title}
              kind={index ? 'second' : 'main'}
              text={title}
              testID={testID}
              style={count === 0 && styles.faded}
              onPress={run}
            />
          ))
          .reverse()}
      </View>
    </View>
  );
}

/**
 * Goes above the content, and below it together with the inset: an inset of 34 gives 37 at the
 * bottom.
 */
const PADDING = 3;

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    bar: {
      minHeight: 50,
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      columnGap: 12,
      paddingHorizontal: space.hSpacingSm,
      paddingTop: PADDING,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    all: { flexShrink: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    text: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    label: { flexShrink: 1 },
    count: { flexGrow: 1, flexShrink: 0 },
    // On a phone, several buttons take a line of their own.
    actions: {
      flexShrink: 1,
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'flex-end',
      gap: 12,
      marginLeft: 'auto',
    },
    faded: { opacity: 0.5 },
  });
