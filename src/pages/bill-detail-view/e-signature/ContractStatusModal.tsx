/*
 * Shows the outcome of creating a contract in a code dialog, in one of two forms chosen by
 * `contractNo`. With a number, the text asks the customer to sign and a button shares the code to
 * a chat. Without one, `miniProgramCodeContent` is the text and there is no button.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { DOC_URL_SEP } from '@client/contract/documents';
import type { Contract } from '@client/contract/eSignature';
import { ShareTarget } from '@client/platform/chat-app/types';
import { KWImage } from '@client/ui/image/KWImage';
import { StyleSheet } from 'react-native';
import { CODE_SIZE, CodeDialog } from '@/components/code-dialog/CodeDialog';
import { shareNetImg } from '@/core/share/sharing';

/** The created contract with the code that the customer scans to sign it. */
export function ContractStatusModal({ data = {}, onClose }: { data?: Contract; onClose(): void }) {
  const { t } = useTranslation();
  const { contractNo, miniProgramCodeUrl: urls = [], miniProgramCodeContent } = data;
  // The picture gets all the addresses joined into one source, while the chat message carries just
  // the first. Without an address the image is left out and the share button is disabled.
  const [shareImgUrl = ''] = urls;
  const share = () => shareNetImg({ type: ShareTarget.chat, shareImgUrl, shareDesc: '' });
  return (
    <CodeDialog
      title={t(contractNo ? 'contractCreated' : 'contractSignature')}
      picture={
        shareImgUrl && <KWImage source={urls.join(DOC_URL_SEP)} contentFit="contain" style={styles.code} />
      }
      text={contractNo ? t('askCustomerToSign') : miniProgramCodeContent}
      buttons={
        contractNo
          ? [{ text: t('shareWithCustomer'), kind: 'main', disabled: !shareImgUrl, onPress: share }]
          : undefined
      }
      onClose={onClose}
    />
  );
}

const styles = StyleSheet.create({ code: { width: CODE_SIZE, height: CODE_SIZE } });
