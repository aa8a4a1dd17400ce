import puppeteer from 'puppeteer-core';
import type { EnginePage } from './engines';

/** Drives Firefox over WebDriver BiDi. */
export async function openFirefox([program]: string[]): Promise<EnginePage> {
  const browser = await puppeteer.launch({ browser: 'firefox', executablePath: program, headless: true });
  const page = await browser.newPage();
  await page.setViewport({ width: 390, height: 844 });
  return {
    goTo: async (url) => void (await page.goto(url)),
    evaluate: async <Value>(expression: string) => (await page.evaluate(expression)) as Value,
    click: (x, y) => page.mouse.click(x, y),
    type: (text) => page.keyboard.type(text),
    shoot: async () => Buffer.from(await page.screenshot()),
    close: () => browser.close(),
  };
}
