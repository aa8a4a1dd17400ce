/*
 * Ties the text slots of the photo dialogs to translation keys and looks the words up at each
 * read, so that they follow the language set at that moment.
 */
import { i18n } from '@client/base/i18n/i18n';

const keys = {
  cancelText: 'cancelButton',
  pleaseSelect: 'selectPrefix',
  photograph: 'takePhoto',
  selectFromAlbum: 'chooseFromAlbum',
  unableToUseCamera: 'formCameraUnavailable',
  settingAllowCamera: 'allowCameraInSettings',
  unableToUsePhotoAlbum: 'albumNotOpened',
  settingAllowPhotos: 'allowPhotosInSettings',
  cameraNotGranted: 'cameraNotAllowedYet',
  toSettingAllowAccess: 'allowAccessInSettings',
  goToSetting: 'openSettings',
  cancelToSetting: 'close',
} as const;

/**
 * Derived from `keys`, so a new slot needs nothing more than an entry there.
 */
export type ImageGridTexts = Record<keyof typeof keys, string>;

export const CHOOSE_IMAGE_GRID_VIEW = {
  // A new object at each read: a caller that keeps it also keeps its language.
  get textDict(): ImageGridTexts {
    // `Object.fromEntries` forgets which names it was given, hence the cast.
    return Object.fromEntries(
      Object.entries(keys).map(([name, key]) => [name, i18n.t(key)]),
    ) as ImageGridTexts;
  },
  get loadingLabelText(): string {
    return `${i18n.t('processing')}...`;
  },
};
