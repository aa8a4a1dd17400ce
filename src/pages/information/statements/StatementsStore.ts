/*
 * Builds the rows of a statement form and turns their values into the parameters of a PDF or a
 * print job. `setup` creates the rows from `id` and `statementsType` and then presets what the
 * device remembers. From then on the rows in `rowsMap`, together with `selectedType`, are the
 * shared state that the parameter builders read. For a PDF, `loadPdf` downloads the file, asks for
 * its share link and returns both with the texts for sharing. Subclasses change the form through
 * the protected methods and getters.
 */
import { getProductLogoUrl } from '@client/base/config/networkConfig';
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { punctuate } from '@client/base/i18n/punctuate';
import { encodeUrl } from '@client/base/request/encoding';
import { netRequest } from '@client/base/request/netRequest';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { recordOf } from '@client/base/storage/shapes';
import { type ExportParams, GENERATE_PDF_PATH } from '@client/contract/exports';
import { PrintType } from '@client/contract/printTypes';
import { StatementTarget, type StatementTemplate } from '@client/contract/statements';
import { files } from '@client/platform/files';
import { action, makeObservable, observable, override } from 'mobx';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { FormEditStore } from '@/components/form-edit/FormEditStore';
import { DropDownType, type FormItem, FormItemType, sameValue } from '@/components/form-edit/formItem';
import type { PdfParams } from '@/core/documents/PdfParams';
import type { Navigation } from '@/core/navigation/Navigation';
import { PrintSvc } from '@/core/print/PrintSvc';
import { UserStore } from '@/core/session/UserStore';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { StatementsApi } from './StatementsApi';
import { StatementsType } from './StatementsType';

/**
 * `rowParams` reads `paramValue` alone, so these extra fields stay out of the request parameters.
 */
export interface StatementRow extends FormItem {
  /** The choices of a choose row. */
  options?: readonly { label: string; value: number }[];
  /** The key of the chosen export template. */
  _key?: string;
}

export type StatementParams = ExportParams & { exportPdf: 1 };

/** The values of `selectedType`: the form's layout, or in the export view its format. */
export const SelectedType = { byBill: 0, byDetail: 1, excel: 0, pdf: 1 } as const;

/**
 * One key for all forms: a template chosen for one customer or provider is preset for the next.
 */
const TEMPLATE_KEY = 'exportModuleCache';
/**
 * A fixed local name for each download; the readable name travels separately as `fileTitle`.
 */
const FILE_NAME = 'statements.pdf';

/**
 * `Number` lets a numeric text match as well as a number. A missing target becomes NaN, and so
 * counts as by bill in `targetName`.
 */
const isByDetail = (target: unknown) => Number(target) === StatementTarget.byDetail;

const targetName = (target: unknown) =>
  i18n.t(isByDetail(target) ? '_list._filter.byDetail' : '_list._filter.byBill');

export const templateName = ({ target, title }: StatementTemplate) =>
  joinTexts([targetName(target), title], '/');

/**
 * The statement form of one customer or provider. A host sets `id`, `title` and `statementsType`, calls `setup`
 * once and renders a statement view. Without an `id` the form starts with a picker.
 */
@injectable()
export class StatementsStore extends FormEditStore<object, StatementRow> {
  @observable selectedType: number = SelectedType.byBill;
  /** The title of a full page, and of the workbook. */
  @observable navTitle = '';
  /** The start of the PDF's title. */
  title = '';
  /**
   * Like `title`, this is a plain field and not observable. The rows are built from it once, so
   * changing it after `setup` leaves them as they are.
   */
  statementsType = StatementsType.StatementsTypeCustomer;
  /** The parameters of the last PDF that was requested. */
  eSignatureParam?: StatementParams;

  constructor(
    private readonly api: StatementsApi,
    protected readonly userStore: UserStore,
    private readonly printSvc: PrintSvc,
    protected readonly buryingPointSvc: BuryingPointSvc,
  ) {
    super();
    // MobX needs this call in each class that has its own decorated members, so the subclass
    // repeats it for its overrides.
    makeObservable(this);
  }

  @override override setup(): void | Promise<void> {
    super.setup();
    // Both groups are added before anything is restored, because restoring updates rows that have
    // to exist. This part is synchronous; the returned promise covers just the restoring.
    this.addItems([...this.subjectRows(), ...this.layoutRows()]);
    return this.restoreChoices();
  }

  @action setNavTitle(title: string) {
    this.navTitle = title;
  }

  @action selectType(type: number) {
    this.selectedType = type;
  }

  /** Returns false, and changes nothing, if the start would be after the end. */
  @action setDates(dates: { prodate1?: string; prodate2?: string }): boolean {
    // A date that is not passed is taken from the form, so one end can be changed alone. With
    // 2020-05-02 to 2020-05-03 in the form, a new start of 2020-05-04 is compared with 2020-05-03
    // and refused.
    const { prodate1 = this.textOfRow('prodate1'), prodate2 = this.textOfRow('prodate2') } = dates;
    // Equal dates pass, which allows a statement of a single day.
    if (dateUtil.comparerDate(prodate1, prodate2)) return false;
    this.updateItemPropsForKey('prodate1', sameValue(prodate1));
    this.updateItemPropsForKey('prodate2', sameValue(prodate2));
    return true;
  }

