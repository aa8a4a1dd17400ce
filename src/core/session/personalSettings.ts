import { i18n } from '@client/base/i18n/i18n';
import type { KeyIn } from '@client/base/i18n/KeyIn';
import { localeTags } from '@client/base/i18n/locales';
import { assumed } from '@client/contract/assumed';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { Platform } from 'react-native';

export interface PersonalSettingItem {
  code: string;
  name: string;
  /** 1 on, 0 off. */
  value: number;
  /** Options of which the one with value 1 is chosen. */
  children?: PersonalSettingItem[];
  /** Not offered on this device. */
  hiden?: boolean;
}

export interface PersonalSettingGroup {
  title: string;
  data: PersonalSettingItem[];
}

export const SYSTEM_LANGUAGE = 'system_language';

/** Each language's name in that language, so that users can find theirs whatever the current language is. */
const languageNames: Partial<Record<string, string>> = {
  en: 'English',
  'zh-Hans': '简体中文',
  'zh-Hant': '繁體中文',
  ru: 'Русский',
  ko: '한국어',
  jp: '日本語',
  'pt-br': 'Português (Brasil)',
  my: 'မြန်မာဘာသာ',
};

const option = (code: string, name: string, value = 0): PersonalSettingItem => ({ code, name, value });

/**
 * A fresh copy of the default settings. Single settings can only be changed in the first group, so all of
 * them are in it.
 */
export function defaultPersonalSettings(): PersonalSettingGroup[] {
  const { t } = i18n;
  const isTablet = deviceInfoUtil.isPadSize() || deviceInfoUtil.isTablet;
  const isIOS = Platform.OS === 'ios';
  const item = (code: KeyIn<'_personalSetting'>, value: number, more: Partial<PersonalSettingItem> = {}) => ({
    code,
    name: t(`_personalSetting.${code}`),
    value,
    ...more,
  });

  return [
    {
      title: t('_personalSetting.title'),
      data: [
        item('language_preference', 1, {
          children: [
            option(SYSTEM_LANGUAGE, t('systemLanguage'), 1),
            ...localeTags.flatMap((tag) => (languageNames[tag] ? option(tag, languageNames[tag]) : [])),
          ],
        }),
        item('big_font_goods', 0),
        item('ipad_separate', 1, { hiden: !isTablet }),
        item('landscape_list_split', isTablet ? 1 : 0, { hiden: !isTablet }),
        item(assumed('landscape_detail_split'), isTablet ? 1 : 0, { hiden: !isTablet }),
        item(assumed('edit_bill_directly'), 0),
        item('add_goods_directly', 0),
        item(assumed('goods_merge_notice'), 0),
        item('selmates_keyboard', 0),
        item(assumed('auto_show_keyboard'), 0),
        item(assumed('show_goods_unit'), 1),
        item(assumed('scan_return_num_tip'), 0),
        item('check_goods_confirm', 1),
        item(assumed('scan_num'), 1, {
          children: [1, 2, 3, 5, 10].map((num) => option(`${num}`, `${num}`, num === 1 ? 1 : 0)),
        }),
        item(assumed('wms_auto_fill_owe'), 0),
        item('pda_mode', 0, { hiden: isIOS }),
        item('rfid_bill', 0, { hiden: isIOS }),
        item('rfid_manual', 0, { hiden: isIOS }),
        item(assumed('rfid_type'), 1, {
          hiden: isIOS,
          children: (['ybx', 'bf', 'ttySMT'] as const).map((code) =>
            option(code, t(`_personalSetting.rfid_${code}`)),
          ),
        }),
        // Hidden, since the client does not announce sales by voice.
        item('sale_voice_broadcast', 1, {
          hiden: true,
          children: [option('mandarin', t('_personalSetting.mandarin'), 1)],
        }),
      ],
    },
  ];
}

/** Merges stored values into the default settings. Settings that no longer exist are dropped. */
export function mergePersonalSettings(
  defaults: PersonalSettingGroup[],
  stored: PersonalSettingGroup[],
): PersonalSettingGroup[] {
  const storedItems = new Map(stored.flatMap(({ data }) => data).map((item) => [item.code, item]));
  const merge = (item: PersonalSettingItem): PersonalSettingItem => {
    const twin = storedItems.get(item.code);
    if (!twin) return item;
    if (!item.children || !twin.children) return { ...item, value: twin.value };
    const chosen = new Map(twin.children.map(({ code, value }) => [code, value]));
    const children = item.children.map((child) =>
      chosen.has(child.code) ? { ...child, value: chosen.get(child.code) || 0 } : child,
    );
    return { ...item, value: twin.value, children };
  };
  return defaults.map(({ title, data }) => ({ title, data: data.filter(({ hiden }) => !hiden).map(merge) }));
}

/** True only when the first group has the setting switched on. */
export const readPersonalSettingFlag = (groups: PersonalSettingGroup[] | undefined, code: string): boolean =>
  groups?.[0]?.data?.some((item) => item.code === code && item.value === 1) ?? false;
