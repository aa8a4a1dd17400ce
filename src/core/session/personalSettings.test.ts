/*
 * Checks how stored personal settings are combined with the defaults, and how a flag is read from
 * the result.
 */
import { mergePersonalSettings, type PersonalSettingItem, readPersonalSettingFlag } from './personalSettings';

const item = (code: string, value: number, more: Partial<PersonalSettingItem> = {}) => ({
  code,
  name: code,
  value,
  ...more,
});

test('stored values are merged into the available settings, and options are matched by code', () => {
  const defaults = [
    {
      title: 'now',
      data: [
        item('pda_mode', 0),
        item('hidden', 1, { hiden: true }),
        item('language', 1, { children: [item('system', 1), item('en', 0), item('new', 0)] }),
      ],
    },
    { title: 'second', data: [item('kept', 1)] },
  ];
  // Items are looked up by code across all stored groups, so `pda_mode` is found although its
  // group has another title. `gone` has no default and `hidden` is not offered, so both disappear.
  // `new` is missing from the stored options and keeps its default 0.
  const stored = [
    { title: 'before', data: [item('gone', 1), item('hidden', 1)] },
    {
      title: 'other',
      data: [item('pda_mode', 1), item('language', 1, { children: [item('system', 0), item('en', 1)] })],
    },
  ];

  const merged = mergePersonalSettings(defaults, stored);
  expect(merged).toEqual([
    {
      title: 'now',
      data: [
        item('pda_mode', 1),
        item('language', 1, { children: [item('system', 0), item('en', 1), item('new', 0)] }),
      ],
    },
    { title: 'second', data: [item('kept', 1)] },
  ]);
  expect(readPersonalSettingFlag(merged, 'pda_mode')).toBe(true);
  // `kept` has value 1 but stands in the second group, where flags are not looked for.
  expect(readPersonalSettingFlag(merged, 'kept')).toBe(false);
});