  /**
   * Shows the template first and then stores it whole, so that `restoreChoices` can rebuild the
   * row's text, target and key from it.
   */
  chooseTemplate(template: StatementTemplate): void {
    this.showTemplate(template);
    localStorage.save({ key: TEMPLATE_KEY, data: template });
  }

  /** What a row sends; empty if there is no such row. */
  textOfRow(key: string): string {
    return textOf(this.rowsMap.get(key)?.paramValue);
  }

  /** The parameters of the export form, for a workbook or a PDF. */
  getPdfParam(): StatementParams {
    const rows = this.rowParams();
    const target = this.rowsMap.get('target')?.paramValue as number;
    // `unitAndSession` is spread last, so its `clientid` and `sessionid` win over rows with the
    // same keys.
    return { ...rows, target, excelTitle: this.navTitle, exportPdf: 1, byShop: 1, ...this.unitAndSession() };
  }

  /** Downloads the PDF of the chosen template. */
  onExportStatementsbillPDF(): Promise<PdfParams> {
    const params = this.getPdfParam();
    const isByBill = Number(params.target) === StatementTarget.byBill;
    // The two keys tell the layouts apart and not the kind of unit: a customer's statement by
    // detail is also counted as 'provider-statement'.
    this.buryingPointSvc.sendBuyingPointMessage({
      key: isByBill ? 'customer-statement' : 'provider-statement',
    });
    return this.loadPdf(params, targetName(params.target));
  }

  /** Downloads the PDF by bill or by detail. */
  onShowStatementsbill(): Promise<PdfParams> {
    const isByBill = this.selectedType === SelectedType.byBill;
    const usage = isByBill
      ? { event: 'vek-customer', key: 'customer-statement' }
      : { event: 'vek-provider', key: 'provider-statement' };
    this.buryingPointSvc.sendBuyingPointMessage(usage);
    return this.loadPdf(this.selectedPdfParam(), i18n.t(isByBill ? 'byBill' : 'statementByItem'));
  }

  /** `navigateCallBack` runs before the printer settings open; a sheet closes itself in it. */
  onPrint(navigation?: Navigation, navigateCallBack?: () => void): void {
    const param = {
      clientid: this.id || this.textOfRow('customerid') || this.textOfRow('providerid'),
      prodate1: this.textOfRow('prodate1'),
      prodate2: this.textOfRow('prodate2'),
      ...(this.rowsMap.has('shopid') && { shopid: this.textOfRow('shopid') }),
      target: this.printTarget,
    };
    this.printSvc.printBill({ printType: this.printType, param, navigateCallBack }, navigation);
  }

  /** The rows of group "2". */
  protected layoutRows(): Partial<StatementRow>[] {
    const { t } = i18n;
    const target = {
      key: 'target',
      type: FormItemType.push,
      title: t('statementType'),
      placeholder: t('selectStatementType'),
      isRequired: true,
    };
    const options = [
      { label: 'Excel', value: SelectedType.excel },
      { label: 'PDF', value: SelectedType.pdf },
    ];
    // The export form has a template row above the file format; the other types get the format
    // alone.
    const rows = [
      ...(this.statementsType === StatementsType.StatementsTypeExport ? [target] : []),
      { key: 'type', type: FormItemType.choose, title: t('fileFormat'), options },
    ];
    return rows.map((row) => ({ ...row, groupName: '2' }));
  }

  /** Where the shop row's options come from. */
  protected shopList(): Partial<StatementRow> {
    return { dropDownType: DropDownType.custom, dropdownItems: this.userStore.basicDictModel.invbyuser };
  }

  /** Presets what the device remembers. */
  protected async restoreChoices(): Promise<void> {
    const template = await loadStored(TEMPLATE_KEY, recordOf<StatementTemplate>());
    // Loading takes time, and a template that the user has picked meanwhile must not be replaced
    // by the remembered one.
    if (template && !this.textOfRow('target')) this.showTemplate(template);
  }

  protected get printTarget(): number | undefined {
    // An empty row gives 0, which becomes undefined, so that no target is sent; '14494' gives
    // 14494.
    return Number(this.textOfRow('target')) || undefined;
  }

  protected get selectedTarget(): number {
    return this.selectedType === SelectedType.byBill ? StatementTarget.byBill : StatementTarget.byDetail;
  }

  protected selectedPdfParam(): StatementParams {
    // The fixed fields follow the rows, so the target always comes from `selectedType`, even if a
    // row has that key.
    return {
      ...this.rowParams(),
      exportPdf: 1,
      byShop: 1,
      target: this.selectedTarget,
      ...this.unitAndSession(),
    };
  }

