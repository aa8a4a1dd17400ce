import type { PageInfo } from './types';

const appName = document.title;
const titles = new Set<{ title: string }>();

function update() {
  document.title = [[...titles].at(-1)?.title, appName].filter(Boolean).join(' – ');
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
