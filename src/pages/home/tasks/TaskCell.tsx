/*
 * Draws one task as a row with its icon, title, count, hint and a button that leads to the
 * matching page. Pressing the button opens the task's single link at once, or offers several in an
 * action sheet. The row keeps no state of its own; count and links come with the item.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { FunctionIcon } from '../functions/FunctionIcon';
import type { TaskItem } from './TaskScreenStore';

export function TaskCell({ item: { key, title, subtitle, icon, count, links } }: { item: TaskItem }) {
  const styles = useStyles(getStyles);
  const { t } = useTranslation();

  // Serves the single link as well as the action sheet's choice. An index without a link does
  // nothing.
  function open(index: number) {
    const link = links[index];
    if (link) master_navigate(link.screen, link.payLoad);
  }

  function onPress() {
    // One link needs no choice. Two birthdays, for instance, give two links, and the sheet lists
    // their labels.
    if (links.length === 1) return open(0);
    // The options must keep the order and length of links, because the chosen index is used to
    // look up the link. A missing label therefore becomes '' instead of being filtered out.
    const options = links.map(({ label = '' }) => label);
    actionSheet.showActionSheetWithOptions({ title: t(title), options, cancelText: t('cancel') }, open);
  }

  // With a count of 0 the button is disabled and reads as completed, so onPress is not reached for
  // a task whose links may be empty, such as birthdays before the first answer.
  return (
    <View style={styles.cell} testID={`task-row-${key}`}>
      <FunctionIcon source={icon} />
      <View style={styles.texts}>
        <View style={styles.head}>
          <EText style={styles.title}>{t(title)}</EText>
          <EText style={styles.count}>{count}</EText>
        </View>
        <EText style={styles.subtitle}>{t(subtitle)}</EText>
      </View>
      <Button
        text={t(count ? '_home.open' : 'completedStatus')}
        disabled={!count}
        textSize={13}
        testID={`task-${key}`}
        style={styles.button}
        textStyle={count > 0 && styles.go}
        onPress={onPress}
      />
    </View>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    cell: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 8 },
    texts: { flex: 1, gap: 2 },
    head: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
    title: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    count: {
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.secondaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    subtitle: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    button: { minWidth: 74, minHeight: 36, paddingHorizontal: 10 },
    go: { color: colors.navKeyInfoColor },
  });
