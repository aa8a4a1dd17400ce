import { i18n } from '@client/base/i18n/i18n';
import type { NavRightItem } from '@/components/entity-picker/EntitysSelectBaseStore';

export const addButton = (screen: NavRightItem['screen'], isAllowed = true): NavRightItem => ({
  key: 'add',
  title: i18n.t('add').trim(),
  screen,
  hide: !isAllowed,
});
