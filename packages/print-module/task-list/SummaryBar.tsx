/*
 * Shows the unfinished and failed counts below a task list, with buttons to clear or retry the
 * failed tasks.
 */
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { useTranslation } from '@client/base/i18n/localization';
import { useStyles } from '@client/base/theme/theme';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { EText } from '@client/vek-component/text/EText';
import { View } from 'react-native';
import { getTaskStyles } from './taskStyles';

interface SummaryBarProps {
  unfinished: number;
  failed: number;
  /** How many tasks `onRetry` prints again. */
  retryCount: number;
  /**
   * The button appears while `retryCount` is above 0, whatever `failed` says.
   */
  onRetry(): Promise<void>;
  /**
   * Without this callback there is no clear button.
   */
  onClear?(): unknown;
}

export function SummaryBar({ unfinished, failed, retryCount, onRetry, onClear }: SummaryBarProps) {
  const styles = useStyles(getTaskStyles);
  const { t } = useTranslation();
  // Clearing waits for the user's answer, and a refusal leaves the tasks untouched. Retrying needs
  // no such question.
  const clear = async () => (await askToConfirm(t('_print.list.clearQuestion'))) && onClear?.();
  return (
    <View style={styles.summary}>
      <EText style={styles.fact}>{t('_print.list.summary', { unfinished, failed })}</EText>
      <View style={[styles.line, styles.end]}>
        {failed > 0 && onClear && (
          <ActionButton type="danger" title={t('_print.list.clearFailed')} onPress={clear} />
        )}
        {retryCount > 0 && (
          <ActionButton title={t('_print.list.retryFailed', { count: retryCount })} onPress={onRetry} />
        )}
      </View>
    </View>
  );
}
