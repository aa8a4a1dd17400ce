/*
 * Drives the tab view through presses and simulated drags, and reads the result from the selected
 * tab's test ID or from the click callback. No layout events are fired, so the drags work with
 * offsets alone.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { TabsView, type TabsViewProps } from './TabsView';

const items = ['Goods', 'Bills', 'Staff'].map((title) => ({ key: title, item: { title } }));
const view = (props: Partial<TabsViewProps<{ title: string }>>) => <TabsView items={items} {...props} />;
/**
 * `getByRole` throws unless exactly one tab is selected, so this also proves that there is a
 * single active tab.
 */
const selected = () => screen.getByRole('tab', { selected: true }).props.testID;

test('works uncontrolled, or controlled by a caller that may refuse a tab', () => {
  const onTabItemClick = jest.fn();
  render(view({ onTabItemClick }));
  fireEvent.press(screen.getByText('Bills'));
  expect(onTabItemClick).toHaveBeenCalledWith(1, items[1]);
  screen.update(view({ onTabItemClick }));
  expect(selected()).toBe('tab-item_1');

  screen.update(view({ activeItemIndex: 2 }));
  expect(selected()).toBe('tab-item_2');
  // The caller keeps passing 2 after the press on Goods, which amounts to refusing it, so Staff
  // must stay selected.
  fireEvent.press(screen.getByText('Goods'));
  screen.update(view({ activeItemIndex: 2 }));
  expect(selected()).toBe('tab-item_2');
});

test('a long drag moves to the next tab, and a short one snaps back', () => {
  const onTabItemClick = jest.fn();
  render(
    view({
      onTabItemClick,
      distanceToChangeTab: 50,
      children: items.map(({ key }) => <Text key={key}>page</Text>),
    }),
  );
  // The drag starts at 0, so `to` is also the distance covered. Against the limit of 50, 40 stays
  // on the page and 60 moves on.
  const drag = (to: number) => {
    const pages = screen.getByTestId('content-scroll-view');
    fireEvent(pages, 'scrollBeginDrag', { nativeEvent: { contentOffset: { x: 0 } } });
    fireEvent(pages, 'scrollEndDrag', { nativeEvent: { contentOffset: { x: to } } });
  };
  drag(40);
  expect(onTabItemClick).not.toHaveBeenCalled();
  drag(60);
  expect(onTabItemClick).toHaveBeenCalledWith(1, items[1]);
});

test('a badge of 0 is hidden', () => {
  const counted = [0, 3].map((badge) => ({ key: badge, item: { title: 'Bills', badge } }));
  render(<TabsView items={counted} />);
  // The badge of 3 shows that badges are drawn at all; otherwise the check for 0 would pass
  // without proving anything.
  screen.getByText('3');
  // A bare 0 outside a text component crashes on a device, and queries don't find it.
  expect(JSON.stringify(screen.toJSON())).not.toContain('"0"');
});
