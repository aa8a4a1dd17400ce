/*
 * Checks that a tracking event goes out as one JSON POST even though the network fails.
 */
import { doMd } from './doMd';

it('posts an event once, with its identifying fields', async () => {
  const send = jest.spyOn(globalThis, 'fetch').mockRejectedValue(new Error('no network'));
  // The caller's type 'click' has to give way to the fixed 'md'.
  doMd({ type: 'click', eventLabel: 'vek-tabletbilling' }, 'https://tracking.test/event.do');
  // doMd returns no promise, so the test waits for the request to reach fetch.
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(send).toHaveBeenCalledTimes(1);
  const [url, options] = send.mock.calls[0]!;
  expect(url).toBe('https://tracking.test/event.do');
  expect(options!.headers).toEqual({ 'Content-Type': 'application/json' });
  expect(JSON.parse(String(options!.body))).toEqual({
    event: 'tavro_front',
    type: 'md',
    eventLabel: 'vek-tabletbilling',
    datetime: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/),
    productVersion: '1.0.0',
    systemVersion: '14',
  });
  send.mockRestore();
});
