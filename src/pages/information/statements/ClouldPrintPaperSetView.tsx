/*
 * Shows a sheet in which the user picks one paper from a list and saves it. The choice is local
 * state until Save hands the paper to `onSave`; the sheet then closes on success and stays open on
 * failure, so the user can try again. Cancel closes it without calling `onSave`.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { DuoSheetSafeAreaView } from '@client/base/window/DuoSheetSafeAreaView';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Button } from '@/components/button/Button';
import { ChoiceMark } from '@/components/choice-mark/ChoiceMark';
import { FootBar } from '@/components/foot-bar/FootBar';

interface Paper {
  key: string;
  title: string;
}

interface ClouldPrintPaperSetProps {
  title: string;
  papers: readonly Paper[];
  /**
   * The paper checked on opening. A key that is not in `papers` checks nothing, and Save stays
   * disabled until the user picks one.
   */
  checkedKey?: string;
  /** The sheet closes when this has resolved, and shows the error when it rejects. */
  onSave(paper: Paper): unknown;
}

export function showClouldPrintPaperSet(props: ClouldPrintPaperSetProps): void {
  // `sheet` is declared on the next line, yet this works because `onClose` runs after `show` has
  // returned. Calling it while the content is being created would throw.
  const content = <ClouldPrintPaperSetView {...props} onClose={() => sheet.hide()} />;
  const sheet = slideModal.show(content, { maskClosable: true, isSwipeable: false });
}

export const dismiss = slideModal.hide;

/** Chooses the paper of a cloud printer. */
function ClouldPrintPaperSetView({
  title,
  papers,
  onSave,
  onClose,
  ...props
}: ClouldPrintPaperSetProps & { onClose(): void }) {
  const { t } = useTranslation();
  // Takes the prop as a starting value, so a later change of the prop does not move the mark. The
  // prop stays in `props` because the state uses the same name.
  const [checkedKey, setCheckedKey] = useState(props.checkedKey);
  // Looked up at each render, so `save` and the disabled state of the button agree on the same
  // paper. It is undefined when nothing matches.
  const paper = papers.find(({ key }) => key === checkedKey);

  async function save() {
    if (paper && (await runWithLoading(() => onSave(paper))).ok) onClose();
  }

  return (
    <DuoSheetSafeAreaView>
      <ModalWrap title={title} rightNode={<HeaderWord text={t('cancel')} onPress={onClose} />}>
        <ScrollView role="radiogroup" style={styles.list}>
          {papers.map(({ key, title }) => (
            <ChoiceMark
              key={key}
              isRow
              label={title}
              checked={key === checkedKey}
              onPress={() => setCheckedKey(key)}
            />
          ))}
          {!papers.length && <EmptyView />}
        </ScrollView>
        <FootBar>
          <Button kind="main" text={t('save')} disabled={!paper} onPress={save} />
        </FootBar>
      </ModalWrap>
    </DuoSheetSafeAreaView>
  );
}

/**
 * Limits the height of the list so that many papers scroll while the Save button below stays in
 * view.
 */
const styles = StyleSheet.create({ list: { maxHeight: 350 } });
