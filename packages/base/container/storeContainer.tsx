import { type ComponentType, createContext, useContext, useLayoutEffect, useRef, useState } from 'react';
import { container, type DependencyContainer, injectable, Lifecycle } from 'tsyringe';
import { copyStatics, nameOf } from './components';

export { container, inject, injectable } from 'tsyringe';

// biome-ignore lint/suspicious/noExplicitAny: the container supplies the arguments, so any constructor is valid
export type StoreClass<Store = object> = new (...args: any[]) => Store;
export type ModuleStoreClass<Store = object> = StoreClass<Store> & { moduleName?: string };

/** Marks a class as an app-wide singleton, created on first use and dropped when the session ends. */
export function singleton<Store>() {
  return (target: StoreClass<Store>) => {
    injectable<Store>()(target);
    // Always resolved through the root container, because a singleton outlives the stores of a screen.
    const instance = Symbol(target.name);
    container.register(instance, { useClass: target }, { lifecycle: Lifecycle.Singleton });
    container.register(target, { useFactory: () => container.resolve<Store>(instance) });
  };
}

/** The app-wide instance of a class marked with `singleton`. */
export function useGlobalData<Store>(Class: StoreClass<Store>): Store {
  if (!container.isRegistered(Class)) throw new Error(`${Class.name} must be decorated with singleton!`);
  return container.resolve(Class);
}

export const StoreContainerContext = createContext<DependencyContainer | null>(null);
export const LocalStoreContext = createContext<unknown>(null);
export const ModuleStoreContext = createContext<unknown>(null);

function resolveOwn<Store>(scope: DependencyContainer, Store: StoreClass<Store>): Store {
  if (!scope.isRegistered(Store)) scope.registerSingleton(Store);
  return scope.resolve(Store);
}

/** Gives each mounted screen its own store. Descendants read it with `useLocalStore`. */
export function withLocalStore<Props extends object, Store extends object>(
  Screen: ComponentType<Props>,
  Store: StoreClass<Store>,
): ComponentType<Props> {
  function WithLocalStoreHoc(props: Props) {
    const parent = useContext(StoreContainerContext) ?? container;
    const scope = useRef<{ parent: DependencyContainer; own: DependencyContainer }>(undefined);
    if (scope.current?.parent !== parent) scope.current = { parent, own: parent.createChildContainer() };
    const { own } = scope.current;
    return (
      <StoreContainerContext.Provider value={own}>
        <LocalStoreContext.Provider value={resolveOwn(own, Store)}>
          <Screen {...props} />
        </LocalStoreContext.Provider>
      </StoreContainerContext.Provider>
    );
  }
  WithLocalStoreHoc.displayName = `WithLocalStoreHoc(${nameOf(Screen)})`;
  return copyStatics(Screen, WithLocalStoreHoc);
}

export function useLocalStore<Store>(): Store {
  return useContext(LocalStoreContext) as Store;
}

interface ModuleEntry {
  container: DependencyContainer;
  pages: Set<symbol>;
}

const modules = new Map<string, ModuleEntry>();

function moduleNameOf(Store: ModuleStoreClass): string {
  if (!Store.moduleName) throw new Error('module store must have a static moduleName!');
  return Store.moduleName;
}

function openModule(Store: ModuleStoreClass): ModuleEntry {
  const name = moduleNameOf(Store);
  const entry = modules.get(name) ?? { container: container.createChildContainer(), pages: new Set() };
  modules.set(name, entry);
  return entry;
}

export function setModule(Store: ModuleStoreClass, page: symbol) {
  openModule(Store).pages.add(page);
}

export function getContainer(Store: ModuleStoreClass): DependencyContainer {
  const name = moduleNameOf(Store);
  const entry = modules.get(name);
  if (!entry) throw new Error(`module ${name} have not injected!`);
  return entry.container;
}

export function removeModuleItem(Store: ModuleStoreClass, page: symbol) {
  const name = moduleNameOf(Store);
  const entry = modules.get(name);
  if (!entry) {
    throw new Error(
      `before the page ${String(page)} unmount, module ${name} have dealloced, there maybe a error happen!`,
    );
  }
  entry.pages.delete(page);
  if (entry.pages.size > 0) return;
  entry.container.reset();
  modules.delete(name);
}

/** Shares one store between all mounted pages of a module. It is dropped when the last page unmounts. */
export function withModuleStore<Props extends object, Store extends object>(
  Page: ComponentType<Props>,
  Store: ModuleStoreClass<Store>,
): ComponentType<Props> {
  function WithModuleStoreHoc(props: Props) {
    if (useContext(StoreContainerContext)) {
      throw new Error(
        'module store only support inject to page component, and must be the outer store, can not have parent store!',
      );
    }
    const [page] = useState(() => Symbol(nameOf(Page)));
    const [scope] = useState(() => openModule(Store).container);
    const mounted = useRef(false);
    // Register in an effect: React may render a page and discard it without mounting.
    useLayoutEffect(() => {
      mounted.current = true;
      setModule(Store, page);
      return () => {
        mounted.current = false;
        // Deferred: the module's next page may mount in the same update, and strict mode mounts each page twice.
        queueMicrotask(() => {
          if (!mounted.current) removeModuleItem(Store, page);
        });
      };
    }, [page]);
    return (
      <StoreContainerContext.Provider value={scope}>
        <ModuleStoreContext.Provider value={resolveOwn(scope, Store)}>
          <Page {...props} />
        </ModuleStoreContext.Provider>
      </StoreContainerContext.Provider>
    );
  }
  WithModuleStoreHoc.displayName = `WithModuleStoreHoc(${nameOf(Page)})`;
  return copyStatics(Page, WithModuleStoreHoc);
}

export function useModuleStore<Store>(): Store {
  return useContext(ModuleStoreContext) as Store;
}

const clearListeners = new Set<() => void>();

/** Drops every singleton at the end of a session. Each is created again on its next use. */
export function clearGlobalData() {
  container.clearInstances();
  for (const listener of [...clearListeners]) listener();
}

/** Calls `listener` after each `clearGlobalData`. Returns an unsubscribe function. */
export function onGlobalDataClear(listener: () => void): () => void {
  clearListeners.add(listener);
  return () => {
    clearListeners.delete(listener);
  };
}
