import type { PageInfo } from './types';

const appName = document.title;
const titles = new Set<{ title: string }>();
let timer: ReturnType<typeof setTimeout> | undefined;

/** One page's title replaces another's in a single change, once both have been rendered: the browser is slow at this. */
function update() {
  clearTimeout(timer);
  timer = setTimeout(() => {
    document.title = [[...titles].at(-1)?.title, appName].filter(Boolean).join(' – ');
  }, 0);
}

export const pageInfo: PageInfo = {
  setLanguage(tag) {
    document.documentElement.lang = tag;
  },
  showTitle(title) {
    const entry = { title };
    titles.add(entry);
    update();
    return () => {
      titles.delete(entry);
      update();
    };
  },
};
