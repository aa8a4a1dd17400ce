import { action, computed, makeObservable, observable, override, reaction } from 'mobx';
import { container, injectable, singleton } from './storeContainer';

@singleton()
class GoodsApi {
  fetch(filter: string) {
    return [`${filter}1`, `${filter}2`];
  }
}

class Base {
  @observable.ref rows: string[] = [];
  constructor() {
    makeObservable(this);
  }
  @action load() {
    this.rows = ['base'];
  }
  @computed get count() {
    return this.rows.length;
  }
}

class Mid extends Base {
  @observable filter = 'm';
  constructor(protected api: GoodsApi) {
    super();
    makeObservable(this);
  }
  @override load() {
    super.load();
    this.rows = [...this.rows, ...this.api.fetch(this.filter)];
  }
}

@injectable()
class Leaf extends Mid {
  @observable extra?: string;
  constructor(api: GoodsApi) {
    super(api);
    makeObservable(this);
  }
  @override load() {
    super.load();
    this.extra = this.rows.at(-1);
  }
}

test('a three-level store hierarchy supports injection, overridden actions and its own observables', () => {
  const store = container.resolve(Leaf);
  const seen: (string | undefined)[] = [];
  const stop = reaction(
    () => `${store.extra}:${store.count}`,
    (value) => seen.push(value),
  );
  store.load();
  stop();
  expect(store.rows).toEqual(['base', 'm1', 'm2']);
  expect(seen).toEqual(['m2:3']);
  expect(container.resolve(Leaf)).not.toBe(store);
});
