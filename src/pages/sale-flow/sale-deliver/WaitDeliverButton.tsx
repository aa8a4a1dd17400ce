import { useTranslation } from '@client/base/i18n/localization';
import { FloatingButton } from '@/components/floating-button/FloatingButton';

/** Opens the wait-deliver list, and shows how much is on it. */
export function WaitDeliverButton({ count, onPress }: { count: number; onPress(): void }) {
  const { t } = useTranslation();
  return (
    <FloatingButton
      label={t('_deliver.waiting')}
      icon="peihuoliebiao"
      level={0}
      badge={count}
      testID="wait-deliver"
      onPress={onPress}
    />
  );
}
