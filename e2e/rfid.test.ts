import { browserTest } from './browserTest';

browserTest(
  'tags are read into a sales bill, after the unbound ones have been bound',
  async ({ client }) => {
    const byId = (id: string | RegExp) => client.page.getByTestId(id).filter({ visible: true }).last();
    async function readAll() {
      for (const text of ['RFID', 'Taken', 'Start scanning']) await client.tap(text);
      await byId('rfid_count').getByText('50').waitFor();
      await client.page.getByRole('button', { name: 'Finish', disabled: false }).click();
    }

    await client.waitForLocalData();
    await client.connectSampleReader();
    await client.navigate({ route: 'SaleBillForm' });
    await readAll();
    await client.see('Tags not linked to goods: 3');
    await client.tap('Link to goods');

    await client.tap('Select goods');
    await client.page
      .getByTestId(/^goods_/)
      .filter({ visible: true })
      .first()
      .click();
    await client.page.getByRole('radio').first().click();
    await client.page.getByRole('radio').last().click();
    await byId('rfid_skus_confirm').click();
    await client.tap('Save');
    await client.see('Saved');

    await readAll();
    await client.see('Total quantity: 50');
    await byId('rfid_confirm').click();
    await byId('spu_10001').waitFor();
    await client.see('5,050');
  },
  { login: '13800000015', language: 'en' },
);
