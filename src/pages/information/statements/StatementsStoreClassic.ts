/*
 * Extends the statement form with a layout by bill or by detail, and with two rows that belong to
 * the detail layout. The picture and style choices are company parameters: they are shown from
 * `bizParamsStore`, sent to the server on a change and then copied back into that store. The
 * layout is remembered on the device instead, once a PDF has been loaded. `selectType` keeps the
 * visible rows in step with the layout, both on restoring and on a change by the user.
 */
import { injectable } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isNumber } from '@client/base/storage/shapes';
import { action, makeObservable, override } from 'mobx';
import { DropDownType, FormItemType, type FormOption } from '@/components/form-edit/formItem';
import { BizParamApi } from '@/core/api/BizParamApi';
import type { PdfParams } from '@/core/documents/PdfParams';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PrintSvc } from '@/core/print/PrintSvc';
import { UserStore } from '@/core/session/UserStore';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { StatementsApi } from './StatementsApi';
import { SelectedType, type StatementRow, StatementsStore } from './StatementsStore';

const TYPE_KEY = 'lastStatementSelectedType';

/** The rows that only a statement by detail has. Each is a system parameter of the company. */
const DETAIL_ROWS = {
  image: { code: 'account_check_show_picture', unset: 0 },
  display: { code: 'accountcheck_detail_showstyle', unset: 3 },
} as const;
/**
 * A new key here also needs a row with the same key in `layoutRows` and a `showSavedChoice` call
 * in `restoreChoices`. `unset` is the option shown while the company has no value.
 */
type DetailRow = keyof typeof DETAIL_ROWS;

/** The statement form by bill or by detail. */
@injectable()
export class StatementsStoreClassic extends StatementsStore {
  constructor(
    api: StatementsApi,
    userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
    printSvc: PrintSvc,
    buryingPointSvc: BuryingPointSvc,
    private readonly bizParamApi: BizParamApi,
  ) {
    super(api, userStore, printSvc, buryingPointSvc);
    makeObservable(this);
  }

  get selectedImage(): number {
    return Number(this.textOfRow('image'));
  }

  get selectShowStyle(): number {
    return Number(this.textOfRow('display'));
  }

  @override override selectType(type: number) {
    super.selectType(type);
    // Hidden rows stay in `rowsMap`, so their values are still among the request parameters by
    // bill.
    for (const key of Object.keys(DETAIL_ROWS))
      this.updateItemPropsForKey(key, { hidden: type === SelectedType.byBill });
  }

  updateImageValue(value: number): Promise<void> {
    return this.saveChoice('image', value);
  }

  updateShowStyle(value: number): Promise<void> {
    return this.saveChoice('display', value);
  }

  override async onShowStatementsbill(): Promise<PdfParams> {
    // Read once before the waiting starts, so the remembered type is that of the loaded PDF even
    // if the user switches meanwhile.
    const { selectedType } = this;
    const isByBill = selectedType === SelectedType.byBill;
    this.buryingPointSvc.sendBuyingPointMessage({
      key: isByBill ? 'customer-statement' : 'provider-statement',
    });
    const pdf = await this.loadPdf(
      this.selectedPdfParam(),
      i18n.t(isByBill ? 'classicStatementByBill' : 'classicStatementByItem'),
    );
    // Reached after a successful load only; a failed one leaves the remembered type as it was.
    localStorage.save({ key: TYPE_KEY, data: selectedType });
    return pdf;
  }

  protected override layoutRows(): Partial<StatementRow>[] {
    const { t } = i18n;
    // Numbers the options upwards from `first`: the three styles get 1, 2 and 3, while No and Yes
    // get 0 and 1. These numbers are saved as the parameter values, so the order of the keys
    // matters.
    const optionsFrom = (first: number, keys: TextKey[]) =>
      keys.map((key, index) => ({ label: t(key), value: first + index }));
    const styles = optionsFrom(1, ['_param.style', '_param.styleColor', '_param.styleColorSize']);
    const rows: Partial<StatementRow>[] = [
      {
        key: 'type',
        type: FormItemType.choose,
        title: t('type'),
        options: optionsFrom(0, ['classicStatementByBill', 'classicStatementByItem']),
      },
      {
        key: 'image',
        type: FormItemType.choose,
        title: t('_statement.showPictures'),
        options: optionsFrom(0, ['No', 'Yes']),
      },
      {
        key: 'display',
        type: FormItemType.dropDown,
        title: t('_statement.detailStyle'),
        options: styles,
        dropDownType: DropDownType.custom,
        dropdownItems: styles.map(({ label, value }) => ({ id: value, name: label })),
        noDel: true,
        // A pick in the drop-down is saved immediately and doesn't wait for a PDF or a print.
        onSelected: (option?: FormOption) => this.updateShowStyle(Number(option?.id)),
      },
    ];
    return rows.map((row) => ({ ...row, groupName: '2' }));
  }

  protected override shopList(): Partial<StatementRow> {
    return { dropDownType: DropDownType.invbyuser };
  }

  protected override async restoreChoices(): Promise<void> {
    const first = this.selectedType;
    // The rows are created without `hidden`, so the current type is applied at once. Otherwise the
    // detail rows would show by bill until storage answers.
    this.selectType(first);
    this.showSavedChoice('image');
    this.showSavedChoice('display');
    // `??` and not `||`, since 0 is a valid remembered type.
    const type = (await loadStored(TYPE_KEY, isNumber)) ?? first;
    // If the user has changed the type during the loading, that choice stays.
    if (this.selectedType === first) this.selectType(type);
  }

  protected override get printTarget(): number {
    return this.selectedTarget;
  }

  /** Shows the choice at once, and takes it back if it can't be saved. */
  private async saveChoice(key: DetailRow, value: number): Promise<void> {
    const { code } = DETAIL_ROWS[key];
    const val = String(value);
    this.showChoice(key, value);
    try {
      await this.bizParamApi.editSystemParams({ code, val });
      // Runs after the server has accepted the value, so the local store keeps the old one for the
      // way back, and the next form starts with the new one.
      this.bizParamsStore.syncSystemParamMap(code, { name: code, val });
    } catch (error) {
      // Goes back only if the row still shows the value that failed. If saving 2 fails after the
      // user has moved on to 3, the 3 stays. The error ends in the alert, so callers get no
      // rejection.
      if (this.textOfRow(key) === val) this.showSavedChoice(key);
      alertHelper.alert(error as Error);
    }
  }

  private showSavedChoice(key: DetailRow): void {
    const { code, unset } = DETAIL_ROWS[key];
    // A missing or empty parameter falls back to `unset`: the style becomes 3, while a stored '2'
    // gives 2.
    this.showChoice(key, Number(this.bizParamsStore.value(code) || unset));
  }

  @action private showChoice(key: DetailRow, value: number): void {
    // The text comes from the row's own options. A value that is not among them shows an empty
    // text but is still set as `paramValue`.
    const label = this.rowsMap.get(key)?.options?.find((option) => option.value === value)?.label ?? '';
    this.updateItemPropsForKey(key, { value: label, paramValue: String(value) });
  }
}
