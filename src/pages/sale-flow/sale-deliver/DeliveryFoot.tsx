import { useTranslation } from '@client/base/i18n/localization';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import type { LineChoice } from '@client/vek-component/line-choice/LineChoice';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface DeliveryFootProps {
  choice: Pick<LineChoice<unknown>, 'checkedAll' | 'checkAll'>;
  /** All that is owed. */
  owed?: number;
  /** What is sent now. */
  sent: number;
  /** The buttons. */
  children: ReactNode;
}

/** Selects all lines, and sums up what a delivery takes. */
export const DeliveryFoot = observer(function DeliveryFoot({
  choice,
  owed,
  sent,
  children,
}: DeliveryFootProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const sums = [
    ...(owed === undefined ? [] : [t('labelValue', { label: t('_statistics.committed'), value: owed })]),
    t('labelValue', { label: t('hasSelect'), value: sent }),
  ];
  return (
    <View style={styles.foot}>
      <Pressable
        role="checkbox"
        aria-checked={choice.checkedAll}
        testID="check-all"
        style={styles.all}
        onPress={() => choice.checkAll()}
      >
        <CheckBox size={18} checked={choice.checkedAll} />
        <EText style={styles.text}>{t('selectAll')}</EText>
      </Pressable>
      <View style={styles.sums}>
        {sums.map((text) => (
          <EText key={text} numberOfLines={1} style={styles.text}>
            {text}
          </EText>
        ))}
      </View>
      {children}
    </View>
  );
});

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    foot: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    all: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
    sums: { flex: 1, alignItems: 'flex-end' },
    text: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
