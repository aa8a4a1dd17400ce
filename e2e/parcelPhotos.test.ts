/*
 * Takes a photo of a parcel with a prepared camera picture and position, then asks the service for
 * the stored file. Picture, permissions and position are set before the page opens, so that no
 * permission prompt interrupts the steps.
 */
import { packageTrackingOps } from '@client/contract/packageTracking';
import { saleBillOps } from '@client/contract/saleBills';
import { testRequester } from '../local-server/testRequester';
import { browserTest } from './browserTest';
import { codePicture, showToCamera } from './fakeCamera';

browserTest(
  'a parcel is photographed with its place and bill number',
  async ({ client, service }) => {
    const send = testRequester(service);
    // A single bill is enough, whichever the service lists first.
    const { dataList = [] } = await send(saleBillOps.list, { pagesize: 1 });
    const { id: billId } = dataList[0]!;
    await showToCamera(client, await codePicture('PARCEL', 'QRCode'));
    const context = client.page.context();
    await context.grantPermissions(['camera', 'geolocation']);
    await context.setGeolocation({ latitude: 30.31, longitude: 120.19 });

    await client.goTo({ route: 'PackageTrackSaleBillDetail', params: { id: billId } });
    await client.tap('修改状态');
    await client.tap('已送出');
    await client.tap('添加照片');
    // The photo has to show the place, so its name must have appeared before the picture is taken.
    await client.see('九环路');
    await client.page.getByRole('button', { name: '拍照' }).click();
    await client.page.getByRole('button', { name: '删除' }).waitFor();
    await client.tap('上传照片');
    await client.tap('确定');
    await client.see('状态已更新');

    const { data } = await send(packageTrackingOps.records, { pagesize: 0, jsonParam: { billId } });
    const photo = service.state.files.get(data!.rows[0]!.fileIds!);
    expect(photo?.type).toBe('image/jpeg');
    // The type alone would also fit a nearly empty file, so the size is checked as well.
    expect(photo!.bytes.length).toBeGreaterThan(10_000);
  },
  { login: '13800000001' },
);
