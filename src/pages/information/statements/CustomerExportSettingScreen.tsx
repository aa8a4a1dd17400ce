/*
 * Loads the export templates and lets the user pick one, marking the template that is already in
 * use. The result travels through a ref: a press stores the template and goes back, and the
 * listener for leaving the page hands over whatever the ref holds. The body follows one state
 * value that stands for loading, failure, an empty answer or the list.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import type { StatementTemplate } from '@client/contract/statements';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { useCallback, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { ChoiceMark } from '@/components/choice-mark/ChoiceMark';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { StatementsApi } from './StatementsApi';
import { templateName } from './StatementsStore';

/** Picks the export template of a statement. Calls `completeHanlder` when it closes, without a choice with []. */
export function CustomerExportSettingScreen({ navigation, route }: ScreenProps<'CustomerExportSetting'>) {
  const { checkedKey, completeHanlder } = route.params;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const api = useGlobalData(StatementsApi);
  // Undefined means loading, an Error means the request failed, and an array is the answer,
  // possibly empty.
  const [templates, setTemplates] = useState<readonly StatementTemplate[] | Error>();

  // A ref, because the listener below must read the latest choice as the page goes away, without
  // waiting for a render. It starts as [], the answer for leaving without a choice.
  const chosen = useRef<StatementTemplate[]>([]);
  // `addListener` returns its unsubscribe function, which the effect passes on as its cleanup. A
  // new handler therefore replaces the old one instead of being called in addition.
  useEffect(
    () => navigation.addListener('beforeRemove', () => completeHanlder(chosen.current)),
    [navigation, completeHanlder],
  );

  // Also serves as the retry action, so it first goes back to the loading state. The second
  // argument of `then` stores the rejection as the state, and an answer without rows counts as an
  // empty list.
  const load = useCallback(() => {
    setTemplates(undefined);
    api.fetchTemplates().then(({ data }) => setTemplates(data?.rows ?? []), setTemplates);
  }, [api]);
  // `load` returns nothing, as an effect must; returning its promise would hand React an invalid
  // cleanup.
  useEffect(load, [load]);

  function choose(template: StatementTemplate) {
    // Must come before `goBack`, which triggers the listener that reads the ref.
    chosen.current = [template];
    navigation.goBack();
  }

  function renderBody() {
    // The checks run in this order because `length` can be read once loading and failure are ruled
    // out.
    if (!templates) return <ActivityIndicator style={styles.spinner} />;
    if (templates instanceof Error)
      return (
        <EmptyView
          emptyViewType="FAILED"
          desc={templates.message}
          actionTitle={t('retry')}
          onActionHandler={load}
        />
      );
    if (!templates.length) return <EmptyView />;
    return (
      <ScrollView role="radiogroup" contentContainerStyle={styles.list}>
        {templates.map((template) => (
          <ChoiceMark
            key={template.key}
            isRow
            label={templateName(template)}
            checked={template.key === checkedKey}
            onPress={() => choose(template)}
          />
        ))}
      </ScrollView>
    );
  }

  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('statementType')} />
      {renderBody()}
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    spinner: { flex: 1 },
    list: { ...pageColumn, paddingVertical: 8 },
  });
