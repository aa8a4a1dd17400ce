import { BOUND_SAMPLE_TAGS, boundSampleTags } from '@client/platform/rfid-reader/sampleTags';
import { ClientPage } from '../../e2e/ClientPage';
import type { Measurement } from '../measurement';

/** Runs in the page: the longest time between two frames until all tags are counted. */
const longestFrame = `(async () => {
  const count = () => document.querySelector('[data-testid="rfid_count"]').textContent;
  let longest = 0;
  for (let last = performance.now(); count() !== '${BOUND_SAMPLE_TAGS}'; last = performance.now()) {
    await new Promise(requestAnimationFrame);
    longest = Math.max(longest, performance.now() - last);
  }
  return longest;
})()`;

/** The simulated reader reports 200 tags a second. */
export const rfidStream: Measurement = {
  name: 'RFID, longest frame while 2,000 tags are read in 10 s',
  unit: 'ms',
  async measure({ browser, url }) {
    const client = await ClientPage.open(browser, url, { login: '13800000015', language: 'en' });
    try {
      await client.waitForLocalData();
      await client.connectSampleReader();
      await client.navigate({ route: 'SaleBillForm' });
      // The simulator is loaded with the form.
      await client.see('RFID');
      await client.page.evaluate(`sampleRfidReader.place(${JSON.stringify(boundSampleTags())})`);
      for (const text of ['RFID', 'Taken', 'Start scanning']) await client.tap(text);
      return await client.page.evaluate<number>(longestFrame);
    } finally {
      await client.close();
    }
  },
};
