import puppeteer from 'puppeteer-core';
import { type EnginePage, WINDOW } from './engines';

/**
 * Drives Firefox over WebDriver BiDi. Arguments set the window's size, because Puppeteer's `setViewport` sends a command
 * that Firefox 140 lacks. Debian 12 has that version if its security updates are not installed.
 */
export async function openFirefox([program]: string[]): Promise<EnginePage> {
  const browser = await puppeteer.launch({
    browser: 'firefox',
    executablePath: program,
    headless: true,
    defaultViewport: null,
    args: [`--width=${WINDOW.width}`, `--height=${WINDOW.height}`],
  });
  const page = await browser.newPage();
  return {
    goTo: async (url) => void (await page.goto(url)),
    evaluate: async <Value>(expression: string) => (await page.evaluate(expression)) as Value,
    click: (x, y) => page.mouse.click(x, y),
    type: (text) => page.keyboard.type(text),
    shoot: async () => Buffer.from(await page.screenshot()),
    close: () => browser.close(),
  };
}
