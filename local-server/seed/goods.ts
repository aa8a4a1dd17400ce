/*
 * Generates the sample catalogue: styles, a SKU for each colour and size of a style, and separate
 * prices for the SKUs of some styles. makeStyle draws on the dictionaries and the providers with
 * dice, while rarer features depend on remainders of the row number and so fall on fixed rows.
 * `skus` is derived from `styles`, and `skuPrices` from both, without dice. A roll added to or
 * removed from makeStyle changes the styles that follow, and through them the SKU numbers.
 */
import type { VideoDoc } from '@client/contract/goods';
import { PartnerKind } from '@client/contract/values';
import dayjs from 'dayjs';
import { type AccountSet, defineTable } from '../core/AccountSet';
import { amount } from '../core/numbers';
import type { Dice } from '../core/random';
import { searchKey } from '../core/searchKey';
import { timeAfterOpening } from '../core/times';
import type { Wording } from '../core/wording';
import type { Garment } from '../documents/garments';
import { pictureId } from '../documents/pictureIds';
import { colorEntries, sizeEntries, UNIFORM_COLOR, UNIFORM_SIZE } from './dictionaries';
import { partners } from './partners';
import { relatedStyles } from './relatedStyles';

/** The text fields of the goods record that the client's local copy lacks. An absent one is empty. */
type StyleDetail =
  | 'orgCode'
  | 'barcode'
  | 'tagprice'
  | 'marketdate'
  | 'accessShopIds'
  | 'designer'
  | 'execstdid'
  | 'safetycatid'
  | 'washingrem'
  | 'locationid'
  | 'lining'
  | 'fabric'
  | 'insideCloth'
  | 'theme'
  | 'origin'
  | 'uselastprice'
  | 'minstock'
  | 'maxstock'
  | 'centerDocIds'
  | 'parentId'
  | `customizeProps.${string}`;

/** The required fields are the columns of the local copy. `extendJson` holds the colour images. */
export interface Style extends Partial<Record<StyleDetail, string>> {
  videoDocs?: VideoDoc[];
  id: string;
  name: string;
  code: string;
  codepy: string;
  /**
   * Sids joined by ",", as in `sizeids`. Every pairing of the two lists is a SKU.
   */
  colorids: string;
  sizeids: string;
  stdprice1: string;
  stdprice2: string;
  stdprice3: string;
  stdprice4: string;
  stdprice5: string;
  purprice: string;
  comboFlag: string;
  discount: string;
  /**
   * Picture ids joined by ",", for at most the first three colours.
   */
  fileid: string;
  epid: string;
  optime: string;
  flag: string;
  unit: string;
  delflag: string;
  /**
   * The id of the provider. Purchases use it as their partner.
   */
  dwid: string;
  shopid: string;
  classid: string;
  special: string;
  /**
   * '1' if the SKUs have rows in `skuPrices`.
   */
  skuPriceFlag: string;
  isprocess: string;
  processunitprice: string;
  extendJson: string;
  rem: string;
  /**
   * A JSON array with further prices, or an empty text.
   */
  extPrices: string;
  shopBit: string;
  brandid: string;
  season: string;
  year: string;
}

export interface Sku {
  id: string;
  epid: string;
  styleid: string;
  colorid: string;
  sizeid: string;
  barcode: string;
  optime: string;
}

/**
 * One row per SKU of a style with `skuPriceFlag` '1'. It has the same id as the SKU.
 */
export interface SkuPrice {
  id: string;
  skuId: string;
  styleId: string;
  shopId: string;
  purPrice: string;
  stdPrice1: string;
  stdPrice2: string;
  stdPrice3: string;
  stdPrice4: string;
  stdPrice5: string;
  epid: string;
  createdBy: string;
  createdDate: string;
  updatedBy: string;
  updatedDate: string;
}

/**
 * The number of generated styles in a normal account set. A large one goes on beyond it, and the
 * opening stock treats the rows from this index on as further styles.
 */
export const STYLE_COUNT = 300;

/** The goods of a class: words for their names, the cost per piece and the size group. */
interface Kind {
  classId: string;
  noun: Wording;
  garment: Garment;
  cost: [number, number];
  sizeGroup: string;
}

/**
 * Ids of size groups in the dictionaries. They depend on the order of the groups there.
 */
const LETTERS = '102';
const WAISTS = '103';
const CHILDREN = '104';

/**
 * `classId` has to be an id of `goodsClasses`. Adding or removing a kind changes which kind a roll
 * picks, and so the whole catalogue.
 */
