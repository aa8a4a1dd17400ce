/*
 * Connects a form store to its page: it loads the record, shows the form or a retry view, and runs
 * the save. A save passes the permission and required-field checks first, then goes out under a
 * loading indicator. Success marks the store unchanged and calls `onSaved`; failure goes to
 * `showSaveFailure`, whose actions can reopen the record or start `save` again.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { type ReactNode, useCallback, useEffect, useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { showSaveFailure } from '@/components/save-failure/showSaveFailure';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { FormEditView } from './FormEditView';
import type { RecordFormStore } from './RecordFormStore';

interface RecordFormProps<Store extends RecordFormStore> {
  store: Store;
  /** Empty for a new record. */
  id?: string;
  /** Either right allows any save. Without them everyone may save. */
  rights?: { add: { id: string }; edit: { id: string } };
  /** False hides the save button, and the form can only be read. */
  hasPermission?: boolean;
  /**
   * Called only after a successful save, with the value that `store.save` resolved with.
   */
  onSaved?(response: Awaited<ReturnType<Store['save']>>): void;
  /** Rendered below the form's items. */
  children?: ReactNode;
}

const REFUSAL_SECONDS = 2;

/** Loads a record into its form, and checks and saves it. A failed save keeps the input. */
export function RecordForm<Store extends RecordFormStore>(props: RecordFormProps<Store>) {
  const { store, id = '', rights, hasPermission, onSaved } = props;
  const { t } = useTranslation();
  const permissionSvc = useGlobalData(PermissionSvc);
  const [hasFailed, setFailed] = useState(false);

  // Also serves as the retry action. The flag is cleared first, so the form replaces the failure
  // view while loading. With an empty id `lacksRecord` is false, so a new record does not end in
  // the failure view.
  const open = useCallback(async () => {
    setFailed(false);
    await store.setID(id);
    setFailed(store.lacksRecord);
  }, [store, id]);
  // `void` discards the promise, because an effect may return nothing but a cleanup function.
  useEffect(() => void open(), [open]);

  // Returns the text of the first reason not to save, or undefined. Rights are checked before
  // required fields.
  function findFault() {
    if (rights && ![rights.add, rights.edit].some((right) => permissionSvc.hasPermission(right.id)))
      return t('noOperationPermission');
    const { requireItem } = store.canSaveDetail;
    return requireItem && `${requireItem.title} ${t('cannotBeEmptySuffix').trim()}`;
  }

  /** `version`: that of a colleague, which the user wants to change. */
  async function save(version?: string) {
    Keyboard.dismiss();
    const fault = findFault();
    if (fault) {
      toast.show(fault, REFUSAL_SECONDS);
      return;
    }
    // Read before the request, so that reopening uses the id from the start of this save.
    const { storedId } = store;
    const send = async () => {
      // Awaited first, so that the version is taken over before the save starts.
      if (version) await store.overwriteVersion(version);
      return store.save();
    };
    const { ok, value } = await runWithLoading(send, {
      success: t('recordSaved'),
      failure: (error) =>
        showSaveFailure(error, {
          reopen: storedId ? () => store.setID(storedId) : undefined,
          // A function, so that the changes are looked up when it is called and not when the save
          // fails.
          dropsInput: () => store.hasChanges,
          saveMine: save,
          // Wrapped so that no argument reaches `save`, which would take it for a version to
          // overwrite.
          saveAsNew: () => save(),
        }),
    });
    if (!ok) return;
    // Done before `onSaved`, so that the callback already finds the store marked as unchanged.
    store.markUnchanged();
    onSaved?.(value as Awaited<ReturnType<Store['save']>>);
  }

  return (
    <PaneSafeAreaView edges={['left', 'right']} style={styles.body}>
      {hasFailed ? (
        <EmptyView
          emptyViewType="FAILED"
          actionTitle={t('retry')}
          style={styles.failure}
          onActionHandler={open}
        />
      ) : (
        <FormEditView
          store={store}
          isReadOnly={hasPermission === false}
          bottoms={[{ title: t('save'), type: 'important', hasPermission, handler: () => save() }]}
        >
          {props.children}
        </FormEditView>
      )}
    </PaneSafeAreaView>
  );
}

const styles = StyleSheet.create({ body: { flex: 1 }, failure: { flex: 1, justifyContent: 'center' } });
