/*
 * Lends the sticker package the app's image component, dialogs and loading indicator, adapted to
 * the interface it expects.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import type { HostServices } from '@client/touch-stickers/contract/TouchStickerContext';
import { Image } from 'react-native';

/** What the app lends to the sticker package. */
export const stickerServices: HostServices = {
  ImageClz: Image,
  Alert: {
    // A missing or empty title selects the dialog without one.
    alert: ({ title, message }) =>
      title ? alertHelper.alertWithTitle(title, message) : alertHelper.alert(message),
  },
  Toast: { loading: () => toast.loading(), dismiss: () => toast.dismissLoading() },
};
