/*
 * Takes the tags of a finished pass, asks the server what they are bound to, and unbinds those
 * that are bound. The flow opens the sheet and gets control back through two callbacks: one for
 * another pass, one after a successful unbind. Both ways out also hide the sheet.
 */
import { container } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { EText } from '@client/vek-component/text/EText';
import { View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { getRfidStyles } from '@/components/rfid/rfidStyles';
import { openOnce } from '@/components/rfid/showSheet';
import { RFIDApi } from '@/core/rfid/RFIDApi';
import { useStyles } from '@/theme/withPropsStyles';
import { BoundTagsList } from '../BoundTagsList';
import { useTagRows } from '../useTagRows';

interface UnbindProps {
  /**
   * The flow clears its store before it opens the sheet, so the tags have to come in here and
   * can't be read from the store later.
   */
  epcData: readonly string[];
  onReScan(): void;
  onUnbindSuccess(): void;
}

const checkTags = (jsonParam: readonly string[]) => container.resolve(RFIDApi).checkRFIDBind({ jsonParam });

export const hideRFIDUnbindModal = () => slideModal.hide();

/** Shows what the read tags are bound to, and unbinds them. */
export function UnbindModalView({ epcData, onReScan, onUnbindSuccess }: UnbindProps) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  const { rows, placeholder } = useTagRows(epcData, checkTags);
  // Empty until the check has answered, which keeps the unbind button disabled. Only these tags
  // are sent, not all that were read.
  const bound = rows?.flatMap(({ bindRfidList }) => bindRfidList) ?? [];
  // Ten tags read, with rows that list 4 and 3 of them, leave 3 unbound. Without an answer the
  // count is 0, so the hint doesn't call tags unbound before that is known.
  const unboundCount = rows ? epcData.length - bound.length : 0;

  async function unbind() {
    const { ok } = await runWithLoading(
      () => container.resolve(RFIDApi).unbindRFIDList({ jsonParam: bound }),
      {
        success: t('unlinked'),
      },
    );
    // After a failure the sheet stays open with its list, so the user can try again. After a
    // success the flow leaves the unbind mode first, and then the sheet goes.
    if (!ok) return;
    onUnbindSuccess();
    await hideRFIDUnbindModal();
  }

  return (
    <TallSheet title={t('unbind')} onClose={hideRFIDUnbindModal}>
      {rows ? <BoundTagsList dataList={rows} /> : placeholder}
      <View style={styles.padded}>
        {unboundCount > 0 && <EText style={styles.fact}>{t('scanrfidTip', { name: unboundCount })}</EText>}
        <ButtonRow
          buttons={[
            { text: t('retryScan'), onPress: () => hideRFIDUnbindModal().then(onReScan) },
            {
              kind: 'main',
              text: `${t('unbind')} (${bound.length})`,
              disabled: !bound.length,
              onPress: unbind,
            },
          ]}
        />
      </View>
    </TallSheet>
  );
}

export const showRFIDUnbindModal = openOnce((props: UnbindProps) =>
  slideModal.show(<UnbindModalView {...props} />, { slideModalType: 'bottom', isSwipeable: false }),
);
