/*
 * Runs the guide hooks and the overlay together under fake timers, with `measureInWindow` mocked
 * to play back target positions. The second entry has no ref, so each poll makes one mocked call.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text, View } from 'react-native';
import { RenderGuide } from './RenderGuide';
import { useGuideTargets } from './useGuideTargets';
import { useNewGuide } from './useNewGuide';

const guides = [
  { title: 'Tap to set the column', width: 200 },
  { title: 'Has no target', width: 200 },
];

function Screen() {
  const guider = useNewGuide({ guides });
  const targetRef = useGuideTargets(guider);
  guider.setRender(() => <Text>Copy</Text>, { index: 0 });
  return (
    <View>
      <View ref={targetRef(0)} />
      <RenderGuide guider={guider} />
    </View>
  );
}

const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('the guide appears once its target stands still, and never again after it was closed', async () => {
  jest.useFakeTimers();
  // The polls at 500 and 1000 ms see the top change, from nothing to 300 and then to 100. The
  // third sees 100 again, which shows the guide.
  const tops = [300, 100, 100];
  const measure = jest.spyOn(View.prototype as unknown as View, 'measureInWindow');
  measure.mockImplementation((tell) => tell(10, tops.shift()!, 40, 30));
  const { unmount } = render(<Screen />);
  await wait(0);
  await wait(1000);
  expect(screen.queryByText('Copy')).toBeNull();

  await wait(500);
  screen.getByText('Copy');
  // The centre is 10 + 20 = 30, so left would be -70 and is clamped to 0; top is 100 + 30 + 40.
  expect(screen.getByTestId('guide-tip')).toHaveStyle({ left: 0, top: 170 });
  fireEvent.press(screen.getByText('Got it'));
  expect(screen.queryByText('Copy')).toBeNull();

  unmount();
  render(<Screen />);
  await wait(0);
  await wait(2000);
  expect(measure).toHaveBeenCalledTimes(3);
  jest.useRealTimers();
});
