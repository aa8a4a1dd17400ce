/*
 * Draws one print task of either channel from plain texts and a state, so it needs neither the
 * store nor the service.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useStyles, useTheme } from '@client/base/theme/theme';
import { Tag } from '@client/vek-component/controls/Tag';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, View } from 'react-native';
import { TaskState } from '../sdk/constants';
import { getTaskStyles } from './taskStyles';
import { stateText } from './taskTexts';

interface TaskCardProps {
  title: string;
  /** Stands beside the title. */
  subtitle?: string;
  facts?: string;
  time?: string;
  /**
   * Sets the text of the tag and its colour, which is the danger colour for `fail` alone.
   * `printing` also changes the style of the card.
   */
  state?: TaskState;
  /**
   * Its presence, not `state`, gives the card its failed style and adds the line with the reason.
   * A failed task without a retry therefore has just the tag to show it. While `isBusy` is set the
   * button is greyed and disabled.
   */
  retry?: { title: string; reason?: string; isBusy?: boolean; onPress(): void };
}

/**
 * `time` defaults to an empty string because its line is drawn even for a task without a time.
 */
export function TaskCard({ title, subtitle, facts, time = '', state, retry }: TaskCardProps) {
  const styles = useStyles(getTaskStyles);
  const { colors } = useTheme();
  const { t } = useTranslation();
  const retryColor = retry?.isBusy ? colors.secondaryInfoColor : colors.dangerColor;
  return (
    <View
      style={[styles.card, retry && styles.failedCard, state === TaskState.printing && styles.printingCard]}
    >
      <View style={styles.line}>
        <EText numberOfLines={1} style={styles.title}>
          {title}
        </EText>
        {subtitle ? <EText style={styles.fact}>{subtitle}</EText> : null}
        <Tag
          title={stateText(state)}
          color={state === TaskState.fail ? colors.dangerColor : colors.blueColor}
          style={styles.end}
        />
      </View>
      {facts ? <EText style={styles.fact}>{facts}</EText> : null}
      <EText style={styles.fact}>{t('_print.list.time', { time })}</EText>
      {retry && (
        <View style={styles.line}>
          <EText numberOfLines={2} style={styles.fact}>
            {retry.reason}
          </EText>
          <Pressable
            role="button"
            hitSlop={8}
            disabled={retry.isBusy}
            style={styles.retry}
            onPress={retry.onPress}
          >
            <IconFont name="refresh" size={18} color={retryColor} />
            <EText style={[styles.danger, { color: retryColor }]}>{retry.title}</EText>
          </Pressable>
        </View>
      )}
    </View>
  );
}
