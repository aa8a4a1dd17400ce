/*
 * Collects the reminders that are due after login and shows them one at a time. loadReminders asks
 * for the advert, the upgrade and the verification state in parallel, then builds a list whose
 * order is the display order. Each handler wraps a modal in a promise that resolves when the modal
 * has closed, and executeRemined awaits it before going on to the next. The verification card is
 * also steered from outside: it closes once shouldAuthRemind on the shared store turns false.
 */
import { getBossMiniProgramId } from '@client/base/config/networkConfig';
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { Advert, UpgradeMessage } from '@client/contract/home';
import { runInAction, when } from 'mobx';
import { upgradeModal } from '@/components/upgrade-modal/upgradeModal';
import { ShareSvc } from '@/core/share/ShareSvc';
import { CHAT_APP } from '@/core/share/sharing';
import { AdvertCard } from './AdvertCard';
import { AuthorModal } from './AuthorModal';
import type { TabsViewPageStore } from './TabsViewPageStore';

export interface Reminder {
  key: 'AuthFee' | 'PlayAdvert' | 'Upgrade';
  /** Shows the reminder and resolves when it is closed. */
  handler(): Promise<void>;
}

const WELCOME_PAGE = 'pages/loginRegister/welcome/welcome';

/**
 * Two callback steps: the launch is tried only if the chat app is installed, and a failure of
 * either step shows its own toast. The card stays open meanwhile, because only the store's flag
 * closes it.
 */
function openVerification() {
  const shareSvc = container.resolve(ShareSvc);
  shareSvc.isInstall(CHAT_APP, (isInstalled) => {
    if (!isInstalled) {
      toast.show(i18n.t('installWeChatFirst'));
      return;
    }
    const program = { userName: getBossMiniProgramId(), miniProgramType: 0, path: WELCOME_PAGE };
    shareSvc.launchMiniProgram(program, (isLaunched) => {
      if (!isLaunched) toast.show(i18n.t('miniProgramNotOpened'));
    });
  });
}

/** Stays open until the verification has passed. */
function AuthFeeHandler(store: TabsViewPageStore): Promise<void> {
  return new Promise((resolve) => {
    const verified = when(() => !store.shouldAuthRemind);
    const card = modalPortal.show(
      <AuthorModal authFeeModel={store.autheModel} confirmClick={openVerification} />,
      {
        maskClosable: false,
        // Runs however the card was closed. Cancelling ends the wait for the flag, and
        // hasKnowAuthRemind keeps loadReminders from calling AuthFeeRemind again.
        onModalDidHidden() {
          verified.cancel();
          runInAction(() => {
            store.hasKnowAuthRemind = true;
          });
          resolve();
        },
      },
    );
    // The path after a verification is flag cleared, card hidden, onModalDidHidden, resolve.
    // Cancelling a pending when() rejects its promise, and the empty handler absorbs that expected
    // rejection.
    verified.then(card.hide, () => {});
  });
}

const playAdvertHandler = (url: string): Promise<void> =>
  new Promise((resolve) => {
    modalPortal.show(<AdvertCard url={url} />, { onModalDidHidden: resolve });
  });

const appUpgradeHandler = (message: UpgradeMessage): Promise<void> =>
  new Promise((resolve) => upgradeModal.show(message, resolve));

/** The due reminders, in display order. */
export async function loadReminders(store: TabsViewPageStore): Promise<Reminder[]> {
  // If one of the loads rejects, no reminder is shown at all. The third result is dropped;
  // shouldAuthRemind is read from the store only after all three have finished.
  const [{ marketUrl }, { upgradeMsg }] = await Promise.all([
    store.loadAdvertConfig() as Promise<Advert>,
    store.loadAppUpgradeInfo(),
    store.hasKnowAuthRemind ? undefined : store.AuthFeeRemind(),
  ]);
  const reminders: Reminder[] = [];
  if (store.shouldAuthRemind) reminders.push({ key: 'AuthFee', handler: () => AuthFeeHandler(store) });
  if (marketUrl) reminders.push({ key: 'PlayAdvert', handler: () => playAdvertHandler(marketUrl) });
  // Only the notice methods 1 and 2 bring up the upgrade modal; a missing message or another value
  // adds nothing.
  if (upgradeMsg?.noticemethod === 1 || upgradeMsg?.noticemethod === 2) {
    reminders.push({ key: 'Upgrade', handler: () => appUpgradeHandler(upgradeMsg) });
  }
  return reminders;
}

/** Shows the reminders one after another, while the home tab is mounted. */
export async function executeRemined(store: TabsViewPageStore, isMounted: () => boolean): Promise<void> {
  try {
    for (const { handler } of await loadReminders(store)) {
      // Checked before each reminder, since the user may leave while the previous one is open.
      if (!isMounted()) return;
      await handler();
    }
  } catch (error) {
    if (isMounted()) alertHelper.alert(error as Error);
  }
}
