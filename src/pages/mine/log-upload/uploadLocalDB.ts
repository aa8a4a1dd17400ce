import { getLogCollectionUrl } from '@client/base/config/networkConfig';
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { uploadFile } from '@client/base/request/upload';
import { deviceInfo } from '@client/platform/device';
import { files } from '@client/platform/files';
import { zipFiles } from '@client/vek-component/upload/zipFiles';
import { DBSvc } from '@/core/database/DBSvc';
import { UserStore } from '@/core/session/UserStore';

function uploadDBFile(archive: string) {
  const { user } = container.resolve(UserStore);
  return uploadFile(getLogCollectionUrl(), archive, {
    httpHeader: { 'Content-Type': 'multipart/form-data' },
    extraFormData: {
      productType: 'vekMobileNewandroid',
      device: deviceInfo.brand,
      mac: user?.mac ?? '',
      sn: user?.sn ?? '',
      osVersion: deviceInfo.systemVersion,
      productVersion: deviceInfo.appVersion,
    },
  });
}

/** Zips the local database and uploads it. Rejects if there is none. */
export async function uploadLocalDB(): Promise<void> {
  const dbSvc = container.resolve(DBSvc);
  const parts = await dbSvc.readFiles();
  if (!parts.length) throw new Error(i18n.t('uploadFailed'));
  await uploadDBFile(await files.write(`${await dbSvc.dbFilePath()}.zip`, await zipFiles(parts)));
}
