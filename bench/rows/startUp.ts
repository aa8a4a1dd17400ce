import { gzipSync } from 'node:zlib';
import { ClientPage } from '../../e2e/ClientPage';
import type { Measurement } from '../measurement';

const firstPaint = () =>
  new Promise<number>((resolve) => {
    new PerformanceObserver((entries) => {
      const paint = entries.getEntriesByName('first-contentful-paint')[0];
      if (paint) resolve(paint.startTime);
    }).observe({ type: 'paint', buffered: true });
  });

export const startUp: Measurement = {
  name: 'Start to the first screen',
  unit: 'ms',
  async measure({ browser, url }) {
    const client = await ClientPage.open(browser, url);
    const time = await client.page.evaluate(firstPaint);
    await client.close();
    return time;
  },
};

export const firstLoad: Measurement = {
  name: 'First load, compressed',
  unit: 'KB',
  async measure({ browser, url }) {
    const page = await browser.newPage();
    const bodies: Promise<Buffer>[] = [];
    page.on('response', (response) => bodies.push(response.body().catch(() => Buffer.alloc(0))));
    await page.goto(url, { waitUntil: 'networkidle' });
    const sizes = (await Promise.all(bodies)).map((body) => gzipSync(body).length);
    await page.close();
    return sizes.reduce((sum, size) => sum + size, 0) / 1024;
  },
};
