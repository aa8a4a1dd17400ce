import 'reflect-metadata';
import { i18n } from '@client/base/i18n/i18n';
import english from '@client/base/i18n/packs/en.json';
import 'react-native-gesture-handler/jestSetup';
import { setUpLog } from '@client/base/log/kwlog';

setUpLog({ product: 'test', uploadUrl: '' });
i18n.translations.en = english;
