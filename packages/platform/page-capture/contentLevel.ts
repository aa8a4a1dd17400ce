/** How tall a page is. A taller page takes longer to draw after its layout. */
export enum ContentLevel {
  normal = 1,
  long = 2,
  veryLong = 3,
}

export function getContentLevelByheight(height: number): ContentLevel {
  if (height >= 5000) return ContentLevel.veryLong;
  return height >= 2000 ? ContentLevel.long : ContentLevel.normal;
}

/** In milliseconds. */
export function getTimeoutByContentLevel(level: ContentLevel): number {
  if (level === ContentLevel.veryLong) return 600;
  return level === ContentLevel.long ? 300 : 100;
}
