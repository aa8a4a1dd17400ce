/*
 * Connects the flow's parameters to a role editor store and renders the view on it. The effect
 * selects the role and starts loading, while the view is already on screen.
 */
import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { useEffect } from 'react';
import { useParams } from '../flow/useParams';
import { Page } from '../layout/Page';
import { NavigationHeader } from '../navigation/NavigationHeader';
import { PositionEditStore } from './PositionEditStore';
import { PositionEditView } from './PositionEditView';

export interface PositionEditParams {
  /** The edited role. */
  id: Id;
  name?: string;
  /** The logged-in user's role ids, joined by ",". */
  curRoleId?: string;
  completeHandler?(): void;
}

/** The role editor as a page of a `BizWrap` flow. */
export const PositionEditScreen = withModuleStore(function PositionEditScreen() {
  const store = useModuleStore<PositionEditStore>();
  // Without parameters the empty object leaves `id` undefined, and the effect then loads nothing.
  const { id, name, curRoleId, completeHandler } = useParams<PositionEditParams>()?.bizParams ?? {};

  useEffect(() => {
    if (id === undefined) return;
    // Must precede `loadAll`, which builds its requests from the role ids kept in the store.
    store.setRole(id, curRoleId);
    store.loadAll();
  }, [store, id, curRoleId]);

  return (
    <Page>
      <NavigationHeader titleItem={name ?? i18n.t('_role.title')} />
      <PositionEditView store={store} onSaved={completeHandler} />
    </Page>
  );
}, PositionEditStore);
