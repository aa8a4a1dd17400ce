import { testDayInTheWarehouse } from './road';

testDayInTheWarehouse('phone');
