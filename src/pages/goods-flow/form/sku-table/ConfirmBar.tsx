import { useTranslation } from '@client/base/i18n/localization';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import { useNavigation } from '@/core/navigation/useNavigation';

interface ConfirmBarProps {
  /** Default: "Confirm". */
  text?: string;
  /** The page stays open if this returns or resolves with false. */
  onConfirm(): unknown;
}

/** The button that ends a page with a table of colours and sizes, or a sub-page of the goods form. */
export function ConfirmBar({ text, onConfirm }: ConfirmBarProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  async function confirm() {
    if ((await onConfirm()) !== false && navigation.canGoBack()) navigation.goBack();
  }
  return (
    <FootBar underForm>
      <ButtonRow buttons={[{ text: text ?? t('confirm'), kind: 'main', onPress: confirm }]} />
    </FootBar>
  );
}
