import { setTimeout } from 'node:timers/promises';
import type { ClientPage } from '../ClientPage';
import { editLineQuantity, logIn, typeOnKeypad } from '../steps';

/** The timeout of tests that follow goods through a whole day. It is twice the usual one. */
export const DAY_TIMEOUT = 480_000;

const LONGEST_WAIT_MS = 30_000;

const oneLine = (text: string) => text.replace(/\s+/g, ' ').trim();

/** Repeats `check` until it stops throwing, and fails with its last error. */
export async function eventually<Result>(check: () => Promise<Result>): Promise<Result> {
  const end = Date.now() + LONGEST_WAIT_MS;
  for (;;) {
    try {
      return await check();
    } catch (error) {
      if (Date.now() > end) throw error;
      await setTimeout(100);
    }
  }
}

/** Reads the screen, and takes the steps that differ between a phone and a pad. It opens no page by its route. */
export class Shopkeeper {
  constructor(
    readonly client: ClientPage,
    private readonly isPad: boolean,
  ) {}

  /** The text of the open pages, with single spaces between words and without the currency sign. */
  async screenText(): Promise<string> {
    return oneLine((await this.client.page.innerText('body')).replaceAll('¥', ''));
  }

  /** Waits until the screen has every phrase as whole words, so that "84.8" does not match "184.85". */
  async expectOnScreen(...phrases: string[]): Promise<void> {
    await eventually(async () => {
      const text = ` ${await this.screenText()} `;
      for (const phrase of phrases) expect(text).toContain(` ${phrase} `);
    });
  }

  /** Waits for a match of the pattern on the screen, and returns what its first group has matched. */
  read(pattern: RegExp): Promise<string> {
    return eventually(async () => {
      const text = await this.screenText();
      expect(text).toMatch(pattern);
      return text.match(pattern)![1]!;
    });
  }

  /** The lines of the newest sheet on the service's paper page, without rules and empty lines. */
  async readPaper(): Promise<string[]> {
    const { page } = this.client;
    const tab = await page.context().newPage();
    await tab.goto(new URL('/paper', page.url()).href);
    const lines = await tab
      .locator('section:first-child .line')
      .evaluateAll((elements) => elements.map((element) => element.ariaLabel ?? ''));
    await tab.close();
    return lines.map(oneLine).filter((line) => /\w/.test(line));
  }

  /** Presses the header's back button; beside a detail pane, that of the list. */
  async goBack(): Promise<void> {
    await this.client.settle();
    await this.client.byId('header_back').first().click();
  }

  /** Goes back until the home page is open. */
  async goHome(): Promise<void> {
    for (;;) {
      await this.client.settle();
      const back = this.client.byId('header_back');
      if (!(await back.count())) return;
      await back.first().click();
    }
  }

  /** Starts on the home page. */
  async signOut(): Promise<void> {
    const { client } = this;
    await client.standStill();
    await client.byId('home_avatar_btn').click();
    await client.tap('Sign out');
    await client.tap('Confirm');
  }

  /** Signs out on the home page, and in with another sample login. */
  async switchUser(mobile: string): Promise<void> {
    await this.signOut();
    await logIn(this.client, mobile);
    await this.client.byId('home_avatar_btn').waitFor();
  }

  /** Opens a function that is listed under "More" on the home page. */
  async openFunction(name: string): Promise<void> {
    await this.client.tap('More');
    await this.client.tap(name);
  }

  /** Presses the round button of a list that adds a record. */
  async add(): Promise<void> {
    await this.client.standStill();
    const buttons = this.client.page.getByRole('button', { name: 'Add', exact: true });
    await buttons.filter({ visible: true }).last().click();
  }

  /** Opens a bill's colour and size page for a style. */
  async openStyle(code: string): Promise<void> {
    if (!this.isPad) await this.client.byId('bill_add_goods').click();
    await this.client.byId(`goods_${code}`).click();
  }

  /** Checks the first style's stock in the goods list that a pad shows beside a bill. */
  async seeListedStock(num: string): Promise<void> {
    if (this.isPad) await this.expectOnScreen(`Stock ${num}`);
  }

  /** Adds one piece of the current colour for each size. */
  async addPieces(...sizes: string[]): Promise<void> {
    for (const size of sizes) await this.client.page.getByRole('button', { name: `${size} +1` }).click();
  }

  /** Hands the pieces of `openStyle` to the bill. `phoneButton` depends on the kind of bill. */
  async putOnBill(phoneButton = 'To the bill'): Promise<void> {
    if (!this.isPad) return this.client.tap(phoneButton);
    await this.client.standStill();
    await this.client.page.getByRole('button', { name: /^Add/ }).last().click();
  }

  async setBillDiscount(discount: string): Promise<void> {
    if (this.isPad) await typeOnKeypad(this.client, 'item_maindiscount', discount);
    else await this.client.byId('item_maindiscount').locator('input').fill(discount);
  }

  async setFirstLineQuantity(num: string): Promise<void> {
    if (this.isPad) await typeOnKeypad(this.client, /^sku_\d+_0_num$/, num);
    else await editLineQuantity(this.client, /^sku_\d+_0$/, num);
  }
}
