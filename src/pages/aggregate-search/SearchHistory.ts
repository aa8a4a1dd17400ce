import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isText, listOf } from '@client/base/storage/shapes';
import { makeObservable, observable, runInAction } from 'mobx';

/** The texts that a user searched for, newest first. Storage failures never reach the caller. */
export class SearchHistory {
  @observable.ref texts: string[] = [];
  readonly loaded: Promise<void>;

  constructor(
    private readonly key: string,
    private readonly length: number,
  ) {
    makeObservable(this);
    this.loaded = loadStored(key, listOf(isText)).then((texts) => {
      if (texts) this.show(texts);
    });
  }

  async add(text: string): Promise<void> {
    const trimmed = text.trim();
    if (!trimmed) return;
    await this.loaded;
    await this.save([trimmed, ...this.texts.filter((old) => old !== trimmed)].slice(0, this.length));
  }

  clear(): Promise<void> {
    return this.save([]);
  }

  private show(texts: string[]) {
    runInAction(() => {
      this.texts = texts;
    });
  }

  private async save(texts: string[]) {
    this.show(texts);
    await localStorage
      .save({ key: this.key, data: texts })
      .catch((error) => kwlog(`kwerror:searchHistory:${error}`));
  }
}
