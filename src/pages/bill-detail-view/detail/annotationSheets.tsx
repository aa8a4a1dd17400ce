/*
 * Lets the user edit one string of a saved bill, its remark or its joined attachment ids, in a
 * modal sheet. Both exported functions pass a title, a starting value, an editor and a save
 * callback to the same sheet, so closing, unsaved changes and failed saves are handled in one
 * place. The sheet owns the draft: it hands it down to the editor and takes edits back through
 * onChange. The draft reaches the callback only if it differs from the starting value.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useLayerGuard } from '@client/base/dialogs/useLayerGuard';
import { i18n } from '@client/base/i18n/i18n';
import { useTranslation } from '@client/base/i18n/localization';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { type ComponentType, useState } from 'react';
import { StyleSheet } from 'react-native';
import { filesItem } from '@/billing/items/itemMakers';
import { AttachmentCell } from '@/billing/widgets/form/AttachmentCell';
import { Button } from '@/components/button/Button';
import { askToDropChanges } from '@/components/navigation-header/askBeforeLeaving';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

const LONGEST_REMARK = 200;

/** The sheet closes once this resolves. After a rejection it shows the message and keeps the input. */
type Save = (value: string) => Promise<unknown>;

interface EditorProps {
  value: string;
  onChange(value: string): void;
}

interface SheetProps {
  title: string;
  initial: string;
  /**
   * Must be a component with a stable identity, such as one declared at module level. A new
   * function on each render would make React remount the editor and lose its focus.
   */
  Editor: ComponentType<EditorProps>;
  onSave: Save;
}

function Sheet({ title, initial, Editor, onSave, onClose }: SheetProps & { onClose(): void }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const [value, setValue] = useState(initial);

  async function save() {
    // An unchanged value closes the sheet without a request or a success message. After a failed
    // save ok is false, so the sheet stays open with the draft. A successful save calls onClose
    // directly, because leave would still see a changed value and ask about dropping it.
    if (value === initial || (await runWithLoading(() => onSave(value), { success: t('recordSaved') })).ok)
      onClose();
  }

  // The way to close comes in as an argument, since the modal's own close and the layer guard both
  // go through this question.
  async function leave(close: () => void) {
    if (await askToDropChanges({ hasChanges: value !== initial })) close();
  }
  useLayerGuard(leave);

  return (
    <ModalWrap title={title} onClose={() => leave(onClose)} style={sheetColumn} safeArea>
      <Editor value={value} onChange={setValue} />
      <Button kind="main" text={t('save')} onPress={save} style={styles.save} />
    </ModalWrap>
  );
}

function showSheet(props: SheetProps) {
  // The callback may refer to sheet before it is assigned, because it runs only after show has
  // returned.
  const sheet = slideModal.show(<Sheet {...props} onClose={() => sheet.hide()} />, { maskClosable: false });
}

/**
 * The length limit follows the current text when that is over 200. A saved remark of 250
 * characters opens whole, and once cut to 230 it can't grow past 230 again.
 */
function RemarkEditor({ value, onChange }: EditorProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <ETextInput
      autoFocus
      multiline
      aria-label={t('remark')}
      placeholder={t('inputOne', { name: t('remark') })}
      maxLength={Math.max(LONGEST_REMARK, value.length)}
      value={value}
      style={styles.input}
      onChangeText={onChange}
    />
  );
}

/**
 * A missing paramValue becomes '', which equals the starting value of a bill without attachments.
 * Adding a file and removing it again therefore doesn't have to count as a change.
 */
const AccessoryEditor = ({ value, onChange }: EditorProps) => (
  <AttachmentCell
    item={filesItem({ fileid: value }, { title: '' })}
    browserMode="modal"
    onChange={({ paramValue }) => onChange(String(paramValue ?? ''))}
  />
);

/** Edits a saved bill's remark. */
export const showRemark = ({ rem = '', onSaveClick }: { rem?: string; onSaveClick: Save }) =>
  showSheet({ title: i18n.t('remark'), initial: rem, Editor: RemarkEditor, onSave: onSaveClick });

/** Edits a saved bill's attachments. Their ids are joined by ",". */
export const showAccessoryView = ({ fileid = '', onSaveClick }: { fileid?: string; onSaveClick: Save }) =>
  showSheet({
    title: i18n.t('_detail.attachments'),
    initial: fileid,
    Editor: AccessoryEditor,
    onSave: onSaveClick,
  });

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    input: {
      minHeight: 110,
      margin: space.hSpacingSm,
      marginBottom: 0,
      padding: 10,
      textAlignVertical: 'top',
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    save: { margin: space.hSpacingSm },
  });
