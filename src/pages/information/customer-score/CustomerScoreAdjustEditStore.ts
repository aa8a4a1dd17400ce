/*
 * Keeps the typed adjustment, works out the signed change and the resulting points, and sends
 * them. Customer, current points and history come from ScoreListStore. Saving and undoing both end
 * by emitting the customer changed event, which makes lists and pages listening for that customer
 * reload.
 */
import { injectable } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { Submission } from '@client/base/request/Submission';
import { action, makeObservable, observable } from 'mobx';
import { saveShownFigures } from '@/components/save-failure/saveShownFigures';
import { ScoreApi } from '@/core/api/ScoreApi';
import { ScoreListStore } from './ScoreListStore';

interface Adjustment {
  deducts: boolean;
  points: string;
  rem: string;
}

/** The adjustment form. Its list holds the earlier adjustments and clearings. */
@injectable()
export class CustomerScoreAdjustEditStore extends ScoreListStore {
  /**
   * Only replacing the whole object notifies observers, as `edit` does. Setting a field in place
   * would redraw nothing.
   */
  @observable.ref form: Adjustment = { deducts: false, points: '', rem: '' };
  private readonly submission = new Submission();
  /**
   * Field initialisers run after `super(api)`, so `this.api` is already set here.
   */
  protected readonly fetchRows = this.api.fetchOperationRecord;

  constructor(api: ScoreApi) {
    super(api);
    makeObservable(this);
  }

  /** Whether leaving the page would lose input. */
  get hasChanges(): boolean {
    // Switching between add and deduct alone does not count as input.
    return Boolean(this.form.points || this.form.rem);
  }

  get mayBeStored(): boolean {
    return this.submission.mayBeStored;
  }

  @action edit(fields: Partial<Adjustment>): void {
    this.form = { ...this.form, ...fields };
  }

  /** The signed change, if the typed points are a whole number above 0. */
  private get change(): number | undefined {
    const { points, deducts } = this.form;
    // '', '0', '1.5' and '-3' all give undefined; '5' gives 5, or -5 when deducting.
    if (!/^\d{1,9}$/.test(points) || !Number(points)) return undefined;
    return deducts ? -Number(points) : Number(points);
  }

  get scoreAfter(): number | undefined {
    return this.score === undefined ? undefined : numberUtil.plus(this.score, this.change);
  }

  async save(): Promise<void> {
    // The points on screen are sent along as `seenScore`. They are read before the request, since
    // the reload passed below can change `this.score`.
    const { change, score: seenScore, scoreAfter = 0, dwid, form } = this;
    if (!change) throw new Error(i18n.t('_score.wholeNumber'));
    // With 3 points, deducting 5 gives -2 and is refused. While the points are unknown, the
    // default 0 lets the request through.
    if (change < 0 && scoreAfter < 0) throw new Error(i18n.t('_score.notEnough'));
    const fields = { dwid, score: String(change), rem: form.rem.trim() };
    await saveShownFigures(
      () =>
        this.submission.send(fields, (jsonparam) =>
          this.api.saveScoreAdjust({ jsonparam: { ...jsonparam, seenScore } }),
        ),
      () => this.load(true),
    );
    EventBus.emit(EventTypes.CustomerDidChangedEvent, { id: dwid });
  }

  async undoClearing(pk: string): Promise<void> {
    await this.api.cancelVipScoreClearLog({ pk });
    EventBus.emit(EventTypes.CustomerDidChangedEvent, { id: this.dwid });
  }
}
