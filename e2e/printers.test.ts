import { browserTest } from './browserTest';

browserTest(
  'has no Bluetooth in a browser; with sample devices a printer is matched, upgraded and remembered',
  async ({ client, service }) => {
    await client.navigate({ route: 'ConnectBluePrinter' });
    await client.see('A browser has no Bluetooth');

    await client.page.goto(`${service.origin}/?devices=sample&route=ConnectBluePrinter`);
    await client.see('Other devices (4)');
    await client.tap('ZR98-0002');
    await client.tap('Choose');
    await client.tap('Tavro98');
    await client.tap('Upgrade firmware');
    await client.tap('Confirm');
    await client.see('The firmware was upgraded');

    await client.goTo({ route: 'ConnectBluePrinter' });
    await client.see('Current printer');
    await client.see('Tavro98');
  },
  { login: '13800000001', language: 'en' },
);
