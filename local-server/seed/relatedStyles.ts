import type { AccountSet } from '../core/AccountSet';
import { searchKey } from '../core/searchKey';
import type { Wording } from '../core/wording';
import type { Garment } from '../documents/garments';
import { pictureId } from '../documents/pictureIds';
import type { Style } from './goods';

interface RelatedStyle {
  id: string;
  code: string;
  name: Wording;
  garment: Garment;
  classid: string;
  colors: string[];
  /** The factory's own code. */
  orgCode?: string;
  isDisabled?: boolean;
}

const [BLACK, WHITE, NAVY, CAMEL] = ['2', '3', '12', '19'] as const;
const SIZES = '3,4,5';

/** Both companies have this style with the same colours and sizes, under different codes. */
export const RENAMED_STYLE = '9006';

const coat = { name: ['双面呢大衣', 'Double-faced wool coat'], garment: 'coat', classid: '109' } as const;
const jumper = { name: ['圆领羊绒衫', 'Cashmere jumper'], garment: 'longSleeve', classid: '104' } as const;
const dress = { name: ['针织连衣裙', 'Knitted dress'], garment: 'dress', classid: '105' } as const;
const skirt = { name: ['百褶半身裙', 'Pleated skirt'], garment: 'skirt', classid: '106' } as const;
const trousers = { name: ['直筒西裤', 'Straight trousers'], garment: 'trousers', classid: '108' } as const;
const shirt = { name: ['真丝衬衫', 'Silk shirt'], garment: 'longSleeve', classid: '102' } as const;

/** What the company sells to another sample company. */
const sold: RelatedStyle[] = [
  { ...coat, id: '9001', code: 'HZ101', colors: [BLACK, CAMEL] },
  { ...jumper, id: '9002', code: 'HZ102', colors: [WHITE, NAVY] },
  { ...dress, id: '9003', code: 'HZ103', colors: [BLACK, NAVY] },
  { ...skirt, id: '9004', code: 'HZ104', colors: [BLACK, CAMEL] },
  { ...trousers, id: '9005', code: 'HZ105', colors: [BLACK, NAVY] },
  { ...shirt, id: RENAMED_STYLE, code: 'HZ106', colors: [WHITE, NAVY] },
];

/**
 * What the other company has of them: the same style, one without a colour, two that may be meant, a disabled one, and
 * one under a code of its own (`relatedGoods`). It lacks the trousers.
 */
const bought: RelatedStyle[] = [
  { ...coat, id: '9001', code: 'HZ101', colors: [BLACK, CAMEL] },
  { ...jumper, id: '9002', code: 'HZ102', colors: [WHITE] },
  { ...dress, id: '9003', code: 'LY103A', orgCode: 'HZ103', colors: [BLACK, NAVY] },
  { ...dress, id: '9004', code: 'LY103B', orgCode: 'HZ103', colors: [BLACK] },
  { ...skirt, id: '9005', code: 'HZ104', colors: [BLACK, CAMEL], isDisabled: true },
  { ...shirt, id: RENAMED_STYLE, code: 'CS206', colors: [WHITE, NAVY] },
];

/** Styles of companies that trade with each other. Their ids precede those of the other styles. */
export const relatedStyles = (set: AccountSet): Partial<Style>[] =>
  [...(set.profile.customerEpid ? sold : []), ...(set.profile.providerEpid ? bought : [])].map(
    ({ name, garment, colors, isDisabled, ...style }) => {
      const pictures = colors.map((sid, place) => pictureId(garment, sid, Number(style.id), place));
      return {
        ...style,
        name: set.say(name),
        codepy: searchKey(style.code),
        colorids: colors.join(),
        sizeids: SIZES,
        fileid: pictures.join(),
        extendJson: JSON.stringify({
          colorDocs: Object.fromEntries(colors.map((sid, place) => [sid, { docId: pictures[place] }])),
        }),
        delflag: isDisabled ? '1' : '0',
      };
    },
  );
