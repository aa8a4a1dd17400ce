/*
 * Supplies the regions for parcel addresses as a tree of province, city and district, and the
 * sample sender addresses. The data is kept as nested tuples with the name first, and `regionsOf`
 * turns the part for the account set's language into labelled nodes. The region of a sender is a
 * path of three such labels joined by slashes, so a name changed in the tree has to change there
 * as well.
 */
import type { Region } from '@client/contract/logistics';
import type { AccountSet } from '../core/AccountSet';
import type { Wording } from '../core/wording';

/**
 * The first element is the city itself, the rest are its districts.
 */
type City = [name: string, ...districts: string[]];

/** The regions that parcels are sent to, by language. */
const provinces: Record<'zh' | 'en', [name: string, ...cities: City[]][]> = {
  zh: [
    [
      '浙江省',
      ['杭州市', '西湖区', '上城区', '滨江区', '余杭区', '萧山区'],
      ['宁波市', '海曙区', '鄞州区'],
      ['金华市', '义乌市', '婺城区'],
      ['嘉兴市', '桐乡市', '平湖市'],
    ],
    [
      '广东省',
      ['广州市', '天河区', '越秀区', '番禺区'],
      ['深圳市', '南山区', '福田区'],
      ['东莞市', '虎门镇'],
    ],
    ['湖北省', ['武汉市', '江汉区', '洪山区', '硚口区']],
    ['四川省', ['成都市', '锦江区', '青羊区', '金牛区']],
    ['河南省', ['郑州市', '金水区', '二七区']],
    ['辽宁省', ['沈阳市', '沈河区', '和平区']],
    ['陕西省', ['西安市', '碑林区', '雁塔区']],
    ['湖南省', ['长沙市', '芙蓉区', '岳麓区']],
    ['河北省', ['石家庄市', '长安区', '桥西区']],
    ['云南省', ['昆明市', '五华区', '盘龙区']],
    ['安徽省', ['合肥市', '庐阳区', '蜀山区']],
    ['广西壮族自治区', ['南宁市', '青秀区', '兴宁区']],
    ['北京市', ['北京市', '朝阳区', '海淀区', '东城区']],
    ['上海市', ['上海市', '浦东新区', '黄浦区', '徐汇区']],
  ],
  en: [
    ['Yorkshire', ['Leeds', 'Headingley', 'Holbeck'], ['York', 'Clifton', 'Fulford']],
    ['Durham County', ['Durham', 'Gilesgate', 'Neville']],
    ['Cheshire', ['Chester', 'Hoole', 'Blacon']],
    ['Somerset', ['Bristol', 'Redland', 'Southville'], ['Bath', 'Widcombe', 'Twerton']],
    ['Devon', ['Exeter', 'Heavitree', 'Topsham']],
    ['Norfolk', ['Norwich', 'Eaton', 'Thorpe']],
    ['Derbyshire', ['Derby', 'Allestree', 'Mickleover']],
    ['Oxfordshire', ['Oxford', 'Summertown', 'Cowley']],
    ['Wales', ['Cardiff', 'Canton', 'Roath']],
    ['Scotland', ['Glasgow', 'Partick', 'Govan']],
  ],
};

/**
 * Splits the name off each tuple and maps the rest to children: York with Clifton and Fulford
 * becomes a node "York" with two children. Districts are the leaves and have no `children`. The
 * tree is built anew on each call.
 */
export const regionsOf = (set: AccountSet): Region[] =>
  provinces[set.language].map(([label, ...cities]) => ({
    label,
    children: cities.map(([city, ...districts]) => ({
      label: city,
      children: districts.map((district) => ({ label: district })),
    })),
  }));

/** The name, phone number, city, district, street and house of the sample sender addresses. */
export const senders: [name: Wording, mobile: string, region: Wording, detail: Wording][] = [
  [
    ['仓库发货部', 'Warehouse'],
    '13900001001',
    ['浙江省/杭州市/上城区', 'Yorkshire/Leeds/Holbeck'],
    ['四季青街道杭海路31号', '31 Canal Road'],
  ],
  [
    ['门店', 'Shop'],
    '13900001002',
    ['浙江省/杭州市/西湖区', 'Yorkshire/York/Clifton'],
    ['文三路1号', '1 Station Road'],
  ],
];
