/** Camera views are dark in every theme. */
export const cameraColors = {
  background: '#000000',
  shade: 'rgba(0,0,0,0.5)',
  text: '#FFFFFF',
} as const;
