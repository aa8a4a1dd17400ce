import type { ClientPage } from './ClientPage';

/** Swipes a row of the sales bill list open and presses Print. */
export async function printSaleRow(client: ClientPage, billNo: string): Promise<void> {
  const { page } = client;
  await client.settle();
  const { y = 0 } = (await page.getByText(billNo).boundingBox()) ?? {};
  await page.mouse.move(300, y + 40);
  await page.mouse.down();
  await page.mouse.move(60, y + 40, { steps: 8 });
  await page.mouse.up();
  await client.tap('Print');
}
