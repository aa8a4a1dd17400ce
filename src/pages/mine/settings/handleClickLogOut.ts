import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { endSession } from '@/core/session/endSession';
import { UserStore } from '@/core/session/UserStore';
import { GoodsUploadQueueStore } from '@/pages/goods-flow/upload-queue/GoodsUploadQueueStore';
import { getBioMetryInfo } from './getBioMetryInfo';

const { t } = i18n;

/** Pictures that are not uploaded yet end with the session. */
const uploadWarning = () =>
  container.resolve(GoodsUploadQueueStore).hasActiveTasks ? `${t('_setting.uploadsLost')}\n\n` : '';

/** Asks before logging out. With biometric login on, the user also chooses whether to keep it. */
export function handleClickLogOut(): void {
  const userStore = container.resolve(UserStore);
  if (!userStore.biometryInfoConfigByUser.isOpenBiometry) {
    alertHelper.alertConfirm(
      uploadWarning() +
        punctuate`${t('will')}${t('loginOut')}${t('_settings.stop')}${t('shouldGoingOn').trim()}？`,
      endSession,
    );
    return;
  }

  const { text, method } = getBioMetryInfo(userStore.biometryInfo.biometryType);
  const question = `${uploadWarning()}${t('youTurnedOnPrefix')}“${text}${t('loginSuffix')}”${t('_settings.comma')}${t('askLoginWithPrefix')}${method}${t('nextTimeTooSuffix')}`;
  const turnOffAndLogOut = () => {
    // The record is found by the session's mobile number, so it must go first.
    userStore.deleteUerBiometryInfo();
    return endSession();
  };
  alertHelper.alertConfirm(question, endSession, turnOffAndLogOut, {
    confirmTitle: t('logOutKeepBiometrics'),
    cancleTitle: t('logOutTurnOffBiometrics'),
    onBackKey() {},
  });
}
