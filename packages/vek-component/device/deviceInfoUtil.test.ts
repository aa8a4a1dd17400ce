test.each([
  ['a phone that is held sideways', 780, 360, false],
  ['an unfolded phone', 700, 840, true],
])('%s while it starts', (_, width, height, isTablet) => {
  jest.isolateModules(() => {
    const { Dimensions } = jest.requireActual<typeof import('react-native')>('react-native');
    Dimensions.set({ window: { width, height, scale: 2, fontScale: 1 } });
    const { deviceInfoUtil } = jest.requireActual<typeof import('./deviceInfoUtil')>('./deviceInfoUtil');
    expect(deviceInfoUtil.isTablet).toBe(isTablet);
  });
});
