/*
 * Sends a chat message through the service's push channel to a logged-in client and follows the
 * banner to the chat, which opens in a frame.
 */
import { browserTest } from './browserTest';

const MOBILE = '13800000001';

browserTest(
  'a pushed chat message appears as a banner that opens the chat',
  async ({ client, service }) => {
    const body = { jid: 'chen', msgContext: 'Are the coats in?' };
    const notice = client.page.getByText(body.msgContext);
    // There is no signal for when the client has registered, so keep pushing.
    while (!(await notice.isVisible())) {
      // Addressed by mobile number, so it has to be the one the client logs in with.
      service.state.pushes.push({ mobile: MOBILE }, { bizType: 111, time: '2026-03-01 08:30:00', body });
      await client.page.waitForTimeout(200);
    }
    await notice.click();
    await client.page.locator('iframe[src*="/im/chat"]').waitFor();
  },
  { language: 'en', login: MOBILE },
);
