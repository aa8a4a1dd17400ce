/*
 * Renders the page inside the app's navigation, presses its controls and reads back either the
 * current route or the rendered tree. The cases cover which tabs appear for given params and
 * rights, what the edit button hands on, how media open and where a bill started on a pad lands.
 * Seed style 10003 serves the first three, while the pad case takes the first style that the list
 * shows.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { permissionMap } from '@client/contract/permissions';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Image } from 'react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { styles } from '../../../../local-server/seed/goods';
import { MultiImgsMerge } from '../image-merge/MultiImgsMerge';

test('the edit button passes the handler on, and showTab limits the tabs', async () => {
  // Functions are equal only by reference, so the match below proves that this very handler
  // reaches the form's route.
  const enableStateChangeHandler = () => {};
  await renderPage('GoodsDetails', { id: '10003', showTab: ['detail'], enableStateChangeHandler });
  await screen.findByText('To the bill');
  expect(screen.queryByText('Statistics')).toBeNull();
  fireEvent.press(screen.getByLabelText('Edit'));
  expect(currentRoute()).toMatchObject({
    name: 'GoodsForm',
    params: { id: '10003', enableStateChangeHandler },
  });
});

test('with only the statistics right the page opens on the figures that initPage names', async () => {
  // initPage names no topTab here, so the page asks for the detail tab, which this user isn't
  // offered. The statistics must open all the same.
  await renderPage(
    'GoodsDetails',
    { id: '10003', initPage: { statisticTab: 'sale' } },
    { withoutRights: [permissionMap.goodsManage.detail.id] },
  );
  await screen.findByText('Sales trend');
  expect(screen.queryByText('To the bill')).toBeNull();
});

test('the page plays a video and opens the sheet that merges its pictures', async () => {
  // Reports a size of 3 by 4 at once, so that nothing waits for a real picture to load.
  jest.spyOn(Image, 'getSize').mockImplementation(async (_, onSize) => onSize?.(3, 4) as never);
  const videoUrl = 'https://videos.test/1.mp4';
  await renderPage(
    'GoodsDetails',
    { id: '10003' },
    {
      beforeLaunch: ({ state }) =>
        state
          .accountSet('7001')
          .table(styles)
          .change('10003', { videoDocs: [{ videoId: '1', coverUrl: '', videoUrl }] }),
    },
  );
  // The pager shows its pages once its width is known.
  fireEvent(await screen.findByText('Video'), 'layout', { nativeEvent: { layout: { width: 360 } } });
  fireEvent.press(await screen.findByLabelText('Video 1'));
  expect((await screen.findByTestId('video')).props.uri).toBe(videoUrl);
  await act(async () => void modalPortal.hide());

  fireEvent.press(await screen.findByText('Share'));
  fireEvent.press(await screen.findByText('Combine pictures'));
  // The video added above isn't among the three, because the share sheet hands over the file ids
  // of the pictures alone.
  await waitFor(() => expect(screen.UNSAFE_getByType(MultiImgsMerge).props.images).toHaveLength(3));
});

test('on a pad, a bill started from a style opens above both panes', async () => {
  await renderPage('GoodsList', undefined, { pad: true });
  fireEvent.press((await screen.findAllByText(/^K\d{4}-/))[0]!);
  fireEvent.press(await screen.findByText('To the bill'));
  fireEvent.press((await screen.findAllByTestId(/^num_.*_plus$/))[0]!);
  // The route is still the list's after the style and the quantities have opened beside it. It
  // changes once Add is pressed.
  expect(currentRoute().name).toBe('GoodsList');
  fireEvent.press(screen.getByText('Add'));
  await waitFor(() => expect(currentRoute().name).toBe('SaleBillForm'));
});
