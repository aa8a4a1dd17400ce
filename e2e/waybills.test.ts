/*
 * Ships one new sale twice. The first waybill is ordered after the receiver has been recognised
 * from pasted text, then tracked and cancelled; the second is a number typed in by hand. The steps
 * build on each other: cancelling leads back to the saved bill, where the second booking starts.
 */
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { testLine } from '../src/billing/lines/testLines';
import { browserTest } from './browserTest';

const customerItem = { id: '2002', name: 'Peter Khan' };
/**
 * The route brings the line and the customer along, so the test can go straight to settling.
 */
const skus = [testLine({ sku: '10001_1_1', num: 3, price: 100 })];

browserTest(
  'a parcel is sent for a new sale: the receiver is recognised, the waybill ordered, tracked and cancelled',
  async ({ client }) => {
    await client.waitForLocalData();
    await client.navigate({ route: 'SaleBillForm', params: { skus, customerItem } });
    await client.tap('Settle');
    await client.tap('Save');
    await client.see('Bill saved');

    await client.tap('Book shipment');
    // This is the receiver's number before the pasted text replaces it; 138 1234 5678 must be
    // shown after saving.
    await client.see('139 0000 1001');
    await client.tap('Order waybill');
    await client.tap('Complete now');
    await client.byId('address_detail').last().waitFor();
    await client.page
      .getByLabel('Fill in from text')
      .fill('Ann Lee\n13812345678\n2 Mill Road, Holbeck, Leeds, Yorkshire');
    await client.tap('Recognise');
    // The text names the places from small to large, `Holbeck, Leeds, Yorkshire`, and the form
    // must show them from large to small.
    await client.see('Yorkshire/Leeds/Holbeck');
    await client.tap('Save');
    await client.see('138 1234 5678');

    await client.tap('Order waybill');
    // Ordering without a company must bring up this message, which is confirmed before the choices
    // are made.
    await client.see('Choose a company');
    await client.tap('Confirm');
    await client.tap('Logistics company');
    await client.tap('Arrow Express');
    await client.tap('Label size');
    await client.tap('100*150');
    await client.tap('Pickup time');
    await client.tap('Tomorrow 09:00-10:00');
    await client.standStill();
    await client.tap('Order waybill');
    await client.see('Waybill ordered');
    await client.see('Order received, waiting for pickup');

    await client.tap('Done');
    await client.tap('Logistics details');
    await client.see('Arrow Express');
    await client.tap('Cancel shipping');
    await client.tap('Confirm');
    await client.see('Bill saved');

    // A number that was ordered elsewhere.
    await client.tap('Book shipment');
    await client.tap('Enter waybill no.');
    await client.byId('waybillNumber').locator('input').fill('HY123');
    await client.byId('waybillPhone').locator('input').fill('13812345678');
    // The company must appear from the number and phone alone, as none is chosen in this part.
    await client.see('Swift Parcel');
    await client.tap('Save');
    await client.see('HY123');
    await client.see('Order received, waiting for pickup');
  },
  { login: ENGLISH_LOGIN, language: 'en' },
);
