/*
 * Lets the user choose a commission's method, rule and, for one method, type, each from a group of
 * chips filled from the user's dictionary. Taps change only the local `chosen` state, from which
 * the groups and their highlighted chips are derived on each render. `confirm` walks the same
 * groups, so it requires a choice in exactly those that are on screen. It then passes the codes
 * and a readable description to `callback`, and does not close the sheet itself.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import type { DictEntry } from '@client/contract/session';
import { ChoiceText } from '@client/vek-component/text/ChoiceText';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { BottomActionBtn } from '@/components/bottom-action-btn/BottomActionBtn';
import { UserStore } from '@/core/session/UserStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BottomModalLayout } from './BottomModalLayout';
import { type CommissionRule, optionId } from './formItem';

export interface ChosenRule {
  /** A description of the choices, for display. */
  desc: string;
  /**
   * Holds a code for each group that was shown at confirmation, and no others.
   */
  val: CommissionRule;
}

export interface RuleSelectViewProps {
  defaultValue?: CommissionRule;
  /**
   * Called only when each shown group has a valid choice.
   */
  callback(chosen: ChosenRule): void;
}

/** Only commissions with this method have types. */
const METHOD_WITH_TYPES = '1';

/**
 * Makes codes comparable as text: 1 and '1' both give '1', 0 gives '0', and null or undefined
 * gives ''.
 */
const textOf = (code: unknown) => String(code ?? '');

export const RuleSelectView = observer(function RuleSelectView(props: RuleSelectViewProps) {
  const { defaultValue = {}, callback } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const dict = useGlobalData(UserStore).basicDictModel;
  // `defaultValue` only sets the start; a different one passed later does not replace the user's
  // choices.
  const [chosen, setChosen] = useState(defaultValue);

  // The order here is the order on screen, in the checks and in the description. A group whose
  // dictionary is absent shows no chips and cannot be confirmed.
  const groups: { part: keyof CommissionRule; title: string; choices?: DictEntry[] }[] = [
    { part: 'method', title: t('_form.calcMethod'), choices: dict.dict_perfCalcMethod },
    {
      part: 'rule',
      title: t('_form.calcRule'),
      choices: dict.dict_perfCalcRuleNew ?? dict.dict_perfCalcRule,
    },
  ];
  // Evaluated on each render, so the type group comes and goes as soon as another method is
  // tapped.
  if (textOf(chosen.method) === METHOD_WITH_TYPES) {
    groups.push({ part: 'type', title: t('_form.calcType'), choices: dict.dict_perfCalcType });
  }

  function confirm() {
    const names: string[] = [];
    // Built anew rather than copied from `chosen`, which keeps a type after the method has
    // changed. If `chosen` is { method: '2', rule: '5', type: '3' }, the result is { method: '2',
    // rule: '5' }.
    const val: CommissionRule = {};
    for (const { part, title, choices = [] } of groups) {
      // Looking the code up in the dictionary also rejects a default value that is no longer among
      // the choices. The first group without a match is named in the toast, and nothing is passed
      // on.
      const choice = choices.find((one) => optionId(one) === textOf(chosen[part]));
      if (!choice) {
        toast.show(t('selectedHintPrefix') + title);
        return;
      }
      names.push(choice.name);
      val[part] = chosen[part];
    }
    // Names A, B and C become 'A->B->C'.
    callback({ desc: names.join('->'), val });
  }

  return (
    <BottomModalLayout title={t('staffCommission.ruleType')}>
      <ScrollView contentContainerStyle={styles.groups}>
        {groups.map(({ part, title, choices = [] }) => (
          <View key={part}>
            <EText style={styles.title}>{title}</EText>
            <View style={styles.chips}>
              {choices.map((choice) => {
                // The same comparison as in `confirm`, so the highlighted chip is the one that
                // will be found there.
                const isChosen = optionId(choice) === textOf(chosen[part]);
                return (
                  <Pressable
                    key={optionId(choice)}
                    accessibilityRole="radio"
                    aria-checked={isChosen}
                    style={[styles.chip, isChosen && styles.chosen]}
                    onPress={() => setChosen({ ...chosen, [part]: choice.sid ?? choice.id })}
                  >
                    <ChoiceText isChosen={isChosen} style={styles.text} chosenStyle={styles.chosenText}>
                      {choice.name}
                    </ChoiceText>
                  </Pressable>
                );
              })}
            </View>
          </View>
        ))}
      </ScrollView>
      <BottomActionBtn text={t('confirm')} onPress={confirm} />
    </BottomModalLayout>
  );
});

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    groups: { padding: space.hSpacingSm, gap: 12 },
    title: { marginBottom: 8, fontSize: 14, color: colors.primaryInfoColor },
    chips: { flexDirection: 'row', flexWrap: 'wrap' },
    chip: {
      minWidth: '31%',
      maxWidth: '98%',
      minHeight: 36,
      marginHorizontal: '1%',
      marginBottom: 6,
      padding: 6,
      justifyContent: 'center',
      borderRadius: 6,
      backgroundColor: '#F7F7F7',
    },
    chosen: { backgroundColor: colors.primaryThemeColor },
    text: { fontSize: 13, textAlign: 'center', color: '#222222' },
    chosenText: { color: '#ffffff', fontWeight: '700' },
  });
