/*
 * Keeps the state of the form for one commission rule and turns it into the record that is saved.
 * `setup` fetches the rule, builds the form items and fills the table; choosing a kind later
 * replaces the table with the starting rows of that kind's schema. Edits swap in new rows, and a
 * typed upper bound stays text until `settleRangeHigh`, which has to run before anything that
 * builds on the bounds. `getFormData` serves both the search for unsaved changes and the saved
 * fields.
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import type { Period } from '@client/base/date/periods';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { isSameValue } from '@client/base/util/ownChanges';
import { CalcRule, CalcType, RuleFlag, type RuleRecord } from '@client/contract/commission';
import type { Id } from '@client/contract/session';
import {
  describeKind,
  firstPart,
  isRuleEnabled,
  kindOf,
  type RuleKind,
} from '@client/vek-commission/rules/ruleKind';
import {
  periodFields,
  type RuleTableRow,
  type TableType,
  tableRowOf,
} from '@client/vek-commission/rules/ruleTable';
import {
  type RuleSchema,
  StaffCommissionSchemaGetter,
} from '@client/vek-commission/rules/StaffCommissionSchemaGetter';
import { action, makeObservable, observable, override } from 'mobx';
import { openEntityPicker } from '@/components/entity-picker/openEntityPicker';
import { FormEditStore } from '@/components/form-edit/FormEditStore';
import { FormItemType, sameValue } from '@/components/form-edit/formItem';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { UserStore } from '@/core/session/UserStore';
import { StaffCommissionApi } from '../StaffCommissionApi';
import { mergeRuleParts, partToSend } from './mergeRuleParts';
import {
  appendItems,
  changeRow,
  nextTier,
  overlapsPeriod,
  replaceItems,
  settleTier,
  typedNumber,
} from './ruleRows';

const { t } = i18n;

/**
 * Stands in for the id of a picked brand that has none. Such entries are filtered out before
 * brands are added.
 */
const NO_BRAND = '0';

@injectable()
export class StaffCommissionRuleConfigFormStore extends FormEditStore<RuleRecord> {
  @observable fromEdit = false;
  /**
   * With `observable.ref` MobX notices a new array but not a change inside it, so rows have to be
   * replaced, not edited in place.
   */
  @observable.ref ruleConfigHeadData: readonly string[] = [];
  @observable.ref ruleConfigDetails: readonly RuleTableRow[] = [];
  @observable showAddRangeBtn = false;
  @observable tableRemoveType: RuleSchema['tableRemoveType'] = 'none';
  @observable currentTableType?: TableType;
  /** True if goods of subcategories count: the opposite of the saved field of this name. */
  @observable notContainChild = true;

  protected override readonly merges = { mains: mergeRuleParts };

  /** What a save without any change would send. */
  private openedRule?: RuleRecord;
  /** The tier whose upper bound is being typed, and the bound that it had before. */
  private typedTier?: { index: number; former: RuleTableRow['rangeHigh'] };

  constructor(
    private readonly api: StaffCommissionApi,
    private readonly userStore: UserStore,
    private readonly schemaGetter: StaffCommissionSchemaGetter,
  ) {
    super();
    // The MobX annotations of this class take effect through this call; without it the fields
    // would be plain and observers would not render again.
    makeObservable(this);
  }

  get ruleModel(): RuleRecord | undefined {
    return this.model ?? undefined;
  }

  get rule(): RuleKind {
    // `||` also turns an emptied value of '' into an empty kind, whose missing method `fault` then
    // reports.
    return (this.rowsMap.get('rule')?.value || {}) as RuleKind;
  }

  get isByCategory(): boolean {
    // The type may be a number or text such as '5'. Without a type this is NaN, which equals no
    // category.
    return Number(this.rule.type) === CalcType.category;
  }

  private get name(): string {
    return String(this.rowsMap.get('name')?.paramValue ?? '').trim();
  }

  // Loading

