/*
 * Creates or edits one tag in a form, saves it, and then has the caller refresh before it closes.
 * The form's values differ from a stored tag: the colour is wrapped in an object, the switch is
 * reversed and the type is a whole option. `initialValues` converts in one direction and `save` in
 * the other, so a new field has to be handled in both. An edit is not sent as it stands but is
 * first merged with a freshly loaded copy of the tag.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { mergeFields, OwnChanges } from '@client/base/util/ownChanges';
import { sameId } from '@client/base/util/sameId';
import { LabelTypeEnum, MAX_LABEL_LENGTH, type SysLabel } from '@client/contract/colorTags';
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { ActionButton } from '../controls/ActionButton';
import { TallSheet } from '../dialogs/TallSheet';
import { Form, FormItem } from '../form/Form';
import { InputForm } from '../form/InputForm';
import { SelectForm } from '../form/SelectForm';
import { SwitchForm } from '../form/toggleForms';
import { useCustomForm } from '../form/useCustomForm';
import { ColorForm } from './ColorForm';
import { getListSysLabel, saveSysLabel } from './colorTagApi';

const { t } = i18n;

export interface LabelTypeOption {
  id: LabelTypeEnum;
  name: string;
}

/** The types that the kit's editor offers by default. */
export const LabelTypes = (): LabelTypeOption[] => [
  { id: LabelTypeEnum.saleInOweMode, name: t('owedGoodsType') },
];

export interface ColorTagSettingProps {
  viewType: 'create' | 'edit';
  /** The edited tag. */
  info?: SysLabel;
  /** The preset type of a new tag. */
  labelType?: LabelTypeEnum;
  /**
   * The options of the type field; `LabelTypes()` when absent.
   */
  labelTypes?: readonly LabelTypeOption[];
  title?: string;
  /** Shows the switch that enables and disables the tag. */
  hasDisablePermission?: boolean;
  /** Called after a successful save. */
  refresh?(): void;
}

interface TagValues {
  /**
   * An object because `ColorForm` reads and reports its value in this shape.
   */
  code: { color: string };
  /** The switch: 1 is enabled, the opposite of a tag's `flag`. */
  flag: number;
  name: string;
  /**
   * The whole option; `save` sends only its id.
   */
  labelType: LabelTypeOption;
}

/**
 * The part of a tag that the editor can change, with `flag` and `labelType` as numbers. `save`
 * builds its `tag` in the same shape, so a stored "1" and a 1 from the form do not pass for
 * different values.
 */
const fieldsOf = ({ code, flag, name, labelType }: SysLabel) => ({
  code,
  flag: Number(flag),
  name,
  labelType: Number(labelType),
});

export function showColorTagSetting(props: ColorTagSettingProps): void {
  const sheet = slideModal.show(<ColorTagSetting {...props} onClose={() => sheet.hide()} />, {
    maskClosable: false,
  });
}

/** The sheet that creates or edits a tag. */
export function ColorTagSetting(props: ColorTagSettingProps & { onClose(): void }) {
  const { viewType, info, labelTypes = LabelTypes(), hasDisablePermission, onClose } = props;
  const [form] = useCustomForm<TagValues>();
  const isEditing = viewType === 'edit';
  // Made once from the tag as it was when the sheet opened, so that later renders keep the same
  // starting point for the merge. A new tag has none.
  const [changes] = useState(() => info && new OwnChanges(fieldsOf(info), mergeFields()));

  // An edited tag keeps its own type and a new one gets the preset. If the type is not among the
  // options, the field starts empty and its rule asks for a choice.
  const type = isEditing ? info?.labelType : props.labelType;
  // `flag` 1 gives 0 for the switch. A new tag has no `flag`, so the comparison with 1 fails and
  // the switch starts at 1, enabled.
  const initialValues: Partial<TagValues> = {
    flag: Number(info?.flag) === 1 ? 0 : 1,
    labelType: labelTypes.find(({ id }) => id === Number(type)),
    ...(info && { name: info.name, code: { color: info.code } }),
  };

  async function save() {
    // An invalid form shows its messages.
    if (!(await form.validateFields().catch(() => undefined))) return;
    // Includes `flag` when its switch is not shown, so a disabled tag stays disabled.
    const { code, flag, name, labelType }: TagValues = form.getFieldsValue(true);
    // Turns the switch back: 0 becomes `flag` 1, anything else `flag` 0. The rule for the name
    // refuses mere spaces, so trimming cannot leave it empty.
    const tag = { code: code.color, flag: flag === 0 ? 1 : 0, name: name.trim(), labelType: labelType.id };
    const { ok } = await runWithLoading(
      async () => {
        // A new tag is sent without an id, and there is nothing to merge it with.
        if (!isEditing || !info) return saveSysLabel({ jsonParam: tag });
        // Others may have changed the tag since the list was loaded.
        const { data } = await getListSysLabel({ pageSize: 0, jsonParam: { labelType: info.labelType } });
        const stored = data?.rows.find(({ id }) => sameId(id, info.id));
        // Puts the user's changes on the tag as it is stored now. If the tag is no longer in the
        // list, the form's values are sent whole. Neither shape carries an id, so it is added when
        // saving.
        const merged = (stored && changes?.putOn(fieldsOf(stored), tag)) ?? tag;
        return saveSysLabel({ jsonParam: { ...merged, id: info.id } });
      },
      { success: t('saved') },
    );
    // After a failed save the sheet stays open with everything that was entered, so the user can
    // try again.
    if (!ok) return;
    props.refresh?.();
    onClose();
  }

  return (
    <TallSheet title={props.title ?? t(isEditing ? 'editLabel' : '_colorTag.new')} onClose={onClose}>
      <ScrollView keyboardShouldPersistTaps="handled">
        <Form form={form} initialValues={initialValues}>
          <FormItem name="code" rules={[{ required: true, message: t('colorFieldHint') }]}>
            <ColorForm />
          </FormItem>
          {hasDisablePermission && (
            <FormItem name="flag" label={t('enableEntry')}>
              <SwitchForm accessibilityLabel={t('enableEntry')} />
            </FormItem>
          )}
          <FormItem
            required
            name="name"
            label={t('colorTagName')}
            rules={[{ required: true, whitespace: true, message: t('enterName') }]}
          >
            <InputForm maxLength={MAX_LABEL_LENGTH} placeholder={t('enterName')} />
          </FormItem>
          <FormItem
            required
            name="labelType"
            label={t('colorTagType')}
            rules={[{ required: true, message: t('selectTagType') }]}
          >
            <SelectForm options={labelTypes} placeholder={t('selectTagType')} />
          </FormItem>
        </Form>
      </ScrollView>
      <ActionButton size="large" title={t('confirmPrefix').trim()} buttonStyle={styles.save} onPress={save} />
    </TallSheet>
  );
}

const styles = StyleSheet.create({ save: { marginHorizontal: 10, marginVertical: 6 } });
