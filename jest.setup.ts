import 'reflect-metadata';
import { i18n } from '@client/base/i18n/i18n';
import english from '@client/base/i18n/packs/en.json';
import 'react-native-gesture-handler/jestSetup';
import { setUpLog } from '@client/base/log/kwlog';

setUpLog({ product: 'test', uploadUrl: '' });
i18n.translations.en = english;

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

// The stack navigator reads this deprecated API when it loads, which would print a warning in every screen test.
const { warn } = console;
console.warn = (message, ...rest) => {
  if (!String(message).startsWith('InteractionManager has been deprecated')) warn(message, ...rest);
};