  /** Builds the form for the rule with `id`, or for a new rule. Rejects if the rule cannot be loaded. */
  @override async setup(id?: Id): Promise<void> {
    super.setup();
    // Set before the fetch, which reads the id from here. A new rule has ''.
    this.id = String(id ?? '');
    this.fromEdit = Boolean(this.id);
    this.showRule(this.id ? await this.fetchRecord() : undefined);
    this.markUnchanged();
    // Taken last, from the finished form rather than from the response, so that both sides of the
    // later comparison went through the same conversions. If the fetch rejects, this line is not
    // reached.
    this.openedRule = this.getFormData();
  }

  override get hasChanges(): boolean {
    // Until a rule has been opened there is nothing to lose, so this is false. Spaces around the
    // name or a figure retyped as '2.5' do not count as changes either.
    return this.openedRule !== undefined && !isSameValue(this.getFormData(), this.openedRule);
  }

  protected override async fetchRecord(): Promise<RuleRecord> {
    const { data } = await this.api.getPerfRuleInfo({ id: this.id });
    // An answer without data counts as a failure, since `setup` would otherwise show an empty form
    // under the id of an existing rule.
    if (!data) throw new Error(t('loadFailedRetry'));
    return data;
  }

  @action private showRule(model?: RuleRecord): void {
    const part = firstPart(model);
    this.model = model;
    // A missing field gives NaN and so true, like 0: subcategories count unless the rule says 1.
    this.notContainChild = !Number(part.notContainChild);
    this.addItems([
      {
        key: 'flag',
        type: FormItemType.switch,
        title: `${t('disableStop')} / ${t('enable')}`,
        groupName: '1',
        ...sameValue(isRuleEnabled(model ?? {})),
      },
      {
        key: 'name',
        type: FormItemType.input,
        title: t('staffCommission.ruleName'),
        placeholder: t('inputHintPrefix'),
        groupName: '2',
        isRequired: true,
        ...sameValue(model?.name),
      },
      {
        key: 'rule',
        type: FormItemType.staffCommissionRule,
        title: t('staffCommission.ruleType'),
        placeholder: t('selectedHintPrefix'),
        groupName: '2',
        isRequired: true,
        // Runs after a kind has been picked, even the same one again, and discards the rows
        // entered so far.
        onSelected: () => this.getSchameByConfigVal(),
        ...(model && { ...sameValue(kindOf(part)), subTitle: describeKind(part) }),
      },
    ]);
    // Has to come before the next line, because it puts the schema's starting rows into the table,
    // which the loaded rows then replace. A new rule has no details, so its table stays empty
    // until a kind is chosen.
    this.getSchameByConfigVal();
    this.ruleConfigDetails = (part.details ?? []).map((row) => tableRowOf(row, part.calculationType));
  }

  /** Starts the table anew for the chosen kind. */
  @action getSchameByConfigVal(): void {
    const schema = this.schemaGetter.getSchameByConfigVal(this.rule);
    // The remembered index belongs to the old table; settling it later would put an old bound into
    // a new row.
    this.typedTier = undefined;
    this.ruleConfigHeadData = schema.ruleConfigHeadData;
    this.ruleConfigDetails = schema.ruleConfigDetails;
    this.showAddRangeBtn = schema.showAddRangeBtn;
    this.tableRemoveType = schema.tableRemoveType;
    this.currentTableType = schema.currentTableType;
  }

  // The table

  @action setNotContainChild(childrenCount: boolean): void {
    this.notContainChild = childrenCount;
  }

  /**
   * Being an action, it lets callers that are none, such as the picker callbacks, change the
   * observed rows.
   */
  @action private setRows(rows: readonly RuleTableRow[]): void {
    this.ruleConfigDetails = rows;
  }

  setPercent(index: number, percent: string): void {
    // The figure stays text while it is typed, so an unfinished '2.' is not rewritten; `fault` and
    // `getFormData` convert it.
    this.setRows(changeRow(this.ruleConfigDetails, index, { percent }));
  }

