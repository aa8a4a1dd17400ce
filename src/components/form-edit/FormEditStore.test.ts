import { container, injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { type StaffRecord, staffOps } from '@client/contract/staff';
import { files } from '@client/platform/files/simulator';
import { makeObservable, override, reaction } from 'mobx';
import { SellerApi } from '@/core/api/SellerApi';
import { DocSvc } from '@/core/documents/DocSvc';
import { startTestSession } from '@/core/session/testSession';
import type { BasicDict } from '@/core/session/UserStore';
import { staff } from '../../../local-server/seed/organisation';
import { TestService } from '../../../local-server/testing';
import { FormEditStore } from './FormEditStore';
import { DropDownType, type FormItem, FormMode, sameValue } from './formItem';

@injectable()
class StaffStore extends FormEditStore<StaffRecord> {
  constructor(
    private readonly api: SellerApi,
    docSvc: DocSvc,
  ) {
    super(docSvc);
    makeObservable(this);
  }
  protected override fetchRecord() {
    return this.api.getSellerRecord(this.id);
  }
  @override setup() {
    super.setup();
    this.addItems([
      { key: 'name', isRequired: true, ...sameValue(this.model?.name) },
      { key: 'mobile', ...sameValue(this.model?.mobile) },
      { title: 'only shown', paramValue: 'x' },
    ]);
  }
  protected override fieldsToSend() {
    return this.recordToSend({ mobile: ({ paramValue }) => ({ mobile: `+${paramValue}` }) });
  }
  @override async save() {
    const jsonparam = await this.mergedFields();
    return this.api.editSellerMessage({ ...(this.id && { pk: this.id }), jsonparam });
  }
}

const withItems = (...items: Partial<FormItem>[]) => {
  const store = new FormEditStore();
  store.addItems(items);
  return store;
};

describe('a page store with the local service', () => {
  let service: TestService;
  let store: StaffStore;
  const nameShown = () => store.rowsMap.get('name')?.value;
  const storedName = async () => (await container.resolve(SellerApi).getSellerRecord('102')).name;

  beforeAll(async () => {
    service = await TestService.start();
    service.answerIn('nulls');
  });
  afterAll(() => service.stop());
  beforeEach(() => {
    service.reset();
    startTestSession(service);
    store = container.resolve(StaffStore);
  });

  test('loads a record, and saves the edited values merged over it', async () => {
    await store.setID('102');
    expect(store.mode).toBe(FormMode.edit);
    const { depid, roleids } = store.model!;

    store.updateItemPropsForKey('name', sameValue('Vera'));
    store.updateItemPropsForKey('mobile', sameValue('139'));
    await store.save();
    expect(service.callsOf(staffOps.save)[0]?.params).toMatchObject({
      pk: '102',
      jsonparam: { action: 'edit', depid, roleids, name: 'Vera', mobile: '+139' },
    });
  });

  test('a change that is taken back after a lost response is taken back on the service', async () => {
    await store.setID('102');
    const name = nameShown();
    store.updateItemPropsForKey('name', sameValue('Vera'));
    service.loseAnswer(staffOps.save, 3);
    await expect(store.save()).rejects.toThrow();
    expect(await storedName()).toBe('Vera');
    store.updateItemPropsForKey('name', sameValue(name));
    await store.save();
    expect(await storedName()).toBe(name);
  });

  test('nothing is sent if the record cannot be loaded again before a save', async () => {
    await store.setID('102');
    service.fail(staffOps.load, { code: -1, msg: 'Busy' });
    await expect(store.save()).rejects.toThrow('Busy');
    expect(service.callsOf(staffOps.save)).toEqual([]);
  });

  test('after a save, what others change is kept again', async () => {
    await store.setID('102');
    const name = nameShown();
    store.updateItemPropsForKey('name', sameValue('Vera'));
    await store.save();
    store.markUnchanged();
    service.state
      .accountSet('7001')
      .table(staff)
      .change('102', { name: String(name) });
    await store.save();
    expect(await storedName()).toBe(name);
  });

  test.each(['Sale', ''])(
    'what others have changed, here to "%s", is kept by each further save',
    async (qrTopic) => {
      const records = service.state.accountSet('7001').table(staff);
      records.change('102', { qrTopic: 'Order' });
      await store.setID('102');
      records.change('102', { qrTopic });
      service.loseAnswer(staffOps.save, 3);
      for (const name of ['Vera', 'Vera L', 'Vera Li']) {
        store.updateItemPropsForKey('name', sameValue(name));
        await store.save().then(
          () => store.markUnchanged(),
          () => {},
        );
        expect(records.get('102')).toMatchObject({ name, qrTopic });
      }
    },
  );

  test("starts a new record without a request, and sends only the form's values", async () => {
    await store.setID('');
    expect([store.mode, nameShown(), service.calls.length]).toEqual([FormMode.add, '', 0]);
    store.updateItemPropsForKey('name', sameValue('Vera'));
    await store.save();
    expect(service.callsOf(staffOps.save)[0]?.params).toMatchObject({
      jsonparam: { name: 'Vera', mobile: '+' },
    });
  });

  test('a failed load is reported and leaves the form unchanged', async () => {
    const told = jest.spyOn(toast, 'show');
    await store.setID('102');
    const name = nameShown();
    service.fail(staffOps.load, { code: -1, msg: 'gone' });
    await store.setID('103');
    expect(told).toHaveBeenCalledWith('gone');
    expect(nameShown()).toBe(name);
  });

  test('ignores a response that arrives after another record was requested', async () => {
    const release = service.hold(staffOps.load);
    const first = store.setID('102');
    await store.setID('103');
    const name = nameShown();
    release();
    await first;
    expect(nameShown()).toBe(name);
  });

  test('new images are stored after the existing ones; a rejected upload changes nothing', async () => {
    const stored = service.state.keepFile({ type: 'image/png', bytes: Buffer.alloc(1) });
    const file = await files.writeTemporary('new.png', new Uint8Array(3));
    store.addItems([{ key: 'photos', ...sameValue(stored) }]);
    const item = () => store.rowsMap.get('photos')!;

    await store.onImageChangedForItem(item(), [{ fileId: stored }, file, 'http://elsewhere/a.png', {}]);
    const [kept, added, ...others] = String(item().paramValue).split(',');
    expect([kept, others]).toEqual([stored, []]);
    expect(service.state.files.get(added!)?.bytes).toHaveLength(3);
    expect(String(item().value).split(',')).toHaveLength(2);

    const before = item();
    jest.spyOn(container.resolve(DocSvc), 'uploadImage').mockRejectedValueOnce(new Error('full'));
    await expect(store.onImageChangedForItem(before, [{ fileId: stored }, file])).rejects.toThrow('full');
    expect(item()).toBe(before);
    await files.remove(file);
  });
});

test('a form without a document service accepts no images', async () => {
  const store = withItems({ key: 'photos' });
  await expect(store.onImageChangedForItem(store.rowsMap.get('photos')!, ['a.png'])).rejects.toThrow();
});

test('groups with integer names come first in numeric order, the others in order of appearance', () => {
  const groups = ['8', 'pay', '1', 3, '01', '3', '2', '10'];
  const { sections } = withItems(...groups.map((groupName, index) => ({ key: String(index), groupName })));
  expect(sections.map(({ groupName, data }) => `${groupName}:${data.length}`)).toEqual([
    '1:1',
    '2:1',
    '3:2',
    '8:1',
    '10:1',
    'pay:1',
    '01:1',
  ]);
});

test('shows only items listed in the filter and items without a code', () => {
  const store = withItems({ key: 'a' }, { key: 'b', propShowKey: 'b' }, { key: 'c', propShowKey: 'c' });
  const shown = () => store.sections.flatMap(({ data }) => data.map(({ key }) => key)).join('');
  expect(shown()).toBe('abc');
  store.filterProps = ['b'];
  expect(shown()).toBe('ab');
  store.filterProps = [];
  expect(shown()).toBe('a');
});

test('canSave counts filtered items, and canSaveDetail also hidden ones', () => {
  const missing = { isRequired: true, paramValue: '' };
  const filtered = withItems({ key: 'a', propShowKey: 'x', ...missing });
  filtered.filterProps = [];
  expect(filtered.canSave).toBe(false);

  const hidden = withItems({ key: 'a', hidden: true, ...missing }, { title: 'no key', ...missing });
  expect([hidden.canSave, hidden.canSaveDetail.enable]).toEqual([true, false]);
  expect(hidden.canSaveDetail.requireItem?.key).toBe('a');

  const off = withItems({ key: 'a', isRequired: true, paramValue: false });
  expect(off.canSave).toBe(false);
});

test('an edit replaces the item and keeps its other fields; an unknown key changes nothing', () => {
  const handler = jest.fn();
  const store = withItems({ key: 'a', handler }, { key: 'b' });
  const seen: unknown[] = [];
  const stop = reaction(
    () => store.rowsMap.get('a'),
    (item) => seen.push(item?.value),
  );
  store.updateItemPropsForKey('a', { value: 'x' });
  store.updateItemPropsForKey('z', { value: 'x' });
  store.updateItemPropsForKey('b', { value: 'y' });
  stop();
  expect(seen).toEqual(['x']);
  expect([...store.rowsMap.keys()]).toEqual(['a', 'b']);
  expect(store.rowsMap.get('a')?.handler).toBe(handler);
});

describe('the options of a drop-down', () => {
  const dict: BasicDict = {
    inv: [
      { id: 1, name: 'A' },
      { id: 2, name: 'Separate', typeid: 11 },
    ],
    pricename: [
      { id: 21, sid: 1, name: 'Retail' },
      { id: 22, sid: 2, name: 'Wholesale' },
    ],
  };
  const optionsOf = (item: Partial<FormItem>) => {
    const store = new FormEditStore();
    store.getDropDownOprationList(store.getFormItem(item), dict);
    return store.oprationList.map(({ value, selected }) => `${value}${selected ? '*' : ''}`).join();
  };

  test.each<[string, Partial<FormItem>, string]>([
    ['leave out separate stores', { dropDownType: DropDownType.inv, paramValue: '1' }, '1*'],
    ['mark no number', { dropDownType: DropDownType.inv, paramValue: 1 }, '1'],
    ['begin with the default price', { dropDownType: DropDownType.pricename, paramValue: '2' }, '9,1,2*'],
    [
      'are the price types on offer',
      {
        dropDownType: DropDownType.pricename,
        extInfo: [
          { sid: 1, value: 0 },
          { sid: '2', value: 5 },
        ],
      },
      '9,2',
    ],
    ['are none without a dictionary', { dropDownType: DropDownType.dep }, ''],
    ['are none without a kind', {}, ''],
    ['name the kinds of accounts', { dropDownType: DropDownType.account_typeid }, '1,3,4,5'],
    ['count the application modes', { dropDownType: DropDownType.app_mode, paramValue: '1' }, '0,1*'],
    [
      'may be the own ones of the item',
      { dropDownType: DropDownType.custom, dropdownItems: [{ sid: 'x', id: 1, name: 'X' }], paramValue: 'x' },
      'x*',
    ],
  ])('%s', (_, item, expected) => expect(optionsOf(item)).toBe(expected));
});

test('an address has one to three rows, and the rows below a removed one move up', () => {
  const store = withItems({ key: 'addr', mutiCellNum: 3, subArr: ['x', 'y'] });
  const rows = () => {
    const { mutiCellNum, subArr } = store.rowsMap.get('addr')!;
    return [mutiCellNum, subArr?.join('')];
  };
  store.mutiCellButtonClick(1);
  expect(rows()).toEqual([3, 'xy']);
  store.mutiCellButtonClick(-1, 0);
  expect(rows()).toEqual([2, 'y']);
  store.mutiCellButtonClick(1);
  expect(rows()).toEqual([3, 'y']);
  withItems({ key: 'other' }).mutiCellButtonClick(1);
});
