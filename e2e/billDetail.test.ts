import { bookOf } from '../local-server/book/bookOf';
import { saleKind } from '../local-server/book/kinds/sale';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { browserTest } from './browserTest';
import { codePicture } from './fakeCamera';
import { addPictures } from './steps';

browserTest(
  'a saved bill gets a remark and an attachment, shows them in its history, and is disabled',
  async ({ client, service }) => {
    const { page } = client;
    const book = bookOf(service.state.accountSet('7007'));
    const { id, billno, total } = book.validBills(saleKind).at(-1)!;
    const press = (key: string) => page.getByTestId(`bill_detail_${key}_btn`).click();

    await client.goTo({ route: 'SaleBillList' });
    await page.getByText(billno).click();
    await press('remark');
    await page.getByRole('textbox', { name: 'Note' }).fill('Call before noon');
    await client.tap('Save');
    await client.see('Saved');

    await press('more');
    await client.tap('Attachments');
    await addPictures(client, await codePicture('signed', 'QRCode'));
    await client.settle();
    await client.tap('Save');
    await client.see('Attachments:');
    expect(book.get(id)).toMatchObject({
      total,
      remark: 'Call before noon',
      extra: { fileid: expect.any(String) },
    });

    await press('track');
    await client.see('Attachments: 0 -> 1');
    await client.goBack();

    await press('more');
    await client.tap('Void');
    await client.tap('Confirm');
    await page.getByText(billno).first().waitFor({ state: 'detached' });
    expect(book.get(id).state).toBe('1');
  },
  { login: ENGLISH_LOGIN, language: 'en' },
);
