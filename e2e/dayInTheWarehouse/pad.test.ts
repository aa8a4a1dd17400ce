import { testDayInTheWarehouse } from './road';

testDayInTheWarehouse('pad');
