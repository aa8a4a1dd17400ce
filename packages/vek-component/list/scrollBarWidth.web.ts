let barWidth: number | undefined;

/** What the vertical scroll bar takes of the width of a list or table. */
export function scrollBarWidth(): number {
  if (barWidth === undefined) {
    const probe = document.body.appendChild(document.createElement('div'));
    probe.style.cssText = 'position: absolute; overflow-y: scroll';
    barWidth = probe.offsetWidth;
    probe.remove();
  }
  return barWidth;
}
