/*
 * Shows a bill's ticket in a modal and lets the user save or share it as a picture.
 * `showPrintPreview` loads the HTML and passes it to `previewPrint.show`, which first closes what
 * is open and then puts up the content. The picture is made from the same HTML, but with its own
 * measuring width instead of the modal's size.
 */
import { container, useGlobalData } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { HtmlView } from '@client/platform/web-view';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { BillType } from '@/billing/BillType';
import { ButtonRow } from '@/components/button/ButtonRow';
import { PrintSvc } from '@/core/print/PrintSvc';
import { UserStore } from '@/core/session/UserStore';
import { PagePicture } from '@/core/share/pagePicture';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/**
 * Besides choosing the ticket to load, it names the picture and tells `shareFlagUpdate` which bill
 * was shared.
 */
interface PreviewedBill {
  pk: string;
  type: BillType;
}

interface PreviewPrintContentProps {
  html: string;
  params: PreviewedBill;
  onClose(): void;
}

/** Wider than any paper, so that the template reveals its own width. */
const MEASURING_WIDTH = 1000;

export const previewPrint = {
  /** Closes the open modal or side panel, then shows the ticket. */
  async show(html: string, params: PreviewedBill): Promise<void> {
    // Awaited, so that the hide is over before the ticket goes up and cannot concern the ticket
    // itself.
    await modalPortal.hide();
    // The handler reads `modal` when it is called, which must be after the next statement has set
    // it.
    const content = <PreviewPrintContent html={html} params={params} onClose={() => modal.hide()} />;
    const modal = modalPortal.show(content, { unique: true, maskClosable: true });
  },
};

/** Loads a bill's ticket and shows it. Reports its own failure. */
export async function showPrintPreview(bill: PreviewedBill): Promise<void> {
  const printSvc = container.resolve(PrintSvc);
  const { ok, value: html } = await runWithLoading(() => printSvc.loadPrintPreviewData(bill.type, bill.pk));
  // After a failed load `show` is not reached, so it does not close the modal that is open.
  if (ok) await previewPrint.show(html, bill);
}

function PreviewPrintContent({ html, params, onClose }: PreviewPrintContentProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { width, height } = useWindowDimensions();
  const userStore = useGlobalData(UserStore);
  // Saving and sharing wait until the page has loaded.
  const [disabled, setDisabled] = useState(true);
  // The initializer runs once per mount, so renders share one picture. Different HTML or another
  // bill needs a new mount.
  const [picture] = useState(
    () =>
      new PagePicture(
        { source: { html }, width: MEASURING_WIDTH, widthOf: '.template-outer' },
        `receipt-${params.pk}`,
      ),
  );
  // On a phone 400 wide and 800 high this gives 360 by 640. At a width of 320 the minimum of 350
  // wins over 288, and `maxWidth` in the styles then limits the window to the screen.
  const size = deviceInfoUtil.isPadSize()
    ? { width: 400, height: 700 }
    : { width: Math.max(350, width * 0.9), height: height * 0.8 };

  // The flag is updated in the callback given to `share`, not at the press, and its result is not
  // awaited.
  const share = () => picture.share(() => void userStore.shareFlagUpdate(params));

  return (
    <ModalWrap title={t('printPreview')} onClose={onClose} style={[styles.window, size]}>
      <HtmlView html={html} title={t('printPreview')} onLoad={() => setDisabled(false)} />
      <View style={styles.foot}>
        <ButtonRow
          buttons={[
            { text: t('saveImage'), disabled, onPress: () => picture.save() },
            { text: t('share'), kind: 'main', disabled, onPress: share },
          ]}
        />
        <EText disableScale style={styles.hint}>
          {t('_preview.hint')}
        </EText>
      </View>
    </ModalWrap>
  );
}

const getStyles = ({ colors, radius, space }: Theme) =>
  StyleSheet.create({
    window: { maxWidth: '100%', maxHeight: '100%', borderRadius: radius.radiusModal },
    foot: {
      padding: space.hSpacingSm,
      gap: 8,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.borderColor,
    },
    hint: { fontSize: 12, textAlign: 'center', color: colors.secondaryInfoColor },
  });
