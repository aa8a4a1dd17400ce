import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { PageDraft } from '@client/base/storage/PageDraft';
import { isText, listOf, recordOf } from '@client/base/storage/shapes';
import type { GoodsRecord } from '@client/contract/goods';
import { comparer, reaction } from 'mobx';
import type { UnansweredRecord } from '@/components/form-edit/NewRecordSave';
import { takeLostPhotos } from '@/components/form-edit/offerPhotos';
import type { GoodsFormMedia } from '../media/GoodsFormMedia';
import { GOODS_FORM } from '../media/offerPictures';
import type { PendingImage } from '../upload-queue/uploadTask';
import type { GoodsFormItem } from './items/goodsFormItem';

export interface StyleDraft {
  items: GoodsFormItem[];
  pendingImages: readonly PendingImage[];
  /** See `NewRecordSave`. */
  unanswered?: UnansweredRecord<Partial<GoodsRecord>>;
}

interface NewStyleForm {
  readonly draftKey: string;
  readonly rowsMap: ReadonlyMap<string, Readonly<GoodsFormItem>>;
  readonly hasChanges: boolean;
  readonly media: Pick<GoodsFormMedia, 'addPictures'>;
  /** Undefined once the style is stored. */
  toDraft(): StyleDraft | undefined;
  /** Resolves with whether all pictures are still there. */
  restore(draft: StyleDraft): Promise<boolean>;
}

/** Keeps what is entered for a new style, since the system may end the app, above all while its camera is open. */
export class NewStyleDraft {
  private readonly draft: PageDraft<StyleDraft>;

  constructor(private readonly form: NewStyleForm) {
    this.draft = new PageDraft({
      getStorageKey: () => form.draftKey,
      isContent: recordOf<StyleDraft>({
        items: listOf(recordOf<GoodsFormItem>({ key: isText })),
        pendingImages: listOf<PendingImage>(recordOf()),
      }),
      read: () => (form.hasChanges ? form.toDraft() : undefined),
    });
  }

  /** Writes the draft after each change. Call the returned function when the page closes. */
  follow(): () => void {
    let isEntered = false;
    const stop = reaction(
      () => [...this.form.rowsMap.values()],
      () => {
        // An older draft stays until something is entered.
        isEntered ||= this.form.hasChanges;
        if (isEntered) this.draft.autoSave();
      },
      { equals: comparer.shallow },
    );
    return () => {
      stop();
      this.draft.dispose();
    };
  }

  /** Offers what was entered before the app was closed, and adds the photo that was taken meanwhile. */
  async offer(): Promise<void> {
    const [draft, photos] = await Promise.all([this.draft.loadFromStorage(), takeLostPhotos(GOODS_FORM)]);
    const addPhotos = () => photos.length > 0 && runWithLoading(() => this.form.media.addPictures(photos));
    if (!draft) return void addPhotos();
    const name = draft.items.find(({ key }) => key === 'name')?.value;
    const question = i18n.t(draft.unanswered ? 'continueUnanswered' : 'continueEntries');
    const restore = async () => {
      const isComplete = await this.form.restore(draft);
      if (!isComplete) toast.show(i18n.t('_goodsForm.addPicturesAgain'), 3);
      await addPhotos();
    };
    alertHelper.alertConfirm([question, name].filter(Boolean).join('\n'), restore, () => this.clear(), {
      confirmTitle: i18n.t('draft.carryOn'),
      cancleTitle: i18n.t('draft.discard'),
      // The draft stays for the next time.
      onBackKey() {},
    });
  }

  save(): void {
    void this.draft.saveToStorage();
  }

  clear(): void {
    void this.draft.clearStorage();
  }
}
