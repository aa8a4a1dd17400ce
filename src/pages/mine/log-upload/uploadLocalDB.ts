import { getLogCollectionUrl } from '@client/base/config/networkConfig';
import { container } from '@client/base/container/storeContainer';
import { uploadFile } from '@client/base/request/upload';
import { deviceInfo } from '@client/platform/device';
import { files } from '@client/platform/files';
import { DBSvc } from '@/core/database/DBSvc';
import { zipFiles } from '@/core/documents/zipFiles';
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

/** Packs the local database beside it and hands it in. Without a database there is nothing to do. */
export async function uploadLocalDB(): Promise<void> {
  const dbSvc = container.resolve(DBSvc);
  const parts = await dbSvc.readFiles();
  if (!parts.length) return;
  await uploadDBFile(await files.write(`${await dbSvc.dbFilePath()}.zip`, await zipFiles(parts)));
}
