/*
 * Creates a style with two colours and two sizes through the goods form, declines the offer to add
 * a similar one, and checks the price and empty stock in the goods list.
 */
import { chooseSeveral } from '../steps';
import type { Shopkeeper } from './Shopkeeper';

/**
 * Callers find the style by this code in lists, on bills and on paper.
 */
export const STYLE = 'N100';

/** Starts and ends on the home page. `addDetails` fills in more of the form. */
export async function createStyle(keeper: Shopkeeper, addDetails?: () => Promise<void>): Promise<void> {
  const { client } = keeper;
  const field = (key: string) => client.byId(`goods_${key}`).locator('input');
  await client.byId('home_GoodsList_btn').click();
  await keeper.add();
  await field('code').fill(STYLE);
  await field('name').fill('Linen shirt');
  await field('purprice').fill('10.10');
  await field('stdprice2').fill('19.95');
  await chooseSeveral(client, 'Select colour', ['Black', 'White']);
  await chooseSeveral(client, 'Select size', ['S', 'M']);
  // Runs once colours and sizes are chosen, because details such as the barcode of "White M" need
  // them.
  await addDetails?.();
  await client.tap('Save');
  await client.see('Add a similar style');
  await client.tap('Cancel');
  await keeper.goBack();
  await keeper.expectOnScreen(`19.95 Stock 0 Linen shirt ${STYLE}`);
  await keeper.goHome();
}