const kinds: Kind[] = [
  { classId: '101', noun: ['T恤', 'T-shirt'], garment: 'tee', cost: [18, 45], sizeGroup: LETTERS },
  { classId: '102', noun: ['衬衫', 'shirt'], garment: 'longSleeve', cost: [35, 78], sizeGroup: LETTERS },
  { classId: '103', noun: ['卫衣', 'sweatshirt'], garment: 'longSleeve', cost: [42, 88], sizeGroup: LETTERS },
  { classId: '104', noun: ['针织衫', 'jumper'], garment: 'longSleeve', cost: [38, 95], sizeGroup: LETTERS },
  { classId: '105', noun: ['连衣裙', 'dress'], garment: 'dress', cost: [55, 138], sizeGroup: LETTERS },
  { classId: '106', noun: ['半身裙', 'skirt'], garment: 'skirt', cost: [36, 82], sizeGroup: LETTERS },
  { classId: '107', noun: ['牛仔裤', 'jeans'], garment: 'trousers', cost: [45, 92], sizeGroup: WAISTS },
  { classId: '108', noun: ['休闲裤', 'trousers'], garment: 'trousers', cost: [38, 85], sizeGroup: WAISTS },
  { classId: '109', noun: ['风衣', 'trench coat'], garment: 'coat', cost: [95, 210], sizeGroup: LETTERS },
  {
    classId: '110',
    noun: ['羽绒服', 'down jacket'],
    garment: 'downJacket',
    cost: [160, 360],
    sizeGroup: LETTERS,
  },
  { classId: '201', noun: ['男T恤', "men's T-shirt"], garment: 'tee', cost: [22, 48], sizeGroup: LETTERS },
  {
    classId: '203',
    noun: ['男士休闲裤', "men's chinos"],
    garment: 'trousers',
    cost: [42, 88],
    sizeGroup: WAISTS,
  },
  { classId: '301', noun: ['儿童T恤', "kids' T-shirt"], garment: 'tee', cost: [12, 28], sizeGroup: CHILDREN },
  {
    classId: '303',
    noun: ['儿童连衣裙', "kids' dress"],
    garment: 'dress',
    cost: [25, 58],
    sizeGroup: CHILDREN,
  },
];

const looks: Wording = [
  '法式,韩版,复古,简约,学院风,新中式,宽松,修身,慵懒风,通勤',
  'Riviera,Urban,Retro,Minimal,Preppy,Heritage,Relaxed,Slim,Weekend,Office',
];
const details: Wording = [
  '纯棉,圆领,高腰,泡泡袖,刺绣,撞色,拼接,提花,条纹,碎花,磨毛,显瘦',
  'soft,light,stretch,washed,stitched,two-tone,panelled,jacquard,striped,floral,brushed,fitted',
];

/** The EAN-13 code with a serial number. */
export const barcode = (number: number) => {
  // The fixed prefix and nine padded digits make the 12 digits before the check digit.
  const digits = `690${String(number).padStart(9, '0')}`;
  // Digits count once and three times in turn, starting with once. Serial number 1 gives 6 + 27 +
  // 3 = 36.
  const sum = [...digits].reduce((total, digit, index) => total + Number(digit) * (index % 2 ? 3 : 1), 0);
  // 36 needs 4 to reach the next ten, so the code is 6900000000014. The outer remainder turns a 10
  // into 0 when the sum already ends in 0.
  return digits + ((10 - (sum % 10)) % 10);
};

/** Wholesale prices end in 0, 5 or 8. */
const roundPrice = (value: number) => {
  // The table maps the last digit: 0 to 2 become 0, 3 to 6 become 5, and 7 to 9 become 8. So 43
  // gives 45, 47 gives 48 and 49 also gives 48.
  const whole = Math.round(value);
  return whole - (whole % 10) + [0, 0, 0, 5, 5, 5, 5, 8, 8, 8][whole % 10]!;
};

/**
 * A cost of 50 gives 120, 70, 65, 95 and 181. The 1 is added after rounding, so the fifth price
 * ends in 1, 6 or 9.
 */
const pricesOf = (cost: number) => ({
  purprice: amount(cost),
  stdprice1: amount(roundPrice(cost * 2.4)),
  stdprice2: amount(roundPrice(cost * 1.4)),
  stdprice3: amount(roundPrice(cost * 1.3)),
  stdprice4: amount(roundPrice(cost * 1.9)),
  stdprice5: amount(roundPrice(cost * 3.6) + 1),
});

