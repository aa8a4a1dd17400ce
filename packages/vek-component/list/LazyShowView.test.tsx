import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { render, screen } from '@testing-library/react-native';
import { VAREdavider } from '../provider/VAREdavider';
import { usePDAScan } from '../scan/usePDAScan';
import { LazyShowView } from './LazyShowView';

test('only the shown tab receives scans', () => {
  const scans: string[] = [];
  function Tab({ name }: { name: string }) {
    usePDAScan(({ code }) => scans.push(`${name} ${code}`));
    return null;
  }
  const tabs = (currentIndex: number) => (
    <VAREdavider value={{ isPDA: true }}>
      <LazyShowView
        currentIndex={currentIndex}
        components={[<Tab key="first" name="first" />, <Tab key="second" name="second" />]}
      />
    </VAREdavider>
  );
  render(tabs(0));
  screen.update(tabs(1));
  DeviceEventEmitter.emit('PDAScan', { code: 'a' });
  screen.update(tabs(0));
  DeviceEventEmitter.emit('PDAScan', { code: 'b' });
  expect(scans).toEqual(['second a', 'first b']);
});
