import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { netRequest } from '@client/base/request/netRequest';
import { aiOps } from '@client/contract/ai';
import { homeOps } from '@client/contract/home';
import { chatApp } from '@client/platform/chat-app/simulator';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { MyAssistantStore } from '@/pages/mine/settings/service/MyAssistantStore';
import { testRequester } from '../../../local-server/testRequester';

const { t } = i18n;
const LOGIN = '13800000015';

const ask = async (text: string) => {
  fireEvent.changeText(await screen.findByPlaceholderText(t('typeYourQuestion')), text);
  await pressText(t('sendMessage'));
};

test('answers a question with the figures of the home, and keeps the conversation of each user', async () => {
  const service = await renderPage('AIPage', undefined, { login: LOGIN });
  await pressText('How are today’s sales?');
  const answer = await screen.findByText(/Today .* sold for/);
  const today = dateUtil.currentDate();
  const { data } = await testRequester(service, LOGIN)(homeOps.figures, {
    jsonParam: { prodate1: today, prodate2: today, shopIds: [] },
  });
  expect(answer).toHaveTextContent(`Today ${data!.salesNum} pieces were sold for ${data!.salesMoney}.`);
  // The questions to the assistant's own server carry no session.
  expect(JSON.stringify(service.callsOf(aiOps.config)[0]?.params)).toContain('_sec_token');

  const messagesOf = async (login: string) =>
    (await testRequester(service, login)(aiOps.messages, { pageSize: 10 })).data!.rows;
  expect((await messagesOf(LOGIN)).map(({ type, isFromSelf }) => [type, isFromSelf])).toEqual([
    [0, 0],
    [1, 1],
  ]);
  expect(await messagesOf('13800000018')).toEqual([]);

  await pressText(t('_ai.share'));
  await pressText(t('weChatApp'));
  await waitFor(() => expect(JSON.stringify(chatApp)).toContain('pieces were sold'));
});

test('a question to the assistant’s server is neither logged nor counted against the client’s server line', async () => {
  await renderPage('AIPage', undefined, { login: LOGIN });
  const logInterceptor = jest.fn();
  netRequest.setRequestConfig({ logInterceptor });
  await ask('An error, please');
  await screen.findByText('The assistant can’t answer now.');
  const logged = JSON.stringify(logInterceptor.mock.calls);
  expect(logged).toContain(aiOps.saveMessage.id);
  expect(logged).not.toContain('/assistant/answer');
});

test('a question without an answer stays, and can be asked again without being stored twice', async () => {
  const service = await renderPage('AIPage', undefined, { login: LOGIN });
  await ask('An error, please');
  await screen.findByText('The assistant can’t answer now.');
  await pressText(t('_ai.retry'));
  await waitFor(() => expect(screen.getAllByText('An error, please')).toHaveLength(1));
  await screen.findByText('The assistant can’t answer now.');
  expect(service.callsOf(aiOps.saveMessage)).toHaveLength(1);
});

test('a price range is reported only while it is valid', async () => {
  const service = await renderPage('AIPage', undefined, { login: LOGIN });
  await pressText(t('_ai.setting'));
  const field = (bound: string) => screen.findByLabelText(`${t('_ai.prices')} ${bound}`);
  fireEvent.changeText(await field('start'), '50');
  // "100" begins with a number below the start.
  fireEvent.changeText(await field('end'), '1');
  expect((await field('end')).props.value).toBe('1');
  fireEvent.changeText(await field('end'), '100');
  fireEvent.changeText(await field('start'), '1-2');
  fireEvent(await field('start'), 'blur');
  expect((await field('start')).props.value).toBe('50');
  await pressText(t('_ai.save'));
  expect(service.callsOf(aiOps.saveShopInfo)).toEqual([]);
  await pressText(t('_ai.save'));
  await waitFor(() =>
    expect(service.callsOf(aiOps.saveShopInfo)[0]?.params['jsonParam']).toMatchObject({
      priceStart: '50',
      priceEnd: '100',
    }),
  );
});

test('the assistant stays off once it was switched off', async () => {
  await renderPage('MyCustomerService', undefined);
  const first = container.resolve(MyAssistantStore);
  await waitFor(() => expect(first.showAssistant).toBe(true));
  first.toggleAssistantSwitch(false);
  await waitFor(async () => {
    const next = container.resolve(MyAssistantStore);
    await next.loadSwitch();
    expect(next.showAssistant).toBe(false);
  });
});
