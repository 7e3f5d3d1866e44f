// Runs every benchmark of this folder, or those whose names are given: `npm run bench -- codec`.
const benches = import.meta.glob<{ default(): void | Promise<void> }>("./*.bench.ts");
const wanted = process.argv.slice(2);

for (const [file, load] of Object.entries(benches)) {
  const name = file.slice(2, -".bench.ts".length);
  if (wanted.length > 0 && !wanted.includes(name)) continue;
  await (await load()).default();
}
