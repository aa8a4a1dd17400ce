/*
 * Tests what the provider hands to components inside it, to components beside it and to code
 * outside React. `GlobalData` is module state that outlives an unmounted tree, so the order of
 * renders within the first test matters.
 */
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { FontScaleLevel } from '@client/base/theme/fontScale';
import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { usePDAScan } from '../scan/usePDAScan';
import { EText } from '../text/EText';
import { useCommonParams } from './commonParams';
import { GlobalData } from './GlobalData';
import type { ProviderValue } from './providerValue';
import { VAREdavider } from './VAREdavider';

/**
 * Flattening merges nested style arrays with later entries winning, which gives the size that
 * takes effect.
 */
const sizeOf = (text: string) => StyleSheet.flatten(screen.getByText(text).props.style).fontSize;

test("texts follow the host's font size, also in sheets outside the provider", () => {
  const labels = (place: string) => (
    <>
      <EText>{`plain ${place}`}</EText>
      <EText style={[{ fontSize: 10 }, { color: 'red' }]}>{`own ${place}`}</EText>
      <EText disableScale style={{ fontSize: 10 }}>{`fixed ${place}`}</EText>
    </>
  );
  const page = (value: ProviderValue) => (
    <>
      <VAREdavider value={value}>{labels('inside')}</VAREdavider>
      {labels('beside')}
    </>
  );
  // Has to come before a provider is mounted: later renders would find the value it left in
  // `GlobalData`.
  render(labels('alone'));
  expect(sizeOf('plain alone')).toBe(14);

  render(page({ fontScaleLevel: FontScaleLevel.Big }));
  screen.update(page({ fontScaleLevel: FontScaleLevel.Huge }));
  // The provider stores its value in a layout effect, after the render, so the outside texts need
  // one more render to see the last level. The factor is 1.3: 14 becomes 18.2 and 10 becomes 13,
  // while `disableScale` keeps 10.
  screen.update(labels('beside'));
  expect([sizeOf('plain beside'), sizeOf('own beside'), sizeOf('fixed beside')]).toEqual([14 * 1.3, 13, 10]);

  // For this host an explicit size stays 10, even inside the provider and at a larger level.
  render(page({ fontScaleLevel: FontScaleLevel.Big, appName: 'vareda' }));
  expect(sizeOf('own inside')).toBe(10);
});

test('code outside components can read the full theme and the network configuration', () => {
  let own: ProviderValue['theme'];
  function Page() {
    own = useCommonParams().theme;
    return null;
  }
  render(
    <VAREdavider value={{ theme: { primaryThemeColor: '#00707F' } }}>
      <Page />
    </VAREdavider>,
  );
  // Components get the theme as the host passed it; only the copy in `GlobalData` has the missing
  // color filled in.
  expect(own).toEqual({ primaryThemeColor: '#00707F' });
  expect(GlobalData.provider?.theme).toEqual({ primaryThemeColor: '#00707F', gradientColorEnd: '#FC8151' });
  expect(GlobalData.provider?.netWorkConfig?.baseURL).toMatch(/^http/);
});

test('a screen receives scans while the host is a handheld terminal', () => {
  const handler = jest.fn();
  function Page() {
    usePDAScan(handler);
    return null;
  }
  const page = (isPDA: boolean) => (
    <VAREdavider value={{ isPDA }}>
      <Page />
    </VAREdavider>
  );
  const scan = (code: unknown) => DeviceEventEmitter.emit('PDAScan', { code });
  render(page(false));
  scan('dropped');
  screen.update(page(true));
  scan(' JHD:5 ');
  scan(7);
  screen.unmount();
  scan('late');
  // The scans before the update and after the unmount are missing. The text arrives trimmed, and a
  // code that is not a string still calls the handler, with undefined.
  expect(handler.mock.calls).toEqual([[{ code: 'JHD:5' }], [{ code: undefined }]]);
});