/** The options from which styles are generated. */
const choicesOf = (set: AccountSet) => ({
  set,
  colors: set
    .table(colorEntries)
    .all()
    .filter(({ sid, delflag }) => sid !== UNIFORM_COLOR && delflag === '0'),
  sizes: set.table(sizeEntries).all(),
  providers: set
    .table(partners)
    .all()
    .filter(({ dwxzcode }) => dwxzcode === PartnerKind.provider),
});

/** The year and month in a style's code. They don't follow the calendar, so that tests and documents can name a style. */
const codeMonth = (days: number) => dayjs('2025-11-24').add(days, 'day').format('YYMM');

/** The properties that only some shops fill in. */
const detailsOf = (set: AccountSet, index: number): Partial<Style> => ({
  orgCode: `F${7000 + index}`,
  designer: String((index % 3) + 1),
  execstdid: String((index % 3) + 1),
  safetycatid: '2',
  washingrem: String((index % 3) + 1),
  locationid: String((index % 5) + 1),
  lining: set.sayEach(['100%棉,95%棉 5%氨纶,100%聚酯纤维', 'Cotton,Cotton and elastane,Polyester'])[
    index % 3
  ],
  'customizeProps.fit': `2${(index % 3) + 1}`,
});

/**
 * The rolls are made in a fixed order, which is part of the result: kind, colours, sizes, cost,
 * words, code letter, provider, brand and season.
 */
function makeStyle(
  { set, colors, providers, ...choices }: ReturnType<typeof choicesOf>,
  dice: Dice,
  index: number,
): Style {
  const kind = dice.pick(kinds);
  // Only sizes of the kind's own group, so that jeans don't come in letter sizes.
  const sizes = choices.sizes.filter(({ parentid }) => parentid === kind.sizeGroup);
  const colorSids = dice.pickSome(colors, dice.int(2, 5)).map(({ sid }) => sid);
  // Starts early enough to leave at least four sizes where the group has them. Of seven letter
  // sizes the last start is L, and a roll of 5 then still gives only four.
  const first = dice.int(0, Math.max(0, sizes.length - 4));
  const sizeSids = sizes.slice(first, first + dice.int(3, 5)).map(({ sid }) => sid);
  const cost = dice.int(...kind.cost);
  const words = [
    dice.pick(set.sayEach(looks)),
    ...dice.pickSome(set.sayEach(details), 2),
    set.say(kind.noun),
  ];
  const name = words.join(set.say(['', ' ']));
  // Newer styles have higher numbers.
  const days = ((index * 385) / STYLE_COUNT) % 385;
  const optime = timeAfterOpening(days, index % 480);
  const letter = dice.pick(['A', 'B', 'C', 'K', 'M']);
  // Row 0 gives a code like A2511-001. The number is unique for each row, whatever the letter, and
  // grows past three digits in a large set.
  const code = `${letter}${codeMonth(days)}-${String(index + 1).padStart(3, '0')}`;
  // Keeps the order of `colorSids`, because `extendJson` below pairs each picture with the colour
  // at the same place.
  const pictures = colorSids.slice(0, 3).map((sid, place) => pictureId(kind.garment, sid, index, place));
  const prices = pricesOf(cost);
  // The remainders decide the rare cases. Among the 300 rows, 7 have `delflag` '1' (39, 79 and so
  // on), 10 are special and 12 have SKU prices. Every fourth row, from row 2, also gets the
  // details.
  return {
    ...prices,
    tagprice: prices.stdprice5,
    marketdate: optime.slice(0, 10),
    ...(index % 4 === 2 && detailsOf(set, index)),
    id: String(10_001 + index),
    name,
    code,
    codepy: searchKey(code),
    colorids: colorSids.join(),
    sizeids: sizeSids.join(),
    comboFlag: '0',
    discount: '1',
    fileid: pictures.join(),
    epid: set.profile.epid,
    optime,
    flag: '0',
    unit: '1',
    delflag: index % 40 === 39 ? '1' : '0',
    dwid: dice.pick(providers).id,
    shopid: '0',
    classid: kind.classId,
    special: index % 30 === 12 ? '1' : '0',
    skuPriceFlag: index % 25 === 7 ? '1' : '0',
    isprocess: '0',
    processunitprice: '0',
    extendJson: JSON.stringify({
      colorDocs: Object.fromEntries(pictures.map((docId, place) => [colorSids[place], { docId }])),
    }),
    rem: index % 20 === 18 ? set.say(['可补单', 'Can be reordered']) : '',
    extPrices: index % 10 === 3 ? JSON.stringify([{ stdprice10: amount(roundPrice(cost * 1.6)) }]) : '',
    shopBit: '0',
    brandid: dice.pick(['1', '2', '3', '4']),
    season: dice.pick(['1', '2', '3', '4']),
    year: optime.slice(0, 4),
  };
}

