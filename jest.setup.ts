import { configure } from '@testing-library/react-native/build/config';
import 'reflect-metadata';
import { i18n } from '@client/base/i18n/i18n';
import english from '@client/base/i18n/packs/en.json';
import 'react-native-gesture-handler/jestSetup';
import { setUpLog } from '@client/base/log/kwlog';
import { defaultConfig } from '@client/base/request/requestConfig';
import { Dimensions } from 'react-native';

setUpLog({ product: 'test', uploadUrl: '' });
i18n.translations.en = english;

// The preset simulates a text size of 200 %.
Dimensions.set({
  window: { ...Dimensions.get('window'), fontScale: 1 },
  screen: { ...Dimensions.get('screen'), fontScale: 1 },
});

// Jest does no layout, so lists get a fixed window size.
jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => {
  const list = () => ({ x: 0, y: 0, width: 400, height: 900 });
  return {
    ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
    measureParentSize: list,
    measureFirstChildLayout: list,
    measureItemLayout: () => ({ ...list(), height: 100 }),
  };
});

/** Expected in every screen test, so they would only hide real warnings. */
const KNOWN_WARNINGS = [
  // The stack navigator reads this API when it loads.
  'InteractionManager has been deprecated',
  // "HomeTab" names both the tab navigator and its first tab.
  'Found screens with the same name nested',
  // Pages return their results through callbacks in the route parameters.
  'Non-serializable values were found',
  // Real responses arrive outside `act`.
  'not wrapped in act',
];
for (const level of ['warn', 'error'] as const) {
  const print = console[level];
  console[level] = (message, ...rest) => {
    if (!KNOWN_WARNINGS.some((known) => String(message).includes(known))) print(message, ...rest);
  };
}

// Responses come over real HTTP, which can take longer than the default second on a busy machine.
configure({ asyncUtilTimeout: 15_000 });
// A request that is given up and repeated would miss the response that a test has prepared.
defaultConfig.timeout = 60_000;
