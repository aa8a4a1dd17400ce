/*
 * Serves two text pages, the terms and the privacy policy, from wordings kept here in Chinese and
 * English. One loop registers a route for each text, and both routes build their page in the same
 * way: title, numbered sections, then the shared notice. The language is chosen anew for each
 * request, so nothing is remembered between them.
 */
import type { FastifyInstance } from 'fastify';
import { htmlPage } from '../core/html';
import { inLanguage, type Wording } from '../core/wording';

/**
 * Each section is a pair of a heading and one paragraph, and both need both languages.
 */
type LegalText = { title: Wording; sections: [heading: Wording, text: Wording][] };

const notice: Wording = [
  '这是本地示例服务的文本，不构成合同。正式服务由其运营方提供自己的文本。',
  'This text belongs to the local sample service and is not a contract. The operator of a hosted service provides its own.',
];

/**
 * Headings carry no numbers, because these are added from the order of the sections when the page
 * is built. Inserting a section renumbers those after it.
 */
const terms: LegalText = {
  title: ['服务协议', 'Terms of service'],
  sections: [
    [
      ['服务内容', 'The service'],
      [
        '本服务为服装批发和零售商户保存商品、客户、单据和库存，供商户授权的员工使用。',
        'The service stores the goods, customers, bills and stock of an apparel business for the staff that it authorises.',
      ],
    ],
    [
      ['账号', 'Your account'],
      [
        '请妥善保管密码和验证码。以您的账号开出的单据视为您本人的操作。',
        'Keep your password and verification codes to yourself. Bills made under your login count as yours.',
      ],
    ],
    [
      ['数据归属', 'Your data'],
      [
        '您录入的业务数据归您的商户所有。您应核对单据中的数量、价格和收款。',
        'The business data that you enter belongs to your company. You are responsible for checking quantities, prices and payments.',
      ],
    ],
    [
      ['终止', 'Ending the service'],
      [
        '您可以随时退出登录或注销账号。示例服务停止后，其中的数据即被清除。',
        'You can log out or cancel your account at any time. The sample service forgets its data when it stops.',
      ],
    ],
  ],
};

const privacy: LegalText = {
  title: ['隐私政策', 'Privacy policy'],
  sections: [
    [
      ['收集的信息', 'What is collected'],
      [
        '用于登录的手机号、设备型号与标识、您录入的业务数据，以及使用记录和错误日志。',
        'The mobile number that you log in with, the model and id of your device, the business data that you enter, and usage and error logs.',
      ],
    ],
    [
      ['设备权限', 'Device permissions'],
      [
        '相机用于扫码和拍照，蓝牙用于打印机和扫码枪，位置用于扫码收款。均在使用时才申请。',
        'The camera is used for scanning and photos, Bluetooth for printers and scanners, and the location for payments by code. Each is requested when it is first needed.',
      ],
    ],
    [
      ['保存位置', 'Where it is kept'],
      [
        '商品、客户等基础数据和单据草稿也会保存在您的设备上。示例服务只在内存中保存数据。',
        'Goods, customers and drafts of bills are also kept on your device. The sample service keeps its data in memory only.',
      ],
    ],
  ],
};

/** The pages that the login links to, in the language of the browser. */
export function registerLegalPages(app: FastifyInstance) {
  // The keys become the last part of the address, so renaming one breaks links to that page.
  for (const [path, { title, sections }] of Object.entries({
    'service-contract': terms,
    'privacy-policy': privacy,
  })) {
    app.get(`/web/${path}`, async (request, reply) => {
      // Only the start of the header counts. "zh-CN,en;q=0.8" gives Chinese, while
      // "en-US,zh;q=0.9" gives English, as does a request without the header.
      const say = (wording: Wording) =>
        inLanguage(wording, request.headers['accept-language']?.startsWith('zh') ? 'zh' : 'en');
      const body = sections.map(
        ([heading, text], index) => `<h2>${index + 1}. ${say(heading)}</h2><p>${say(text)}</p>`,
      );
      // The wordings go into the page as they are, so a "<" or "&" added to them would be read as
      // HTML.
      const page = `<h1>${say(title)}</h1>${body.join('')}<p><small>${say(notice)}</small></p>`;
      return reply
        .type('text/html')
        .send(htmlPage(say(title), page, 'h1 { font-size: 22px } h2 { font-size: 17px }'));
    });
  }
}
