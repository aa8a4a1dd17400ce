/*
 * Reads 50 sample tags into a sales bill twice: the first pass finds 3 tags without goods and
 * binds them, the second accepts the full 50 and the bill is saved. `readAll` does both passes,
 * and the saved lines are then checked in the service's own state. The binding has to be saved
 * before the second pass, which counts on it.
 */
import { boundSampleTags, unboundSampleTags } from '@client/platform/rfid-reader/sampleTags';
import { bookOf } from '../local-server/book/bookOf';
import { browserTest } from './browserTest';

browserTest(
  'tags are read into a sales bill, after the unbound ones have been bound, and saved with it',
  async ({ client, service }) => {
    const byId = (id: string | RegExp) => client.byId(id).last();
    async function readAll() {
      for (const text of ['RFID', 'Taken', 'Start scanning']) await client.tap(text);
      // 47 bound and 3 unbound tags make 50; finishing earlier could leave out tags still to come.
      await byId('rfid_count').getByText('50').waitFor();
      await client.standStill();
      await client.page.getByRole('button', { name: 'Finish', disabled: false }).click();
    }

    await client.waitForLocalData();
    await client.connectSampleReader();
    await client.navigate({
      route: 'SaleBillForm',
      params: { customerItem: { id: '2002', name: 'Peter Khan' } },
    });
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
    await client.standStill();
    await byId('rfid_skus_confirm').click();
    await client.tap('Save');
    await client.see('Saved');

    await readAll();
    await client.see('Total quantity: 50');
    await client.standStill();
    await byId('rfid_confirm').click();
    await byId('spu_10001').waitFor();
    for (const text of ['Settle', 'Save']) await client.tap(text);
    await client.see('Bill saved');

    const tagged = bookOf(service.state.accountSet('7007'))
      .lines()
      .filter(({ uniCodes }) => uniCodes.length);
    expect(tagged[0]?.bill).toMatchObject({ totalNum: '50', total: '5050' });
    // Only the saved codes are sorted, so the bound samples followed by the unbound ones must
    // already be in ascending order.
    expect(tagged.flatMap(({ uniCodes }) => uniCodes).sort()).toEqual([
      ...boundSampleTags(47),
      ...unboundSampleTags(3),
    ]);
  },
  { login: '13800000015', language: 'en' },
);
