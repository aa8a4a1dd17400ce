import type { ClientPage } from './ClientPage';

/** Swipes a row of the sales bill list open and presses Print. */
export async function printSaleRow(client: ClientPage, billNo: string): Promise<void> {
  const { page } = client;
  const title = page.getByText(billNo);
  await client.settle();
  // The rows of a list are not in the order in which they are shown, so this one may lie below the screen.
  await title.evaluate((element) => (element as Element).scrollIntoView({ block: 'center' }));
  await client.settle();
  const { y } = (await title.boundingBox())!;
  await page.mouse.move(300, y + 40);
  await page.mouse.down();
  await page.mouse.move(60, y + 40, { steps: 8 });
  await page.mouse.up();
  await client.tap('Print');
}