/** Edge-case styles that nearly every page must handle. */
const specialStyles = (set: AccountSet): Record<number, Partial<Style>> => ({
  0: {
    name: set.say(['真丝印花方巾', 'Printed silk scarf']),
    code: 'S8001',
    codepy: 'S8001',
    colorids: UNIFORM_COLOR,
    sizeids: UNIFORM_SIZE,
    fileid: pictureId('scarf', '9', 0, 0),
    extendJson: '',
    skuPriceFlag: '0',
  },
  1: { name: set.say(['新中式外套半身裙两件套', 'Two-piece jacket and skirt set']), comboFlag: '1' },
});

/**
 * The loop needs both enough styles and, in a large set, enough SKUs. A normal set wants 0 SKUs,
 * so there the number of styles alone ends it.
 */
export const styles = defineTable<Style>('styles', (set, dice) => {
  const wanted = set.profile.isHuge ? 100_000 : 0;
  const choices = choicesOf(set);
  const special = specialStyles(set);
  const rows: Style[] = [];
  let skuCount = 0;
  while (rows.length < STYLE_COUNT || skuCount < wanted) {
    // The fixed fields are laid over a fully generated style, so rows 0 and 1 use their rolls like
    // the others and the later rows stay as they are.
    const style = { ...makeStyle(choices, dice, rows.length), ...special[rows.length] };
    // Counted after the overrides, so the scarf, with one colour and one size, adds 1.
    skuCount += style.colorids.split(',').length * style.sizeids.split(',').length;
    rows.push(style);
  }
  // Made after the loop, so their rolls don't disturb the rows above. makeStyle only fills the
  // fields they lack, and with row 0 it would give each the id 10001, so a related style has to
  // bring its own.
  const related = relatedStyles(set).map((style) => ({ ...makeStyle(choices, dice, 0), ...style }));
  return [...rows, ...related];
});

/**
 * Numbers run through styles, then colours, then sizes, from 500001. Another colour on an early
 * style therefore moves the ids and barcodes of all SKUs after it.
 */
export const skus = defineTable<Sku>('skus', (set) => {
  let count = 0;
  return set
    .table(styles)
    .all()
    .flatMap((style) =>
      style.colorids.split(',').flatMap((colorid) =>
        style.sizeids.split(',').map((sizeid) => {
          count += 1;
          const { id: styleid, epid, optime } = style;
          return {
            id: String(500_000 + count),
            epid,
            styleid,
            colorid,
            sizeid,
            barcode: barcode(count),
            optime,
          };
        }),
      ),
    );
});

export const skuPrices = defineTable<SkuPrice>('skuPrices', (set) => {
  const priced = new Map(
    set
      .table(styles)
      .all()
      .filter(({ skuPriceFlag }) => skuPriceFlag === '1')
      .map((style) => [style.id, style]),
  );
  return set
    .table(skus)
    .all()
    .filter(({ styleid }) => priced.has(styleid))
    .map((sku) => {
      // Present for every SKU left, since the filter above kept only those of priced styles.
      const style = priced.get(sku.styleid)!;
      // Larger sizes take more cloth.
      const more = style.sizeids.split(',').indexOf(sku.sizeid) * 3;
      // Each step in the style's own size list adds 3 to every price, so the third size costs 6
      // more and the first costs the same as the style. The sums aren't rounded to the usual
      // endings again.
      const price = (text: string) => amount(Number(text) + more);
      return {
        id: sku.id,
        skuId: sku.id,
        styleId: style.id,
        shopId: '0',
        purPrice: price(style.purprice),
        stdPrice1: price(style.stdprice1),
        stdPrice2: price(style.stdprice2),
        stdPrice3: price(style.stdprice3),
        stdPrice4: price(style.stdprice4),
        stdPrice5: price(style.stdprice5),
        epid: style.epid,
        createdBy: '101',
        createdDate: style.optime,
        updatedBy: '101',
        updatedDate: style.optime,
      };
    });
});
