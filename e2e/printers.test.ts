/*
 * Checks the printer screens of a browser, first without Bluetooth and then with sample devices
 * that the address switches on. The long test takes one printer through matching, upgrading and
 * reopening, then swaps it for another and looks for that one on the template screen. The short
 * test measures the height of a Japanese button label.
 */
import { browserTest } from './browserTest';

browserTest(
  'has no Bluetooth in a browser; with sample devices a printer is matched, upgraded, remembered and saved for receipts',
  async ({ client, service }) => {
    await client.navigate({ route: 'ConnectBluePrinter' });
    await client.see('A browser has no Bluetooth');

    await client.page.goto(`${service.origin}/?devices=sample&route=ConnectBluePrinter`);
    await client.see('Other devices (4)');
    await client.tap('ZR98-0002');
    await client.see('Use this printer for receipts?');
    // The question about receipts is declined here, since the printer has no model chosen yet;
    // that follows in the next steps.
    await client.tap('Cancel');
    await client.tap('Choose');
    await client.tap('Tavro98');
    await client.tap('Upgrade firmware');
    await client.tap('Confirm');
    await client.see('The firmware was upgraded');

    await client.goTo({ route: 'ConnectBluePrinter' });
    await client.see('Current printer');
    await client.see('Tavro98');

    // Another printer needs its own model before it can be saved.
    await client.tap('CC3-0003');
    await client.tap('Confirm');
    await client.tap('Choose');
    await client.tap('芝柯CC3');
    await client.tap('Save');
    await client.goTo({ route: 'PrintTemplateScreen' });
    await client.see('CC3-0003');
  },
  { login: '13800000001', language: 'en' },
);

browserTest(
  'a button that has room keeps its text on one line, also if the text is wider than estimated',
  async ({ client }) => {
    await client.navigate({ route: 'PrintTemplateScreen' });
    await client.see('プリンターを追加');
    const text = await client.page.getByText('プリンターを追加', { exact: true }).boundingBox();
    // The box grows with each line of text, so a label that wrapped would be taller than this
    // limit.
    expect(text?.height).toBeLessThan(30);
  },
  { login: '13800000001', language: 'jp' },
);
