import { inject, injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { logFailure } from '@client/base/log/logFailure';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { hasUnclearComma } from '@client/base/math/typedNumber';
import { isRefusal, type KWError } from '@client/base/request/KWError';
import { Submission } from '@client/base/request/Submission';
import { VoidedRecord } from '@client/base/request/VoidedRecord';
import { isIdSet } from '@client/base/util/isIdSet';
import { mergeFields, mergeRows, OwnChanges } from '@client/base/util/ownChanges';
import { sameId } from '@client/base/util/sameId';
import { BillState, CHANGED_MEANWHILE } from '@client/contract/bills';
import type { IncomeExpenseBill } from '@client/contract/incomeExpense';
import { permissionMap } from '@client/contract/permissions';
import type { Id, NamedId, SettlementAccount } from '@client/contract/session';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { fieldText } from '@/billing/billRecord';
import { type BillFormItem, BillFormItemType, getFormItem, sameValue } from '@/billing/items/billFormItem';
import { compareField, saveMineQuestion } from '@/components/save-failure/saveMineTexts';
import { DictApi } from '@/core/api/DictApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { IncomeExpenseApi } from '../IncomeExpenseApi';
import { IncomeExpenseType } from '../IncomeExpenseType';

type Choice<Entry> = Entry & { title: string; key: string; checked: boolean };

/** One category with its amount. */
export interface BillSection {
  key: string;
  /** The line of a loaded bill. */
  pk?: string;
  items: BillFormItem[];
}

type LoadedLine = IncomeExpenseBill['details'][number];

/** What the user can change, as a loaded bill has it. */
type Content = Partial<
  Pick<IncomeExpenseBill, 'prodate' | 'accountid' | 'show_accountid' | 'rem' | 'details'>
>;

/** The amounts of a category keep their order, but get other ids with each save. */
function numbered(details: readonly LoadedLine[] = []) {
  const counts = new Map<string, number>();
  return details.map((line) => {
    const count = (counts.get(String(line.catid)) ?? 0) + 1;
    counts.set(String(line.catid), count);
    return { ...line, name: `${line.catid} ${count}` };
  });
}

const mergeLine = mergeFields<LoadedLine & { name: string }>();

/** A line that the user has added to a bill that has one of its own in that category keeps what he has left empty. */
const mergeLines = mergeRows<LoadedLine & { name: string }>(
  ({ name }) => name,
  (mine, loaded, stored) =>
    mergeLine(mine, loaded === stored ? { ...NO_LINE, name: mine.name } : loaded, stored),
);

const mergeContent = mergeFields<Content>({
  details: (mine, loaded, stored) => mergeLines(numbered(mine), numbered(loaded), numbered(stored)),
});

const sumText = ({ details = [] }: Content) =>
  String(decimalMath.plus(0, ...details.map(({ money }) => numberOf(money))));

const NO_LINE: LoadedLine = { catid: '', show_catid: '', money: '', rem: '' };

const choicesOf = <Entry extends NamedId>(entries: readonly Entry[] = []): Choice<Entry>[] =>
  entries.map((entry) => ({ ...entry, title: entry.name, key: String(entry.id), checked: false }));

const textIn = (item: BillFormItem | undefined) => String(item?.paramValue ?? '');

const isFilled = ({ paramValue }: BillFormItem) => String(paramValue ?? '') !== '';

/** The beginning of a number with any decimals, or a text that the save refuses. */
const isAmountText = (text: string) => /^-?\d{0,10}(\.\d*)?$/.test(text) || hasUnclearComma(text);

const rights = permissionMap.finance.incomeExpense;

/** The form of money that a shop receives or pays outside its trade. */
@injectable()
export class IncomeExpenseFormStore {
  readonly title: string;
  type = IncomeExpenseType.income;
  @observable id?: string;
  @observable.ref model?: IncomeExpenseBill;
  readonly basicRowsMap = observable.map<string, BillFormItem>(undefined, { deep: false });
  @observable.shallow sections: BillSection[] = [];
  @observable.ref finAccounts: Choice<SettlementAccount>[] = [];
  @observable.ref finCategorys: Choice<NamedId>[] = [];

  private readonly submission = new Submission();
  /** The version of the bill that an edit replaces. */
  private version = '';
  /** `input` and `content` when the bill was opened or saved last. */
  private savedInput = '';
  private savedContent: Content = {};
  private lastKey = 0;

  constructor(
    readonly bizParamsStore: BizParamsStore,
    private readonly api: IncomeExpenseApi,
    private readonly userStore: UserStore,
    private readonly dictApi: DictApi,
    @inject(LocalizationToken) private readonly localContext: LocalizationContextGetter,
    private readonly permissionSvc: PermissionSvc,
  ) {
    makeObservable(this);
    this.title = this.t('incomeExpenseBill');
    this.setModel();
  }

  private t(key: TextKey, params?: Record<string, string>): string {
    return this.localContext().t(key, params);
  }

  get basicRows(): BillFormItem[] {
    return [...this.basicRowsMap.values()];
  }
  get isAdd(): boolean {
    return this.id === undefined;
  }
  get isDisabled(): boolean {
    return this.model?.invalidflag === BillState.disabled;
  }

  @computed get totalSum(): number {
    const amounts = this.sections.flatMap(({ items }) => items.filter(({ key }) => key === 'money'));
    return numberUtil.toFixed(
      decimalMath.plus(0, ...amounts.map(({ paramValue }) => numberOf(paramValue))),
      2,
    );
  }

  /** What the user has entered. A line without any value is no input. */
  private get input(): string {
    const items = [...this.basicRows, ...this.sections.flatMap((section) => section.items)];
    return JSON.stringify(items.map(({ paramValue }) => paramValue).filter(Boolean));
  }
  /** Whether leaving the form would lose input. */
  get hasChanges(): boolean {
    return !this.isDisabled && this.input !== this.savedInput;
  }

  /** A new bill still has the date that was filled in on an earlier day. */
  get hasFormerDate(): boolean {
    const { prodate } = this.content;
    return !this.storedId && prodate === this.savedContent.prodate && prodate !== dateUtil.currentDate();
  }

  /** The first required item without a value. */
  get missingItem(): BillFormItem | undefined {
    return [...this.basicRows, ...this.sections.flatMap(({ items }) => items)].find(
      (item) => item.isRequired && !isFilled(item),
    );
  }
  get canSave(): boolean {
    return this.basicRows.length > 0 && this.sections.length > 0 && !this.missingItem;
  }
  get mayBeStored(): boolean {
    return this.submission.mayBeStored;
  }

  @action setId(id: string | undefined) {
    this.id = id;
  }

  async loadData(): Promise<void> {
    const { id } = this;
    const [accounts, , bill] = await Promise.all([
      this.userStore.loadAccounts(),
      this.loadCategory(),
      id === undefined ? undefined : this.api.fetchIncomeEditData({ pk: id }),
    ]);
    if (bill) await this.followKindOf(bill);
    runInAction(() => {
      this.finAccounts = choicesOf(accounts);
      // On a new bill, something may have been entered meanwhile.
      if (bill) this.setModel(bill);
    });
  }

  /**
   * The list that opened the bill may not know its kind, and a save would store a wrong one. The response may not name it
   * either, but each category belongs to one kind.
   */
  private async followKindOf({ inouttype, details = [] }: IncomeExpenseBill): Promise<void> {
    const isListed = (line: LoadedLine) => this.finCategorys.some(({ id }) => sameId(id, line.catid));
    const isOfThisKind = () =>
      isIdSet(inouttype) ? Number(inouttype) === this.type : !details.length || details.some(isListed);
    if (isOfThisKind()) return;
    await this.switchKind();
    // A disabled category is in neither list.
    if (!isOfThisKind()) await this.switchKind();
  }

  private async switchKind() {
    const isIncome = this.type === IncomeExpenseType.income;
    this.type = isIncome ? IncomeExpenseType.expense : IncomeExpenseType.income;
    await this.loadCategory();
  }

  /** Loads a saved bill again, for example after it may have been voided. Input of the user stays. */
  async reloadUnchanged(): Promise<void> {
    const { id } = this;
    if (id === undefined || this.hasChanges) return;
    const bill = await this.api.fetchIncomeEditData({ pk: id });
    if (!this.hasChanges) this.setModel(bill);
  }

  async loadCategory() {
    const { dictApi, type } = this;
    const isIncome = type === IncomeExpenseType.income;
    const answer = await (isIncome ? dictApi.fetchFinCatincodesList() : dictApi.fetchFinCatoutcodesList());
    runInAction(() => {
      this.finCategorys = choicesOf(answer.dataList);
    });
    return answer;
  }

  @action setModel(model?: IncomeExpenseBill) {
    this.model = model;
    this.version = fieldText(model, 'version');
    this.reset();
    if (model) this.show(model);
    this.markSaved();
  }

  private markSaved() {
    this.savedInput = this.input;
    this.savedContent = this.content;
  }

  private get content(): Content {
    const { prodate, accountid, rem } = Object.fromEntries(this.basicRowsMap);
    return {
      prodate: textIn(prodate),
      accountid: textIn(accountid),
      show_accountid: String(accountid?.value ?? ''),
      rem: textIn(rem),
      details: this.sections.map(({ items }) => {
        const [catid, money, remark] = ['catid', 'money', 'rem'].map((key) =>
          items.find((item) => item.key === key),
        );
        return {
          catid: textIn(catid),
          show_catid: String(catid?.value ?? ''),
          money: textIn(money),
          rem: textIn(remark),
        };
      }),
    };
  }

  /** What tells a new bill from the next one. See `Submission`. */
  private get marks(): string[] {
    return this.content.details?.map(({ catid }) => catid).filter(Boolean) ?? [];
  }

  /** Shows the stored bill with what the user has changed since the first of `states`. */
  private async showChangesOn(pk: string, states: readonly Content[]): Promise<void> {
    const stored = await this.api.fetchIncomeEditData({ pk });
    const [first = {}, ...later] = [...states, this.content];
    const changes = new OwnChanges(first, mergeContent);
    let merged: Content = stored;
    for (const state of later) merged = changes.putOn(stored, state);
    runInAction(() => {
      this.setModel(stored);
      this.show(merged);
    });
  }

  /** Without a category of the bill whose save had no response, the form goes on with the next one. */
  @action private startNext() {
    const { content, marks, model } = this;
    const sent: Content | undefined = this.isAdd ? this.submission.startNext(marks) : undefined;
    if (!sent) return;
    alertHelper.alert(this.t(model ? 'laterChangesNotSaved' : 'lastSaveUnanswered'));
    this.setModel();
    this.submission.startFrom(this.savedContent);
    const lines = content.details?.map((line, at) =>
      mergeFields<LoadedLine>()(line, sent.details?.[at] ?? NO_LINE, NO_LINE),
    );
    this.show({ ...mergeContent(content, sent, this.content), details: lines });
  }

  private show(model: Content) {
    this.updateBasicItemPropsForKey('prodate', sameValue(model.prodate));
    this.setAccount({ id: model.accountid ?? '', name: model.show_accountid ?? '' });
    this.updateBasicItemPropsForKey('rem', sameValue(model.rem));
    this.sections = (model.details ?? []).map((line, index) =>
      this.createSection(this.numberAt(index), line),
    );
    this.followTotal();
  }

  @action reset() {
    this.sections = [];
    const account = this.t('account');
    const rows: Partial<BillFormItem>[] = [
      {
        key: 'prodate',
        type: BillFormItemType.date,
        title: this.t('date'),
        isRequired: true,
        placeholder: this.t('chooseDate'),
        ...sameValue(dateUtil.currentDate()),
      },
      {
        key: 'accountid',
        type: BillFormItemType.diy,
        title: account,
        isRequired: true,
        placeholder: this.t('selectOne', { name: account }),
      },
      { key: 'totalsum', title: this.t('money'), disabled: true, arrowHidden: true },
      {
        key: 'rem',
        title: this.t('remark'),
        multiline: true,
        placeholder: this.t('inputOne', { name: this.t('remark') }),
      },
    ];
    this.basicRowsMap.replace(rows.map((row) => [row.key!, getFormItem(row)]));
  }

  private numberAt = (index: number) => numberUtil.prefixZero(index + 1, 2);

  @action addSection() {
    this.sections.push(this.createSection(this.numberAt(this.sections.length)));
  }

  createSection(title: string, line?: LoadedLine): BillSection {
    const name = this.t('class');
    const isIncome = this.type === IncomeExpenseType.income;
    this.lastKey += 1;
    const items: Partial<BillFormItem>[] = [
      { key: 'order', type: BillFormItemType.diy, title, disabled: true, arrowHidden: true },
      {
        key: 'catid',
        type: BillFormItemType.diy,
        title: this.t(isIncome ? 'incomeCategory' : 'expenseCategory'),
        isRequired: true,
        placeholder: this.t('selectOne', { name }),
        ...(line && { value: line.show_catid ?? '', paramValue: line.catid }),
      },
      {
        key: 'money',
        title: this.t('money'),
        isRequired: true,
        keyboardType: 'numeric',
        valueCheckProcessHandler: isAmountText,
        placeholder: this.t('inputOne', { name: this.t('money') }),
        ...sameValue(line?.money),
      },
      {
        key: 'rem',
        title: this.t('remark'),
        placeholder: this.t('inputOne', { name: this.t('remark') }),
        ...sameValue(line?.rem),
      },
    ];
    return { key: `line ${this.lastKey}`, pk: line?.pk, items: items.map((item) => getFormItem(item)) };
  }

  @action deleteSectionAtIndex(index: number) {
    this.sections.splice(index, 1);
    this.followTotal();
    this.startNext();
  }

  @action updateBasicItemPropsForKey(key: string | undefined, props: Partial<BillFormItem> | undefined) {
    const item = key && this.basicRowsMap.get(key);
    if (item && props) Object.assign(item, props);
  }

  @action updateSectionItemPropsForKey(lineKey: string, itemKey: string, props?: Partial<BillFormItem>) {
    const section = this.sections.find(({ key }) => key === lineKey);
    const item = section?.items.find(({ key }) => key === itemKey);
    if (!item || !props) return;
    Object.assign(item, props);
    this.followTotal();
    if (itemKey === 'catid') this.startNext();
  }

  /**
   * Takes a typed amount, without a sign. More than two decimals are rounded, but still shown: the user may be typing on.
   */
  setAmount(lineKey: string, text: string) {
    const value = text.replace('-', '');
    const paramValue = /^\d*\.\d{3}/.test(value) ? String(numberUtil.toFixed(value, 2)) : value;
    this.updateSectionItemPropsForKey(lineKey, 'money', { value, paramValue });
  }

  setAccount({ id, name }: { id: Id; name: string }) {
    const fields = { value: name, paramValue: id, subTitle: name, subTitleValue: id };
    this.updateBasicItemPropsForKey('accountid', fields);
  }

  private followTotal() {
    this.updateBasicItemPropsForKey('totalsum', sameValue(this.totalSum));
  }

  private requireRight() {
    const { isAdd, type } = this;
    const isIncome = type === IncomeExpenseType.income;
    const right = isIncome
      ? rights[isAdd ? 'addIncome' : 'editIncome']
      : rights[isAdd ? 'addExpense' : 'editExpense'];
    if (!this.permissionSvc.hasPermission(right.id))
      throw new Error(this.t(isAdd ? 'noPermissionToAddBill' : 'noPermissionToEditBill'));
  }

  private checkComplete() {
    if (!this.sections.length) throw new Error(this.t('_finance.noLines'));
    const { missingItem } = this;
    if (missingItem) throw new Error(`${missingItem.title} ${this.t('cannotBeEmptySuffix').trim()}`);
    const amounts = this.sections.map(({ items }) => items.find(({ key }) => key === 'money')!);
    if (amounts.some(({ paramValue }) => hasUnclearComma(paramValue)))
      throw new Error(this.t('enterValidAmount'));
    if (amounts.some(({ paramValue }) => !(numberOf(paramValue) > 0)))
      throw new Error(this.t('_finance.aboveZero'));
  }

  /** The stored bill that the next save changes. A new form may have that of an unanswered save. */
  get storedId(): string | undefined {
    return this.id ?? this.model?.pk;
  }

  /** Loads the stored bill, and drops what was entered. */
  async reopen(): Promise<void> {
    this.setId(this.storedId);
    await this.loadData();
  }

  /** Puts the user's changes on this version of the bill, which he has not seen, and lets the next save send them. */
  async overwriteVersion(version: string): Promise<void> {
    await this.showChangesOn(this.storedId!, [this.savedContent]);
    this.version = version;
  }

  /** Adds to the refusal whether a colleague has changed the sum or the note, and which ones "Save mine" saves. */
  private async describeChange(refusal: KWError): Promise<void> {
    const { content, savedContent, storedId: pk = '' } = this;
    const stored = await this.api.fetchIncomeEditData({ pk }).catch(logFailure('describeChange'));
    if (!stored) return;
    const merged: Content = new OwnChanges(savedContent, mergeContent).putOn(stored, content);
    const compare = (label: string, textOf: (state: Content) => string) =>
      compareField(label, {
        loaded: textOf(savedContent),
        stored: textOf(stored),
        seen: textOf(content),
        saved: textOf(merged),
      });
    const fields = [compare(this.t('money'), sumText), compare(this.t('remark'), ({ rem = '' }) => rem)];
    refusal.message = [refusal.message, ...saveMineQuestion(fields)].join('\n');
  }

  async save(): Promise<void> {
    const { content, isAdd, marks, storedId: pk, type, userStore, version } = this;
    this.requireRight();
    this.checkComplete();
    const accountid = this.basicRowsMap.get('accountid')?.paramValue;
    const fieldOf = (item: BillFormItem) => [item.key, item.paramValue] as const;
    const fields = {
      inouttype: type,
      deliver: userStore.user?.id,
      ...(pk ? { action: 'edit' as const, pk, version } : { action: 'add' as const }),
      ...Object.fromEntries(this.basicRows.filter(isFilled).map(fieldOf)),
      details: this.sections.map(({ items, pk }) => ({
        accountid,
        ...Object.fromEntries(items.map(fieldOf)),
        ...(pk && { pk }),
      })),
    };
    const request = ({ hashkey }: { hashkey: string }) =>
      this.api.saveIncomeEdit({ jsonparam: { ...fields, hashkey } });
    const edit = (stored: string, sent: readonly Content[]) => this.showChangesOn(stored, sent);
    try {
      const saved = await this.submission.send(content, request, { marks, pk, edit });
      this.version = fieldText(saved, 'version');
    } catch (error) {
      if (error instanceof VoidedRecord) runInAction(() => (this.model = undefined));
      if (isRefusal(error) && error.msgId === CHANGED_MEANWHILE) await this.describeChange(error);
      throw error;
    }
    // Intended: after a new bill the form is ready for the next one.
    if (isAdd) this.setModel();
    else this.markSaved();
  }

  async disableBill(): Promise<void> {
    await this.api.disableInOutBill({ pk: this.id ?? '' });
  }
}
