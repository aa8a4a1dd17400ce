export interface PersonalSettingItem {
  code: string;
  name: string;
  /** 1 on, 0 off. */
  value: number;
  /** Options of which the one with value 1 is chosen. */
  children?: PersonalSettingItem[];
  hiden?: boolean;
}

export interface PersonalSettingGroup {
  title: string;
  data: PersonalSettingItem[];
}