  /** Keeps the text as it is typed, until `settleRangeHigh`. */
  setRangeHigh(index: number, rangeHigh: string): void {
    // True for the first keystroke in a tier. Later ones skip this block, so after '4' and '40' in
    // a tier that ended at 3500, `former` is still 3500. Changing to another tier settles the
    // previous one first, which also clears `typedTier`.
    if (this.typedTier?.index !== index) {
      this.settleRangeHigh();
      this.typedTier = { index, former: this.ruleConfigDetails[index]?.rangeHigh };
    }
    this.setRows(changeRow(this.ruleConfigDetails, index, { rangeHigh }));
  }

  /**
   * Checks the bound that was typed last. A press on a button does not blur the input, so actions call it too. Returns
   * false if another bound than the typed one is in force now.
   */
  settleRangeHigh(): boolean {
    if (!this.typedTier) return true;
    const { index, former } = this.typedTier;
    // Read before the rows are replaced, as the message below quotes the text as typed.
    const typed = String(this.ruleConfigDetails[index]?.rangeHigh ?? '');
    const { rows, wasOutOfRange } = settleTier(this.ruleConfigDetails, index, former);
    // Cleared so that a second call, such as the blur after a button press, returns true and shows
    // no further message.
    this.typedTier = undefined;
    this.setRows(rows);
    if (wasOutOfRange) toast.show(t('staffCommission.tip2'));
    // A number in range gives true, one out of range false after the message above. Text like
    // '4,000' is not a number: with a former bound of 3500 the user is told that 3500 is back. An
    // empty input gets the request for a number.
    if (typedNumber(typed) !== undefined) return !wasOutOfRange;
    toast.show(typed ? t('numberPutBack', { typed, number: String(former) }) : t('enterNumber'));
    return false;
  }

  /** Adds a tier, or opens the picker of the table's items. Periods are added with `addPeriod`. */
  addRuleConfigDetail(): void {
    // The next tier follows from the last bound, so that must be settled first. The result is
    // ignored: a tier is added even if the bound was replaced.
    this.settleRangeHigh();
    const rows = this.ruleConfigDetails;
    const selectIds = rows.map(({ textItem }) => String(textItem?.val));
    switch (this.currentTableType) {
      case 'numRange':
        // After 0 to 1,000 this adds 1,000 to 2,000.
        this.setRows([...rows, nextTier(rows)]);
        break;
      case 'class':
        master_navigate('CategoryMultiCheck', {
          selectedItems: rows.map(({ textItem }) => ({
            code: Number(textItem?.val),
            value: textItem?.name ?? '',
          })),
          callback: ({ selectedItems }) => {
            // The picker returns the full selection, so rows missing from it go, and an empty one
            // clears the table. Categories that stay keep their figures.
            const items = selectedItems.map(({ code, value }) => ({ name: value, val: code }));
            this.setRows(replaceItems(this.ruleConfigDetails, items));
          },
        });
        break;
      case 'provider':
        openEntityPicker(master_navigate, 'ProviderSelect', {
          canMultiple: true,
          selectIds,
          completeHanlder: (providers) => {
            const items = providers.map(({ id, title }) => ({ name: title, val: id }));
            // Unlike with categories, an empty selection leaves the table as it is.
            if (items.length) this.setRows(replaceItems(this.ruleConfigDetails, items));
          },
        });
        break;
      case 'brand':
        openEntityPicker(master_navigate, 'BrandSelect', {
          canMultiple: true,
          selectedKey: 'sid',
          selectIds,
          completeHanlder: (brands) => {
            // The `sid` becomes the row's value, which matches the `selectedKey` by which the
            // picker finds the rows already chosen.
            const items = brands.map(({ title, originData }) => ({
              name: title,
              val: originData?.sid ?? NO_BRAND,
            }));
            // Brands are added to the rows: one that is no longer selected in the picker stays
            // until it is removed in the table.
            this.setRows(
              appendItems(
                this.ruleConfigDetails,
                items.filter(({ val }) => String(val) !== NO_BRAND),
              ),
            );
          },
        });
        break;
    }
  }

