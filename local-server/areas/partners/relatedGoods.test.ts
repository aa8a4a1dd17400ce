/*
 * Checks that a new relation replaces the former one of the same partner sku, that it holds for
 * one partner only, and that it goes when the partner's style is unrelated.
 */
import { ServiceState } from '../../core/ServiceState';
import { ownSkuOf, relateSku, unrelateStyle } from './relatedGoods';

test('a colour and size of a partner has one related own one at a time', () => {
  const set = new ServiceState().accountSet('7001');
  const [first, second] = ['4', '5'].map((sizeId) => ({ styleId: '9001', colorId: '2', sizeId }));
  const partnerSku = { styleId: '10001', colorId: '1', sizeId: '1' };
  expect(ownSkuOf(set, '7002', partnerSku)).toBeUndefined();
  relateSku(set, '7002', partnerSku, first!);
  relateSku(set, '7002', partnerSku, second!);
  expect(ownSkuOf(set, '7002', partnerSku)).toMatchObject(second!);
  // The partner's epid is part of the key.
  expect(ownSkuOf(set, '7003', partnerSku)).toBeUndefined();
  unrelateStyle(set, '7002', '10001');
  expect(ownSkuOf(set, '7002', partnerSku)).toBeUndefined();
});
