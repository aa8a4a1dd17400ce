/*
 * Tests the lint plugin layers.grit on real files. It writes one small file per sample import into
 * a temporary folder, lints the folder once, and compares the files that the output names with the
 * samples marked as forbidden.
 */
import { cp, mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { root, run } from './command';

/**
 * A file counts as rejected when the output contains its path, so no path may repeat or be part of
 * another.
 */
const imports: [file: string, module: string, isAllowed: boolean][] = [
  ['src/core/a/page.ts', '@/pages/home/x', false],
  ['src/core/a/component.ts', '@/components/x', false],
  ['src/core/a/relative.ts', '../../components/x', false],
  ['src/core/a/sibling.ts', '../b/x', true],
  ['src/components/a/page.ts', '@/pages/home/x', false],
  ['src/billing/a/page.ts', '@/pages/home/x', false],
  ['src/pages/home/screen.ts', '@/pages/mine/MineScreen', false],
  ['src/pages/home/store.ts', '@/pages/mine/MineStore', true],
  ['src/pages/home/app.ts', '@/app/x', false],
  ['src/pages/home/service.ts', '../../../local-server/testing', false],
  ['src/pages/home/service.test.ts', '../../../local-server/testing', true],
  ['packages/base/a/kit.ts', '@client/vek-component/x', false],
  ['packages/ui/a/client.ts', '@/core/x', false],
  ['packages/ui/a/kit.ts', '@client/vek-component/x', false],
  ['packages/ui/a/base.ts', '@client/base/x', true],
  ['packages/platform/a/base.ts', '@client/base/x', false],
];

test('the linter rejects exactly the imports that break the layers', async () => {
  const folder = await mkdtemp(path.join(tmpdir(), 'layers-'));
  try {
    await cp(path.join(root, 'layers.grit'), path.join(folder, 'layers.grit'));
    await writeFile(path.join(folder, 'biome.json'), JSON.stringify({ plugins: ['./layers.grit'] }));
    for (const [file, module] of imports) {
      await mkdir(path.dirname(path.join(folder, file)), { recursive: true });
      // The imported modules are never created, so the rule has to decide by the file's path and
      // the import's text.
      await writeFile(path.join(folder, file), `export { x } from '${module}';\n`);
    }
    // Only the output is used, since an exit code couldn't tell which files were rejected.
    const { output } = await run('biome', ['lint', '--reporter=github', `--config-path=${folder}`, folder]);
    const rejected = imports.filter(([file]) => output.includes(file));
    // Both lists keep the order of the table, so a difference shows exactly the wrongly judged
    // imports.
    expect(rejected).toEqual(imports.filter(([, , isAllowed]) => !isAllowed));
  } finally {
    await rm(folder, { recursive: true, force: true });
  }
});
