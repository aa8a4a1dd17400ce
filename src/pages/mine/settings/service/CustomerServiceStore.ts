/*
 * Keeps the menu of further service pages in the current language. The list is built at creation
 * and replaced on each language event, until dispose ends the listening.
 */
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { action, makeObservable, observable } from 'mobx';
import type { PlainRouteName } from '@/core/navigation/RouteParamList';

interface ServiceEntry {
  id: string;
  name: string;
  route: PlainRouteName;
}

const initMenuList = (): ServiceEntry[] => [
  { id: 'knowledge', name: i18n.t('_mine.knowledge'), route: 'KnowledgeWebView' },
];

/** The further service pages, named in the current language. */
export class CustomerServiceStore {
  /**
   * Observers notice only a new array, so entries must not be changed in place.
   */
  @observable.ref menuList = initMenuList();
  private readonly subscription = DeviceEventEmitter.addListener(EventTypes.ChangeTypeLanguage, () =>
    this.updateMenuList(),
  );

  constructor() {
    makeObservable(this);
  }

  @action updateMenuList() {
    this.menuList = initMenuList();
  }

  /**
   * Without this call the emitter would go on holding the store through its listener.
   */
  dispose() {
    this.subscription.remove();
  }
}
