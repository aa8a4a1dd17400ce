import { touchStickerOps } from '@client/contract/touchStickers';
import { act, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { stickerLink } from './stickerLink';

test('a sticker is bound to a shop, and its page replaces the form', async () => {
  const service = await renderPage('TouchStickerBind', { code: 'S1' });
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

  service.loseAnswer(touchStickerOps.bind);
  await pressText('Bind');
  await waitFor(() =>
    expect(currentRoute()).toEqual({ name: 'WebView', params: { url: stickerLink('S1') } }),
  );
  expect([...service.state.stickers]).toEqual([['S1', { epid: '7001', shopId: '1' }]]);
  await act(async () => masterNavigator.dispatch({ type: 'GO_BACK' }));
  expect(currentRoute().name).not.toBe('TouchStickerBind');
});
