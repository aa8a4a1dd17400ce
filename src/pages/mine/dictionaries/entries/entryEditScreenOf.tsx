/*
 * Builds the edit page that the dictionaries share. The dictionary store comes from the wrapper
 * around the component, and a form store made from it and the route params holds the input. Saving
 * and toggling both pass through finish, which leaves the page only once the server has stored the
 * change.
 */
import { type StoreClass, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { useCallback, useState } from 'react';
import { FormEditView } from '@/components/form-edit/FormEditView';
import { askBeforeLeaving, askToDropChanges } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import type { Navigation } from '@/core/navigation/Navigation';
import { runSave } from '../saveAndRefresh';
import {
  type DictEntry,
  type EditableDictionary,
  type EntryEditParams,
  isDisabled,
} from './EditableDictionary';
import { EntryFormStore } from './EntryFormStore';

interface EntryEditProps {
  navigation: Pick<Navigation, 'goBack'>;
  route: { params?: EntryEditParams };
}

/**
 * A route without params counts as an empty object, which makes the page add a new entry.
 */
const EntryEdit = observer(function EntryEdit({ navigation, route: { params = {} } }: EntryEditProps) {
  const { t } = useTranslation();
  const dictionary = useLocalStore<EditableDictionary>();
  // The initializer runs only on the first render, so the typed values survive later ones and new
  // params do not replace the form.
  const [form] = useState(() => new EntryFormStore(dictionary, params));
  const load = useCallback(() => form.loadGoodsForm(), [form]);
  const entry = form.model;

  async function toggle() {
    // Toggling sends the loaded entry, not the typed values, so the user is first asked about
    // dropping unsaved changes.
    if (await askToDropChanges(form)) await finish(async () => entry && dictionary.toggleEntry?.(entry));
  }

  async function finish(save: () => Promise<unknown>) {
    // After a failed save the page stays open with the input intact. On success it goes back first
    // and then calls the opener's callback, which lists use to reload.
    if (!(await runSave(save))) return;
    navigation.goBack();
    params.completeHanlder?.();
  }

  return (
    <HeaderPage titleItem={dictionary.title} hasFoot onGoBack={askBeforeLeaving(form)}>
      <WhenLoaded load={load}>
        <FormEditView
          store={form}
          bottoms={[
            {
              title: t(entry && isDisabled(entry) ? 'enable' : 'disableStop'),
              hasPermission: Boolean(entry && dictionary.toggleEntry),
              handler: toggle,
            },
            { title: t('save'), type: 'important', handler: () => finish(() => form.save()) },
          ]}
        />
      </WhenLoaded>
    </HeaderPage>
  );
});

/** The page that adds or changes one entry of a dictionary. */
export const entryEditScreenOf = <Entry extends DictEntry>(
  Dictionary: StoreClass<EditableDictionary<Entry>>,
) => withLocalStore(EntryEdit, Dictionary);