  protected async loadPdf(params: StatementParams, typeWord: string): Promise<PdfParams> {
    const { t } = i18n;
    // Stored before the requests start, so it is also set when one of them fails.
    this.eSignatureParam = params;
    const path = await this.download(params);
    // Requested after the download has succeeded. If either step fails, the caller gets a
    // rejection and no partial result.
    const { pdfUrl } = await this.api.loadShareUrl(params);
    const title = t('_statement.titleOf', { title: this.title, type: typeWord });
    // For 2020-05-02 to 2020-05-03 and the title "Ann (by item)", `fileTitle` is
    // "2020-05-02_2020-05-03 Ann (by item)". The product logo stands in for a shop logo that is
    // missing or empty.
    return {
      path,
      shareUrl: pdfUrl,
      title,
      // First, because a long name is cut.
      fileTitle: `${params['prodate1']}_${params['prodate2']} ${title}`,
      img: this.userStore.user?.shopDetailsMessage?.logoUrl || getProductLogoUrl(),
      text: punctuate`${t('_filter.date1')}：${params['prodate1']}\n${t('_filter.date2')}：${params['prodate2']}`,
    };
  }

  /** The URL holds the session id, so neither it nor an error that may quote it leaves this method. */
  private download(params: StatementParams): Promise<string> {
    // One trailing slash of the base URL is removed, because the template adds its own before the
    // path.
    const url = encodeUrl(`${netRequest.getBaseUrl().replace(/\/$/, '')}/${GENERATE_PDF_PATH}`, params);
    return files.download(url, FILE_NAME).catch(() => {
      throw new Error(i18n.t('_file.downloadFailed'));
    });
  }

  private get printType(): PrintType {
    const { statementsType } = this;
    // In the export form `selectedType` means the file format, so the layout has to come from the
    // template's target. With 0 (Excel) selected and a template by detail, the result is still a
    // print by detail.
    const byDetail = isByDetail(
      statementsType === StatementsType.StatementsTypeExport ? this.textOfRow('target') : this.selectedTarget,
    );
    if (statementsType === StatementsType.StatementsTypeProvider)
      return byDetail ? PrintType.proAccountCheckByDetail : PrintType.proAccountCheckByBill;
    return byDetail ? PrintType.accountCheckByDetail : PrintType.accountCheckByBill;
  }

  /** The rows of group "1": whose statement, for which period and shop. */
  private subjectRows(): Partial<StatementRow>[] {
    const { t } = i18n;
    const { user, basicDictModel } = this.userStore;
    const select = (key: TextKey) => t('selectOne', { name: t(key) });
    // Types other than customer get the provider picker, whose key is `providerid`. `onPrint`
    // looks for these same two keys.
    const unit = this.statementsType === StatementsType.StatementsTypeCustomer ? 'customer' : 'provider';
    // Shared by both date rows, so a new form covers today alone.
    const date = { type: FormItemType.date, isRequired: true, ...sameValue(dateUtil.currentDate()) };
    const picker = {
      key: `${unit}id`,
      type: FormItemType.push,
      title: t(unit),
      placeholder: select(unit),
      isRequired: true,
    };
    // Starts with the user's own shop; without a user both texts are empty. `shopList` adds the
    // options, which a subclass may take from elsewhere.
    const shop = {
      key: 'shopid',
      type: FormItemType.dropDown,
      title: t('shop'),
      placeholder: select('shop'),
      value: user?.invname ?? '',
      paramValue: String(user?.invid ?? ''),
      ...this.shopList(),
    };
    // The picker appears if there is no `id`, and the shop row if the company has at least two
    // shops. A missing shop list counts as none.
    const rows = [
      ...(this.id ? [] : [picker]),
      { ...date, key: 'prodate1', title: t('_filter.prodate1'), placeholder: select('_filter.prodate1') },
      { ...date, key: 'prodate2', title: t('_filter.prodate2'), placeholder: t('chooseEndDate') },
      ...((basicDictModel.inv?.length ?? 0) > 1 ? [shop] : []),
    ];
    return rows.map((row) => ({ ...row, groupName: '1' }));
  }

  private showTemplate(template: StatementTemplate): void {
    // Updates the row without storing anything: `value` is the text to show, `paramValue` is what
    // gets sent, and `_key` identifies the template.
    const { target, key } = template;
    this.updateItemPropsForKey('target', { value: templateName(template), paramValue: target, _key: key });
  }

  private rowParams(): Record<string, unknown> {
    // The `type` row is left out because its choice lives in `selectedType`. The other rows,
    // hidden ones included, are sent under their own key, so renaming a row renames its parameter.
    const rows = [...this.rowsMap].filter(([key]) => key !== 'type');
    return Object.fromEntries(rows.map(([key, { paramValue }]) => [key, paramValue]));
  }

  private unitAndSession() {
    return { clientid: this.id, sessionid: this.userStore.user?.sessionid };
  }
}
