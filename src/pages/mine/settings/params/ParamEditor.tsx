/*
 * Edits one parameter, either by picking from a list or by typing a value. ParamEditor loads the
 * parameter into the store it is given, and ParamValues then draws what the store holds. Both ways
 * of editing end in the same handler, which may ask a question before it saves. A choice is saved
 * as soon as it is pressed, while typed text waits for the button.
 */
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import type { OfferedParamCode } from '@client/contract/offeredParams';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { BottomActionBtn } from '@/components/bottom-action-btn/BottomActionBtn';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { CheckRow, SettingRow } from '@/components/setting-rows/SettingRow';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import { ParamEditType } from '@/core/params/ParamSettingStore';
import { useStyles } from '@/theme/withPropsStyles';
import type { ParamValueStore } from './ParamValueStore';
import { paramName } from './paramTree';

interface ParamEditorProps {
  store: ParamValueStore;
  code: OfferedParamCode;
  /**
   * Passed on to the card in both forms of the editor.
   */
  caption?: string;
}

const ParamValues = observer(function ParamValues({ store, code, caption }: ParamEditorProps) {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  async function onValueChange(sid: string) {
    const { ok, value: question } = await runWithLoading(() => store.loadQuestion(sid));
    // If the question cannot be loaded, nothing is saved, since the user would miss the warning.
    // No question means saving straight away, and a declined one stops here.
    if (!ok || (question && !(await askToConfirm(question)))) return;
    // The store throws for a missing permission or an unacceptable value, and the success text is
    // then not shown.
    await runWithLoading(() => store.changeParamValue({ sid }), { success: t('changesSaved') });
  }

  // `editType` depends on the store's code, which loading sets. That is why this component is
  // placed inside WhenLoaded.
  if (store.editType === ParamEditType.ParamEditTypeInput) {
    return (
      <>
        <SettingCard caption={caption}>
          <SettingRow label={paramName(code)}>
            <ETextInput
              aria-label={paramName(code)}
              autoFocus
              placeholder="…"
              style={styles.input}
              value={store.typedText}
              onChangeText={(text) => store.setTypedText(text)}
            />
          </SettingRow>
        </SettingCard>
        <BottomActionBtn
          text={t('save')}
          style={styles.button}
          onPress={() => onValueChange(store.typedText.trim())}
        />
      </>
    );
  }
  // The tick moves only after the server has accepted the value, because `checked` is updated
  // after the request. A failed save leaves the old choice ticked.
  return (
    <SettingCard caption={caption}>
      {store.paramsValues.map(({ sid, name, checked }) => (
        <CheckRow key={sid} role="radio" label={name} checked={checked} onPress={() => onValueChange(sid)} />
      ))}
    </SettingCard>
  );
});

/** Loads one parameter and shows its choices, or a field for its value. */
export function ParamEditor(props: ParamEditorProps) {
  const { store, code } = props;
  // Keeps the same function between renders, so that redrawing alone does not hand WhenLoaded a
  // new load. Another store or code does.
  const load = useCallback(() => store.loadDefaultValue(code), [store, code]);
  return (
    <WhenLoaded load={load}>
      <ParamValues {...props} />
    </WhenLoaded>
  );
}
