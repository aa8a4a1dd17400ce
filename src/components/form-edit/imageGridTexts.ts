import { i18n } from '@client/base/i18n/i18n';

const keys = {
  cancelText: 'lJhWsw',
  pleaseSelect: 'C7bVDA',
  photograph: 'Ws0pbQ',
  selectFromAlbum: 'v39k9w',
  unableToUseCamera: 'i3/yEw',
  settingAllowCamera: 'CYTnLQ',
  unableToUsePhotoAlbum: 'QZWHlQ',
  settingAllowPhotos: 'bVRoAQ',
  cameraNotGranted: '7saH1A',
  toSettingAllowAccess: 'Wbb2/w',
  goToSetting: 'CEQGRA',
  cancelToSetting: 'ObUjvQ',
};

export type ImageGridTexts = Record<keyof typeof keys, string>;

export const CHOOSE_IMAGE_GRID_VIEW = {
  get textDict(): ImageGridTexts {
    return Object.fromEntries(
      Object.entries(keys).map(([name, key]) => [name, i18n.t(key)]),
    ) as ImageGridTexts;
  },
  get loadingLabelText(): string {
    return `${i18n.t('gnewXw')}...`;
  },
};