  addPeriod(period: Period): void {
    const start = dateUtil.stringFromDate(period.start);
    const end = dateUtil.stringFromDate(period.end);
    // An overlapping period is refused with a message and the table stays unchanged; otherwise the
    // new row starts with a figure of 0.
    if (overlapsPeriod(this.ruleConfigDetails, start, end)) toast.show(t('staffCommission.tip3'));
    else this.setRows([...this.ruleConfigDetails, { ...periodFields(start, end), percent: 0 }]);
  }

  canRemove(index: number): boolean {
    // With 'last', index 2 of three tiers can go but index 1 cannot, as that would leave a gap
    // between its neighbours. With 'none' no row can.
    const { tableRemoveType } = this;
    return (
      tableRemoveType === 'any' || (tableRemoveType === 'last' && index === this.ruleConfigDetails.length - 1)
    );
  }

  removeRuleConfigDetail(index: number): void {
    // Comes first because a typed tier is remembered by index, which may point past the end or at
    // another row after the removal.
    this.settleRangeHigh();
    if (this.canRemove(index))
      this.setRows(this.ruleConfigDetails.filter((_, position) => position !== index));
  }

  // Saving

  /** Why the rule cannot be saved, as a message for the user. */
  get fault(): string | undefined {
    // The checks run in order and the first fault wins, so the user gets one message at a time.
    if (!this.name) return t('staffCommission.nameMissing');
    if (this.rule.method === undefined) return t('selectOne', { name: t('staffCommission.ruleType') });
    if (!this.ruleConfigDetails.length) return t('staffCommission.tip1');
    // Text that is no number becomes undefined and is refused like a negative figure, while 0
    // passes. No undefined is left by the percentage check, so its default of 0 never hides a
    // missing figure.
    const figures = this.ruleConfigDetails.map(({ percent }) => typedNumber(percent));
    if (figures.some((figure) => figure === undefined || figure < 0)) return t('staffCommission.badFigure');
    // The service may have units that this client doesn't know.
    if (Number(this.rule.rule) === CalcRule.percentage && figures.some((figure = 0) => figure > 100))
      return t('staffCommission.rateTooHigh');
    return undefined;
  }

  getFormData(): RuleRecord & { operateBy?: Id } {
    // The ids of the loaded part go back with it; for a new rule both are undefined.
    const { id, ruleid } = firstPart(this.ruleModel);
    const { method, rule, type } = this.rule;
    // Method, type and figures become numbers where they can, and other text is kept. A period is
    // sent as one value such as '2025-03-01_2025-03-31', and the switch for subcategories is
    // reversed into the saved field.
    const part = partToSend({
      id,
      ruleid,
      calculationMethod: typedNumber(method) ?? method,
      calculationRule: rule,
      calculationType: typedNumber(type) ?? type,
      details: this.ruleConfigDetails.map((row) => ({
        id: row.id,
        mainid: row.mainid,
        rangeLow: row.rangeLow,
        rangeHigh: row.rangeHigh,
        percent: typedNumber(row.percent) ?? row.percent,
        typeValue: this.currentTableType === 'date' ? `${row.dateStart}_${row.dateEnd}` : row.textItem?.val,
      })),
      notContainChild: this.notContainChild ? 0 : 1,
    });
    return {
      operateBy: this.userStore.user?.id,
      flag: this.rowsMap.get('flag')?.paramValue ? RuleFlag.enabled : RuleFlag.stopped,
      name: this.name,
      mains: [part],
    };
  }

  protected override fieldsToSend() {
    return this.getFormData();
  }

  @override async save() {
    // Covers callers that have not settled the bound. The result is ignored, so the rule is saved
    // with the bound now in force.
    this.settleRangeHigh();
    // The name falls back to the one in the form if the merged fields lack it. Below, an empty id
    // becomes undefined, so a new rule is not sent with ''.
    const { name = this.name, mains, ...fields } = await this.mergedFields();
    return this.api.saveOrUpdatePerfRule({
      ...fields,
      name,
      mains: mains?.map(partToSend),
      id: this.id || undefined,
    });
  }
}
