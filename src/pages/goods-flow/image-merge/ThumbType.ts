/** The picture sizes of the document server. */
export enum ThumbType {
  org = 'org',
  compression360 = '360',
}
