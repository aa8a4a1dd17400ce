import { browserTest } from './browserTest';

const MOBILE = '13800000001';

browserTest(
  'a chat message that the service pushes shows at the top, and leads to the chat',
  async ({ client, service }) => {
    const body = { jid: 'chen', msgContext: 'Are the coats in?' };
    const notice = client.page.getByText(body.msgContext);
    // Nobody is told when the client has registered.
    while (!(await notice.isVisible())) {
      service.state.pushes.push({ mobile: MOBILE }, { bizType: 111, time: '2026-03-01 08:30:00', body });
      await client.page.waitForTimeout(200);
    }
    await notice.click();
    await client.page.locator('iframe[src*="/im/chat"]').waitFor();
  },
  { language: 'en', login: MOBILE },
);
