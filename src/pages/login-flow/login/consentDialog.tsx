/*
 * Shows the consent question as a dialog whose legal links lead to other pages. Opening a link
 * closes the dialog and hands the page a handler that calls askConsent again with the same
 * question, so onAgree survives the detour.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { InputDialogContext } from '@client/base/dialogs/InputCard';
import { i18n } from '@client/base/i18n/i18n';
import { useContext } from 'react';
import { LegalText } from './LegalText';
import type { LoginNavigation } from './LoginFlow';

interface ConsentQuestion {
  navigation: LoginNavigation;
  onAgree(): void;
}

function Terms({ question }: { question: ConsentQuestion }) {
  const { leave } = useContext(InputDialogContext);
  return (
    <LegalText
      centred
      onOpen={(route) => {
        // Closes the dialog before navigating, so that it does not stay open over the document.
        leave();
        question.navigation.navigate(route, { completeHandler: () => askConsent(question) });
      }}
    />
  );
}

/** Asks for the consent that a login needs. If the user opens a document first, asks again on return. */
export function askConsent(question: ConsentQuestion): void {
  // Taken from i18n directly, because a plain function called outside rendering cannot use a hook.
  const { t } = i18n;
  alertHelper.alertInput({
    title: t('login_necessary_info') + t('following_terms'),
    diyElement: <Terms question={question} />,
    confirmBtnTitle: t('agreeContinue'),
    cancelBtnTitle: t('decline'),
    confirmHandler: question.onAgree,
  });
}
