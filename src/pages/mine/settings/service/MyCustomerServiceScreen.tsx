/*
 * Shows customer service as a web page, with a header that leads to the chat and a switch for the
 * assistant. The web page waits until loadAddress has made sure that the store has an address.
 * From then on its messages can open the chat or save an image, both through the store.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import type { WebPage, WebPageMessage } from '@client/platform/web-view/types';
import { observer } from 'mobx-react-lite';
import { useCallback, useRef } from 'react';
import { View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { SwitchRow } from '@/components/setting-rows/SettingRow';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import { knownPageEvent } from '@/pages/web-view/knownPageEvent';
import { WebPageView } from '@/pages/web-view/WebPageView';
import { useStyles } from '@/theme/withPropsStyles';
import { MyAssistantStore } from './MyAssistantStore';

/**
 * The values have to equal the eventType that the web page sends.
 */
export enum MyCustomerServiceWebEventType {
  customerService = 'customerService',
  saveImage = 'saveImage',
}

const CustomerService = observer(function CustomerService() {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const store = useLocalStore<MyAssistantStore>();
  const { bottom } = useInsets();
  // Null while the web page is not mounted, for example during loading.
  const page = useRef<WebPage>(null);

  const loadAddress = useCallback(async () => {
    // Only the address of the help centre needs the sales contact.
    if (!store.webUrl) await store.getSaller();
    // The address is still empty if the contact or the help centre's address is missing. Throwing
    // makes the load fail instead of opening an empty address.
    if (!store.webUrl) throw new Error(t('pageFailed'));
  }, [store, t]);

  // Messages with another event type are ignored. A rejected image is told to the user in a toast.
  function onMessage(message: WebPageMessage) {
    const { eventType, data } = knownPageEvent(message);
    if (eventType === MyCustomerServiceWebEventType.customerService) store.gotoChatScreen();
    if (eventType === MyCustomerServiceWebEventType.saveImage)
      store.saveImage(data).catch((error: Error) => toast.show(error.message));
  }

  // Going back is tried inside the web page first: done gets false if goBack reports a step, and
  // true if it does not or no page is mounted. The switch shows showAssistant, so the device
  // parameter alone can turn it on, and a check account sees it off.
  return (
    <View style={[styles.page, { paddingBottom: bottom }]}>
      <NavigationHeader
        titleItem={t('onlineCustomerService')}
        onGoBack={(done) => done(!page.current?.goBack())}
        rightItem={t('_settings.chat')}
        onRightItemClick={() => store.gotoChatScreen()}
      />
      <SwitchRow
        label={t('_settings.assistant')}
        isOn={store.showAssistant}
        onChange={(isOn) => store.toggleAssistantSwitch(isOn)}
      />
      <WhenLoaded load={loadAddress}>
        <WebPageView ref={page} url={store.webUrl} onMessage={onMessage} />
      </WhenLoaded>
    </View>
  );
});

export const MyCustomerServiceScreen = withLocalStore(CustomerService, MyAssistantStore);
