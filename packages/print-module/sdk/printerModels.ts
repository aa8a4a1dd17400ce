/** The print server's model ids. */
export const DeviceType = {
  PRINTER_BIX_80: '80',
  PRINTER_BIX: '90',
  PRINTER_ZK_80: 190,
  PRINTER_CS_3: 260,
  PRINTER_ZK_110: 180,
  SPRT_587: 200,
  SPRT_890: 120,
  SPRT_L53I: 270,
  SPRT_TL54: 280,
  SPRT_TL54_80: 290,
  ZK_CC3: 300,
  ZK_CC4: 310,
  SPRT_TL_36: 360,
  HY_A400: 370,
  HY_N31BT: 380,
  A80: 410,
  ZR_98: 460,
  SPP_418: 610,
  SPRT_TL58: 440,
  ZK_CD41: 320,
  ZR_Z4: 600,
} as const;

/** A Bluetooth device is a printer only if its name begins with one of these. */
export const PrinterNamePrefix = {
  ZK_110_HD: 'HD',
  ZK_110_HD_CS4: 'CS4',
  ZK_80_XT: 'XT',
  ZK_80_K3: 'K3',
  ZK_CS3: 'CS3',
  SPRT_80_POS: 'POS',
  SPRT_80_SP: 'SP',
  SPRT_58_POS587: 'POS587',
  SPRT_58_SP: 'SP',
  SPRT_L53I: 'SP-L53i',
  SPRT_TL54: 'SP-TL54',
  ZK_CC3: 'CC3',
  ZK_CC4: 'CC4',
  SPRT_L36: 'SP-L36',
  HY_N31BT: 'N31BT',
  YBX_K329: 'A80',
  SPRT_TL58: 'ZR-TL58',
  ZK_CD41: 'CD41',
  ZR: 'ZR',
  SPP: 'SPP',
  ZR_98: 'ZR98',
} as const;

const { ZK_110_HD, ZK_110_HD_CS4, ZK_80_XT, ZK_80_K3 } = PrinterNamePrefix;

export const hasPrinterPrefix = (name: string): boolean =>
  Object.values(PrinterNamePrefix).some((prefix) => name.startsWith(prefix));

export const needsPassword = (name: string): boolean =>
  [ZK_110_HD, ZK_110_HD_CS4, ZK_80_XT, ZK_80_K3].some((prefix) => name.startsWith(prefix));
