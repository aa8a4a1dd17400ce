import { notBuilt, type RouteTable } from './route';

export const billRoutes = {
  BillCenter: notBuilt,
  BillChangeHistory: notBuilt,
  BillChangeTrack: notBuilt,
  BillFormDetail: notBuilt,
  BillSettlement: notBuilt,
  BillSuccess: notBuilt,
  BillVertifyList: notBuilt,
  NewBillDetail: notBuilt,
  VertifyListNew: notBuilt,
  PDF: notBuilt,
} satisfies RouteTable;
