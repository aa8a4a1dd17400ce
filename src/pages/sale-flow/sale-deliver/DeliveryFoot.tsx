/*
 * Draws the bar under the list: a checkbox for all lines, a text with the sums, and up to two
 * buttons for what happens to the chosen lines. It keeps no state. The check mark is read from the
 * line choice while rendering, and a press goes straight back to that choice, whereas the sums and
 * both callbacks arrive as props from the parent. A callback that is absent takes its button away.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import type { LineChoice } from '@client/vek-component/line-choice/LineChoice';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface DeliveryFootProps {
  /**
   * Only these two members are used, so the foot doesn't depend on what a line or a group head
   * looks like.
   */
  choice: Pick<LineChoice<unknown>, 'checkedAll' | 'checkAll'>;
  /** All that is owed. */
  owed?: number;
  /** What is sent now. */
  sent: number;
  /** Absent for users who may not deliver. */
  onDeliver?(): unknown;
  /** Puts the lines on the wait-deliver list. */
  onSetAside?(): unknown;
}

/** Selects all lines, and delivers the chosen ones or sets them aside. */
export const DeliveryFoot = observer(function DeliveryFoot(props: DeliveryFootProps) {
  const { choice, owed, sent, onDeliver, onSetAside } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // The test is against undefined, so an owed sum of 0 is still shown. With 12 owed and 5 sent
  // there are two texts, joined by a dot below; without an owed sum only the 5 remains.
  const sums = [
    ...(owed === undefined ? [] : [t('labelValue', { label: t('_statistics.committed'), value: owed })]),
    t('labelValue', { label: t('hasSelect'), value: sent }),
  ];
  // The button row is left out when both callbacks are absent, so that no empty row takes up a
  // gap. The deliver button isn't disabled at a sum of 0, so its callback must cope with nothing
  // being chosen.
  return (
    <FootBar>
      <View style={styles.foot}>
        <View style={styles.line}>
          <Pressable
            role="checkbox"
            aria-label={t('selectAll')}
            aria-checked={choice.checkedAll}
            hitSlop={8}
            testID="check-all"
            style={styles.all}
            onPress={() => choice.checkAll()}
          >
            <CheckBox size={18} checked={choice.checkedAll} />
            <EText style={styles.text}>{t('selectAll')}</EText>
          </Pressable>
          <EText testID="delivery-sums" style={[styles.text, styles.sums]}>
            {sums.join('  ·  ')}
          </EText>
        </View>
        {(onDeliver || onSetAside) && (
          <View style={styles.line}>
            {onSetAside && (
              <Button text={t('addToDisNum')} testID="set-aside" style={styles.button} onPress={onSetAside} />
            )}
            {onDeliver && (
              <Button
                kind="main"
                text={`${t('deliverGoods')} (${sent})`}
                testID="owe_deliver_btn"
                style={styles.button}
                onPress={onDeliver}
              />
            )}
          </View>
        )}
      </View>
    </FootBar>
  );
});

/**
 * On a pad both lines share one row, each with an equal part of the width. Elsewhere they are
 * stacked, and flex is not set, because in a column it would act on the height instead.
 */
const getStyles = ({ colors, fonts, isPadLayout }: Theme) =>
  StyleSheet.create({
    foot: isPadLayout()
      ? { flexDirection: 'row', alignItems: 'center', gap: 24 }
      : { flexDirection: 'column', gap: 6 },
    line: {
      ...(isPadLayout() && { flex: 1 }),
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 8,
    },
    all: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: 6 },
    text: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    sums: { flexShrink: 1, textAlign: 'right' },
    button: { flex: 1 },
  });
