/*
 * Opens the bottom sheets and the receipt dialog for a customer, and shares a delivery card with a
 * mini program. The sheets go through one helper, which hands their content a function to hide
 * them, so that content can close its own sheet before it moves on. The receipt dialog instead
 * clears and reloads the ticket state of the customer's store before it appears, and its send
 * action leads to the sharing function. Sharing takes the shop's data from the user store and
 * needs a local copy of the image first.
 */
import { getCloudBillMiniProgramId, getDocCdnUrl, isProduct } from '@client/base/config/networkConfig';
import { container } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import {
  type BindRecordParams,
  EticketBindRecord,
} from '@client/vek-component/eticket-bind-record/EticketBindRecord';
import type { PropsWithChildren, ReactNode } from 'react';
import type { TicketSubject } from '@/components/customer-ticket/CustomerTicket';
import { CustomerTicketDialog } from '@/components/customer-ticket/CustomerTicketDialog';
import { ModalWrap } from '@/components/modal-wrap/ModalWrap';
import type { Navigation } from '@/core/navigation/Navigation';
import { UserStore } from '@/core/session/UserStore';
import { ShareSvc } from '@/core/share/ShareSvc';
import { StatementsStore } from '../statements/StatementsStore';
import { StatementsType } from '../statements/StatementsType';
import { StatementsView } from '../statements/StatementsView';
import { setUpStatement } from '../statements/setUpStatement';
import type { CustomerInfoStore } from './CustomerInfoStore';
import { MoreInformation } from './MoreInformation';

const { t } = i18n;

interface SheetProps {
  title: string;
  /** Of the window's height. */
  share: number;
  /**
   * Counts as true if left out.
   */
  maskClosable?: boolean;
}

/**
 * The height is worked out at render time: a share of 0.65 in a window 800 high gives 520.
 */
function Sheet({ title, share, onClose, children }: PropsWithChildren<SheetProps & { onClose(): void }>) {
  const { height } = useWindowDimensions();
  return (
    <ModalWrap title={title} style={{ height: height * share }} onClose={onClose}>
      {children}
    </ModalWrap>
  );
}

function showSheet(
  { maskClosable = true, ...props }: SheetProps,
  render: (hide: () => void) => ReactNode,
): void {
  // `hide` names `sheet` before it is assigned, which works because it runs only later, on a close
  // or from the content. `render` runs before `sheet` has a value, so it may pass `hide` on but
  // must not call it.
  const hide = () => void sheet.hide();
  const sheet = slideModal.show(
    <Sheet {...props} onClose={hide}>
      {render(hide)}
    </Sheet>,
    { slideModalType: 'bottom', maskClosable },
  );
}

export function showMoreInfo(store: CustomerInfoStore, navigation: Navigation): void {
  showSheet({ title: t('someOneInfo', { name: t('customer') }), share: 0.65 }, (hide) => (
    <MoreInformation
      store={store}
      childTitle={t('subCustomers')}
      onChildPress={(id) => {
        // Hidden first, so that the sheet does not stay over the pushed page.
        hide();
        navigation.push('CustomerInfoNew2', { id });
      }}
    />
  ));
}

export function showStatementSheet(customer: { id: string; name: string }, navigation: Navigation): void {
  // Resolved and set up once, outside `open`. A reopened sheet therefore works on the same store,
  // with whatever was chosen there before.
  const store = container.resolve(StatementsStore);
  setUpStatement(store, StatementsType.StatementsTypeExport, customer);
  // Passes itself on as `reopen`, so the view can hide its sheet and later bring it back.
  const open = () =>
    showSheet({ title: t('exportAccount'), share: 0.75 }, (hide) => (
      <StatementsView store={store} hide={hide} reopen={open} navigation={navigation} />
    ));
  open();
}

export function showETicketBindRecordModal({ apiParams }: { apiParams: BindRecordParams }): void {
  showSheet({ title: t('eReceiptLinkHistory'), share: 0.5, maskClosable: false }, () => (
    <EticketBindRecord apiParams={apiParams} />
  ));
}

/** Shows the customer's binding for electronic receipts. After a failed first read the dialog keeps polling. */
export async function handleTicketClick(
  { ticket }: CustomerInfoStore,
  subject: TicketSubject,
  onUnbound: () => void,
): Promise<void> {
  // Clears the binding of an earlier customer, which would otherwise show in this dialog if the
  // read below fails.
  ticket.clearTicketInfo();
  // The rejection is caught inside the loading wrapper and only logged, so the dialog opens even
  // without a binding.
  await runWithLoading(() =>
    ticket.loadTicketInfo(subject).catch((error) => kwlog(`ticket binding: ${error}`)),
  );
  const modal = modalPortal.show(
    <CustomerTicketDialog
      store={ticket}
      subject={subject}
      onSendCard={() => shareDeliverInfo(subject)}
      onUnbound={onUnbound}
      onClose={() => modal.hide()}
    />,
  );
}

/** Shares nothing if the card's image cannot be downloaded. */
export async function shareDeliverInfo({ dwid, shopid }: TicketSubject): Promise<void> {
  const { user, epid, miniprogamShareConfig } = container.resolve(UserStore);
  const shopName = user?.invname ?? '';
  const image = `${getDocCdnUrl()}/webCdn/wbz/share_deliver.png`;
  const shareSvc = container.resolve(ShareSvc);
  const file = await shareSvc.toLocalImagePath(image, 'deliver.jpg');
  if (!file) return;
  // The mini program reads the values without decoding them.
  const query = `sn=${user?.sn}&epid=${epid}&shopid=${shopid}&dwId=${dwid}&addr=${user?.shopDetailsMessage?.addr ?? ''}&erpName=${shopName}`;
  // The image goes along twice, as the remote address for the thumbnail and as the path of the
  // downloaded file.
  await shareSvc.shareMiniProgram({
    title: `${t('seePrefix')}${shopName}${t('deliveryDetailsSuffix')}`,
    desc: '',
    thumImageUrl: image,
    hdImageDataFilePath: file,
    webpageUrl: miniprogamShareConfig.webPageUrl,
    userName: getCloudBillMiniProgramId(),
    miniProgramType: isProduct() ? '0' : '2',
    platformType: '1',
    path: `subpackages/provider/pages/index/index?${query}`,
  });
}
