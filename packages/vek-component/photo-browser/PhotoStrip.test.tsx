import { render } from '@testing-library/react-native';
import { PhotoStrip } from './PhotoStrip';

const mockWorklets: { __closure?: object }[] = [];
jest.mock('react-native-reanimated', () => {
  const library = jest.requireActual('react-native-reanimated');
  return {
    __esModule: true,
    ...library,
    default: library.default,
    useAnimatedStyle(worklet: { __closure?: object }) {
      mockWorklets.push(worklet);
      return library.useAnimatedStyle(worklet);
    },
  };
});

test('animated styles capture only what can be copied to the UI thread', () => {
  render(<PhotoStrip photos={['a.jpg', 'b.jpg']} initial={0} frame={{ width: 300, height: 600 }} />);
  const captured = mockWorklets.flatMap(({ __closure }) => Object.values(__closure ?? {}));
  expect(captured.length).toBeGreaterThan(0);
  expect(captured.filter((value) => typeof value === 'object' && !('value' in value))).toEqual([]);
});
