import { permissionMap } from '@client/contract/permissions';
import { fireEvent, screen } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';

test('the edit button passes the handler on, and showTab limits the tabs', async () => {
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
  await renderPage(
    'GoodsDetails',
    { id: '10003', initPage: { statisticTab: 'sale' } },
    { withoutRights: [permissionMap.goodsManage.detail.id] },
  );
  await screen.findByText('Sales trend');
  expect(screen.queryByText('To the bill')).toBeNull();
});
