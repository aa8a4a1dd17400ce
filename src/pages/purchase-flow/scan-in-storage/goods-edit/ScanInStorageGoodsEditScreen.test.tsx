/*
 * Walks through the whole way of edited goods data: from a scanned bill into the form, back to the
 * line, and into the stored styles once the bill is confirmed. It covers a style that is new to
 * the company and one that overwrites own goods. The steps build on each other, as both styles
 * belong to the same bill and are stored together at the end.
 */
import { i18n } from '@client/base/i18n/i18n';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { sampleBillCode } from '../../../../../local-server/areas/scanInStorage/sampleBillCode';
import { styles } from '../../../../../local-server/seed/goods';

const { t } = i18n;

test('the goods data of a new style go back to the bill and are stored with it', async () => {
  const service = await renderPage('PurchaseBillList', undefined);
  const url = sampleBillCode(service.state);
  await act(async () => masterNavigator.navigate('ScanInStorage', { url }));
  await pressText(/HZ104/);
  // Cells are looked up anew for each use, so no reference outlives a render. The placeholder
  // pattern matches any text that is not empty.
  const cell = async (key: string) => within(await screen.findByTestId(`goods_${key}`));
  const type = async (key: string, text: string) =>
    fireEvent.changeText((await cell(key)).getByPlaceholderText(/./), text);

  // HZ101 belongs to own goods already, so the form must report it before a free number is typed.
  await type('styleCode', 'HZ101');
  await screen.findByText(t('styleNoTaken'));
  await type('styleCode', 'OWN104');
  // An empty name must stop the confirmation and leave the form open.
  await type('styleName', '');
  await pressText(t('confirm'));
  await screen.findByText(new RegExp(t('goodsFieldEmptySuffix')));
  expect(currentRoute().name).toBe('ScanInStorageGoodsEditScreen');

  await type('styleName', 'Own skirt');
  // The retail price follows from the purchase price.
  await type('purprice', '100');
  await pressText(t('confirm'));
  await screen.findByText(/零售价: 248/);

  // Own goods that take over the received data keep what the user leaves alone.
  const styleWith = (wanted: string) =>
    service.state
      .accountSet('7001')
      .table(styles)
      .all()
      .find(({ code }) => code === wanted);
  // An extra price is planted in the own goods. It is part of `kept` below, so the last check
  // fails if the overwrite drops it.
  service.state
    .accountSet('7001')
    .table(styles)
    .change(styleWith('HZ101')!.id, { extPrices: '[{"stdprice10":"55"}]' });
  // The time of change and these two prices may differ after storing, so they are left out of what
  // must stay equal.
  const { optime, stdprice1, stdprice2, ...kept } = styleWith('HZ101')!;
  const [overwrite] = await screen.findAllByLabelText(t('overwrite'));
  fireEvent(overwrite!, 'valueChange', true);
  await pressText(/HZ101/);
  await type('styleName', 'Own coat');
  await pressText(t('confirm'));
  // Confirming the form only leads back to the bill. The next confirmation belongs to the bill
  // itself.
  await waitFor(() => expect(currentRoute().name).toBe('ScanInStorage'));
  await pressText(t('confirm'));
  await pressText(t('purchaseBillChoice'));
  await waitFor(() => expect(currentRoute().name).toBe('PurchaseBillList'));
  expect(styleWith('OWN104')).toMatchObject({ name: 'Own skirt', purprice: '100', stdprice1: '248' });
  expect(styleWith('HZ101')).toMatchObject({ ...kept, name: 'Own coat', stdprice1: '148' });
});
