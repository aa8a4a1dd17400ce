import { useTranslation } from '@client/base/i18n/localization';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import { useNavigation } from '@/core/navigation/useNavigation';

/** The button that ends a sub-page of the goods form. The page stays open if `onConfirm` returns false. */
export function ConfirmBar({ onConfirm }: { onConfirm(): unknown }) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  function confirm() {
    if (onConfirm() !== false && navigation.canGoBack()) navigation.goBack();
  }
  return (
    <FootBar underForm>
      <ButtonRow buttons={[{ text: t('confirm'), kind: 'main', onPress: confirm }]} />
    </FootBar>
  );
}
