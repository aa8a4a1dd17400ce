/*
 * Walks through the binding form as a user would: no shop chosen, a server error, then a lost
 * answer. The local service's state shows what was really stored.
 */
import { getNetworkConfig } from '@client/base/config/networkConfig';
import { touchStickerOps } from '@client/contract/touchStickers';
import { act, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';

test('a sticker is bound to a shop, and its page replaces the form', async () => {
  const service = await renderPage('TouchStickerBind', { code: 'S=1' });
  await pressText('Bind');
  await screen.findByText('Please choose a shop first');
  await pressText('Confirm');

  await pressText('Please choose');
  await pressText('四季青总店');
  await pressText('Confirm');
  service.fail(touchStickerOps.bind, { code: -1, msg: 'Busy' });
  await pressText('Bind');
  await screen.findByText('Busy');
  await pressText('Confirm');

  // The answer is lost on this attempt, yet the sticker's page must open and exactly one binding
  // must be stored.
  service.loseAnswer(touchStickerOps.bind);
  await pressText('Bind');
  // The `=` inside the code stays as it is, because the link does not encode it.
  const url = `${getNetworkConfig().amktwebUrl}/qvtag/#/link?code=S=1`;
  await waitFor(() => expect(currentRoute()).toEqual({ name: 'WebView', params: { url } }));
  expect([...service.state.stickers]).toEqual([['S=1', { epid: '7001', shopId: '1' }]]);
  // Going back must not return to the form, where the sticker could be bound again.
  await act(async () => masterNavigator.dispatch({ type: 'GO_BACK' }));
  expect(currentRoute().name).not.toBe('TouchStickerBind');
});
