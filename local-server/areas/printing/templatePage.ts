import { ConfigScene } from '@client/contract/printerConfig';
import type { FastifyInstance } from 'fastify';
import { type AccountSet, defineTable } from '../../core/AccountSet';
import { escapeHtml, htmlPage } from '../../core/html';
import type { ServiceState } from '../../core/ServiceState';
import type { Wording } from '../../core/wording';
import { WIDE_COLUMNS } from './printDocument';
import { printerConfigs, type StoredConfig, TOTALS_TEMPLATE } from './printerConfigs';

const TEMPLATE_PAGE = '/cloudprint/template';

/** The characters in a line of a receipt, by the width of the paper in millimetres. */
const COLUMNS = { 80: WIDE_COLUMNS, 58: 32 };

/** The model whose paper is 58 mm wide. */
const NARROW_PRINTER = 200;

interface Layout {
  /** The id of the printer's configuration. */
  id: string;
  templateId: number;
  paper: keyof typeof COLUMNS;
}

/** What was chosen on the template page. The client does not know of it, and its next save must not undo it. */
const layouts = defineTable<Layout>('printLayouts', () => []);

function layoutOf(set: AccountSet, { id, templateId = 1, printerTypeId }: StoredConfig): Layout {
  const paper = Number(printerTypeId) === NARROW_PRINTER ? 58 : 80;
  return set.table(layouts).find(id) ?? { id, templateId, paper };
}

/** How a printer lays out receipts. */
export function receiptLayout(set: AccountSet, config: StoredConfig) {
  const { templateId, paper } = layoutOf(set, config);
  return { hasLines: templateId !== TOTALS_TEMPLATE, columns: COLUMNS[paper] };
}

/** The query stands after the "#", which only the page's own script can read. Other pages have a name before it. */
const START = htmlPage(
  '',
  `<script>
  const [page, query] = location.hash.slice(2).split('?');
  location.replace((page ? '/cloudprint/' + page : '${TEMPLATE_PAGE}') + '?' + query);
</script>`,
);

const STYLE = `body { margin: 16px; font-size: 16px } h2 { margin: 16px 0 4px; font-size: 14px; font-weight: normal }
  label { display: flex; align-items: center; gap: 12px; min-height: 44px }`;

const SCRIPT = `for (const input of document.querySelectorAll('input')) input.onchange = () => {
  const query = new URLSearchParams(location.search);
  query.set(input.name, input.value);
  location.replace('?' + query);
};`;

function templatePage(set: AccountSet, { templateId, paper }: Layout): string {
  const choice = (name: string, title: Wording, chosen: string, options: [string, Wording][]) => {
    const rows = options.map(([value, label]) => {
      const checked = value === chosen ? ' checked' : '';
      const input = `<input type="radio" name="${name}" value="${value}"${checked}>`;
      return `<label>${input}${escapeHtml(set.say(label))}</label>`;
    });
    return `<h2>${escapeHtml(set.say(title))}</h2>${rows.join('')}`;
  };
  return `${choice('templateId', ['模板', 'Template'], String(templateId), [
    ['1', ['标准模板', 'Standard']],
    [String(TOTALS_TEMPLATE), ['仅合计', 'Totals only']],
  ])}${choice('paper', ['纸张宽度', 'Paper width'], String(paper), [
    ['80', ['80毫米', '80 mm']],
    ['58', ['58毫米', '58 mm']],
  ])}<script>${SCRIPT}</script>`;
}

interface Query {
  sessionId?: string;
  printerConfigId?: string;
  templateId?: string;
  paper?: string;
}

/** The print server's page on which the user chooses how a printer lays out its receipts. */
export function registerTemplatePage(app: FastifyInstance, service: ServiceState) {
  app.get('/cloudprint/', async (_, reply) => reply.type('text/html').send(START));
  app.get<{ Querystring: Query }>(TEMPLATE_PAGE, async ({ query }, reply) => {
    const set = service.accountSet(service.session(query.sessionId).epid);
    const config = set.table(printerConfigs).get(query.printerConfigId);
    const { templateId, paper } = query;
    const layout = { ...layoutOf(set, config) };
    if (templateId) layout.templateId = Number(templateId);
    if (paper) layout.paper = paper === '58' ? 58 : 80;
    if (templateId || paper) set.table(layouts).add(layout);
    const isReceipt = config.scene === ConfigScene.ticket;
    const content = isReceipt
      ? templatePage(set, layout)
      : `<p>${set.say(['该用途只有标准模板', 'There is only a standard template for this purpose.'])}</p>`;
    return reply.type('text/html').send(htmlPage('', content, STYLE));
  });
}
