/**
 * A fake of Android's native side, sufficient for the client to start, log in and open pages. Runs in the
 * client's bare JavaScript context. A call that is not implemented here never settles.
 */
(host) => {
  const never = () => new Promise(() => {});
  // Wraps an object so that an unknown key gives `missing(key)` instead of undefined; by default
  // that is a function whose promise stays pending.
  const forgiving = (own, missing = () => never) =>
    new Proxy(own, {
      // `then` has to stay undefined, or awaiting such an object would treat it as a promise and
      // never end.
      get: (target, key) =>
        key in target || typeof key === 'symbol' || key === 'then' ? target[key] : missing(key),
    });

  // React Native's modules.
  const screen = { width: 1080, height: 2340, scale: 3, fontScale: 1, densityDpi: 480 };
  // The sizes belong together: 1080 and 2340 physical pixels at scale 3 are the 360 by 780 of the
  // safe area's frame.
  const constants = {
    PlatformConstants: { Version: 34, Release: '14', reactNativeVersion: { major: 0, minor: 0, patch: 0 } },
    DeviceInfo: {
      Dimensions: { windowPhysicalPixels: screen, screenPhysicalPixels: screen },
      isEdgeToEdge: true,
    },
    SourceCode: { scriptURL: 'file:///client' },
    StatusBarManager: { HEIGHT: 24 },
    RNCSafeAreaContext: {
      initialWindowMetrics: {
        insets: { top: 24, right: 0, bottom: 48, left: 0 },
        frame: { x: 0, y: 0, width: 360, height: 780 },
      },
    },
  };
  const toolkit = {
    NativeReactNativeFeatureFlagsCxx: forgiving({}, () => () => false),
    NativeMicrotasksCxx: { queueMicrotask: host.queueMicrotask },
    ExceptionsManager: forgiving({ reportException: ({ message }) => host.errors.push(message) }),
    NativePerformanceCxx: forgiving({ now: host.now }),
    NativeDOMCxx: forgiving({ linkRootNode: () => null }),
  };
  const isAbsent = (name) => name.startsWith('Expo') || name === 'EXDevLauncher';
  // Gives null for modules that count as absent. Others are made at the first request and kept, so
  // the client gets the same object each time; one without an entry in `constants` reports an
  // empty object.
  const moduleNamed = (name) => {
    if (isAbsent(name)) return null;
    toolkit[name] ??= forgiving({ getConstants: () => constants[name] ?? {} });
    return toolkit[name];
  };

  // The UI manager: keeps the rendered tree and gives each view a size.
  let shown = [];
  // The client's event handler, known once it calls `registerEventHandler`. Layout, click and
  // change events all go through it.
  let tell;
  // Clones keep their tag, so a view is told its layout once and not after every render.
  const measured = new Set();

  // Visits a parent before its children. `above` lists the ancestors from the nearest outwards:
  // for C in B in A it is [B, A].
  const eachNode = (visit, nodes = shown, above = []) => {
    for (const one of nodes) {
      visit(one, above);
      eachNode(visit, one.children, [one, ...above]);
    }
  };
  const measure = ({ tag, type, props, handle }) => {
    if (!props.onLayout || measured.has(tag)) return;
    measured.add(tag);
    const layout = { x: 0, y: 0, width: 360, height: type === 'RCTView' ? 780 : 48 };
    // Sent later, so the client hears of the layout after its commit has ended.
    host.later(() => tell(handle, 'topLayout', { layout }));
  };
  const drawing = {
    createNode: (tag, type, _root, props, handle) => ({
      tag,
      type,
      props: { ...props },
      handle,
      children: [],
      // Reanimated identifies native objects by this key.
      REANIMATED_MAGIC_KEY: true,
    }),
    // Clones keep `tag` and `handle`, so events still reach the same component.
    cloneNode: (one) => ({ ...one }),
    cloneNodeWithNewChildren: (one) => ({ ...one, children: [] }),
    cloneNodeWithNewProps: (one, props) => ({ ...one, props: { ...one.props, ...props } }),
    cloneNodeWithNewChildrenAndProps: (one, props) => ({
      ...one,
      children: [],
      props: { ...one.props, ...props },
    }),
    createChildSet: () => [],
    appendChild(one, child) {
      // Builds a new array because `cloneNode` shares `children` with its source; a push would
      // also change the older tree.
      one.children = [...one.children, child];
      return one;
    },
    appendChildToSet: (set, child) => set.push(child),
    // The new set replaces the whole shown tree, and the root is ignored, so there is one surface
    // at a time.
    completeRoot(_root, set) {
      shown = set;
      eachNode(measure);
    },
    registerEventHandler(handler) {
      tell = handler;
    },
    unstable_getCurrentEventPriority: () => drawing.unstable_DefaultEventPriority,
    unstable_DefaultEventPriority: 32,
    unstable_DiscreteEventPriority: 2,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 268435456,
  };

  // The animation runtime. Values keep whatever the client assigns.
  const runtime = () => forgiving({}, (name) => () => (name.endsWith('FeatureFlag') ? false : {}));

  const callable = {};
  // Order matters: `host.globals` can replace `global` and `window`, but the entries after it win
  // over the host's.
  Object.assign(globalThis, {
    global: globalThis,
    window: globalThis,
    ...host.globals,
    HermesInternal: forgiving({ hasPromise: () => true }, () => () => undefined),
    // Its errors go to the client's log.
    console: forgiving({}, () => () => undefined),
    RN$Bridgeless: true,
    // Keeps the function that finds the module without calling it. `open` calls the one for
    // `AppRegistry`.
    RN$registerCallableModule: (name, find) => {
      callable[name] = find;
    },
    RN$LegacyInterop_UIManager_getConstants: () => ({}),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({}),
    __turboModuleProxy: moduleNamed,
    nativeModuleProxy: forgiving({}, (name) => moduleNamed(name) ?? undefined),
    nativeFabricUIManager: forgiving(drawing, () => () => undefined),
    __workletsModuleProxy: runtime(),
    __reanimatedModuleProxy: runtime(),
  });

  // Expo's modules.
  class EventEmitter {
    addListener() {
      return { remove() {} };
    }
    removeListener() {}
    removeAllListeners() {}
    emit() {}
    listenerCount() {
      return 0;
    }
  }
  class SharedObject extends EventEmitter {
    release() {}
  }
  // Makes two methods of each one: `init` becomes `initSync` and `initAsync`. The async form
  // passes on `this`, and an error in it becomes a rejection.
  const both = (methods) =>
    Object.fromEntries(
      Object.entries(methods).flatMap(([name, work]) => [
        [`${name}Sync`, work],
        [
          `${name}Async`,
          async function (...given) {
            return work.apply(this, given);
          },
        ],
      ]),
    );

  // Maps a URI to its text. File objects hold only their URI, so two objects for one URI see the
  // same content.
  const files = new Map();
  class FileSystemFile extends SharedObject {
    constructor(uri) {
      super();
      this.uri = String(uri);
    }
    validatePath() {}
    get exists() {
      return files.has(this.uri);
    }
    write(text, { append } = {}) {
      // Appending "b" to "a" gives "ab", and appending to an absent file starts from an empty
      // text. Without `append` the old text is replaced.
      files.set(this.uri, (append ? (files.get(this.uri) ?? '') : '') + text);
    }
    delete() {
      files.delete(this.uri);
    }
  }
  class FileSystemDirectory extends FileSystemFile {
    create() {}
    listAsRecords() {
      return [];
    }
  }

  class NativeDatabase extends SharedObject {
    constructor(path) {
      super();
      this.path = path;
    }
  }
  Object.assign(
    NativeDatabase.prototype,
    both({
      init() {
        this.database = host.openDatabase(this.path);
      },
      close() {},
      exec(sql) {
        this.database.exec(sql);
      },
      prepare(statement, sql) {
        statement.database = this.database;
        statement.prepared = this.database.prepare(sql);
      },
    }),
  );
  class NativeStatement extends SharedObject {}
  Object.assign(
    NativeStatement.prototype,
    both({
      run(_database, values, blobs, isList) {
        // Values and blobs have separate keys for their places in the statement. Whole-number keys
        // are ordered by size, so { 0: 'a', 2: 'c' } and { 1: blob } give the list a, blob, c.
        const given = { ...values, ...blobs };
        this.prepared.reset();
        this.prepared.bind(isList ? Object.values(given) : given);
        // The first step executes the statement and may already yield a row, which is returned
        // here because `step` and `getAll` continue after it. Spreading copies the row into an
        // array of the client's own context.
        const firstRowValues = this.prepared.step() ? [...this.prepared.get()] : [];
        // `exec` gives a list of result tables, so `last[0][0]` is the only cell of the only row.
        // This SELECT leaves the count of modified rows as it was.
        const [{ values: last }] = this.database.exec('SELECT last_insert_rowid()');
        return { firstRowValues, lastInsertRowId: last[0][0], changes: this.database.getRowsModified() };
      },
      step() {
        // Null tells the client that there are no more rows.
        return this.prepared.step() ? [...this.prepared.get()] : null;
      },
      getAll() {
        const rows = [];
        while (this.prepared.step()) rows.push([...this.prepared.get()]);
        return rows;
      },
      reset() {
        this.prepared.reset();
      },
      getColumnNames() {
        return [...this.prepared.getColumnNames()];
      },
      finalize() {
        // Releases the statement's memory in the SQL engine, so it cannot be used afterwards.
        this.prepared.free();
      },
    }),
  );

  class NativeResponse extends SharedObject {
    get _rawHeaders() {
      return [];
    }
    get status() {
      return this.answer.status;
    }
    async text() {
      return this.answer.text;
    }
  }
  class NativeRequest extends SharedObject {
    constructor(response) {
      super();
      this.response = response;
    }
    async start(url, { method, headers }, body) {
      // Fills the response object that the constructor received. Its `status` and `text` read
      // `answer`, so they work only after `start` has resolved.
      this.response.answer = await host.request(url, method, headers, body);
    }
    cancel() {}
  }

  const frame = {
    ExpoApplication: { nativeApplicationVersion: '0.1.0', nativeBuildVersion: '1', androidId: 'phone' },
    ExpoDevice: { brand: 'Phone', modelName: 'One', osName: 'Android', osVersion: '14', deviceType: 1 },
    ExpoFetchModule: { NativeRequest, NativeResponse },
    ExpoLocalization: { getLocales: () => [{ languageCode: 'en' }], getCalendars: () => [{}] },
    ExpoNotificationsEmitter: { getLastNotificationResponse: () => null },
    ExpoSQLite: {
      NativeDatabase,
      NativeStatement,
      defaultDatabaseDirectory: '/data/SQLite',
      ensureDatabasePathExistsAsync: async () => {},
      ensureDatabasePathExistsSync() {},
    },
    ExponentConstants: { manifest: '{}' },
    FileSystem: {
      FileSystemFile,
      FileSystemDirectory,
      documentDirectory: 'file:///data/documents/',
      cacheDirectory: 'file:///data/cache/',
      bundleDirectory: 'asset:///',
    },
  };
  const notInstalled = /^(Expo(AppMetrics|Go|Observe|Updates)|NativeModulesProxy)$/;
  // A key with a capital is taken for a class that the client may extend or construct, and another
  // key for a function that never settles.
  const missingClass = (name) => (/^[A-Z]/.test(name) ? class extends SharedObject {} : never);
  const installed = {};
  const frameModule = (name) => {
    if (notInstalled.test(name)) return undefined;
    // Starts from an emitter, so each module has `addListener` even without an entry in `frame`,
    // and is kept so that later lookups find the same object.
    installed[name] ??= forgiving(Object.assign(new EventEmitter(), frame[name]), missingClass);
    return installed[name];
  };
  globalThis.expo = {
    EventEmitter,
    SharedObject,
    SharedRef: class extends SharedObject {},
    NativeModule: EventEmitter,
    modules: forgiving({}, frameModule),
    getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
  };

  // Returns the first match in tree order followed by its ancestors, nearest first, or undefined
  // if there is none.
  const found = (test) => {
    let match;
    eachNode((one, above) => {
      if (!match && test(one)) match = [one, ...above];
    });
    return match;
  };
  return {
    /** The contents of the client's log files. */
    log: () =>
      [...files]
        .filter(([uri]) => uri.includes('/logs/'))
        .map(([, text]) => text)
        .join(''),
    // Works only after the client's script has run, since that registers `AppRegistry`.
    open: () => callable.AppRegistry().runApplication('main', { rootTag: 1, initialProps: {}, fabric: true }),
    texts() {
      const texts = [];
      eachNode(({ props }) => props.text && texts.push(props.text));
      return texts;
    },
    press(text) {
      const target = found(({ props }) => props.text === text || props.accessibilityLabel === text);
      // A label often has no click handler of its own, so the nearest enabled ancestor with one
      // gets the click. A disabled button is passed over, and false is returned if no other is
      // found.
      const button = target?.find(({ props }) => props.onClick && !props.accessibilityState?.disabled);
      if (button) tell(button.handle, 'topClick', {});
      return Boolean(button);
    },
    type(placeholder, text) {
      const [field] = found(({ props }) => props.placeholder === placeholder) ?? [];
      // Takes the field itself, the first element of the match, because the change event belongs
      // to the node with the placeholder.
      if (field) tell(field.handle, 'topChange', { text, eventCount: 1 });
      return Boolean(field);
    },
  };
};
