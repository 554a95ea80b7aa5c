import { globSync, readFileSync, writeFileSync } from 'node:fs';

// Most of the first script runs at every start. This first line lets a browser that knows it compile the script
// while it arrives, beside the page's own work, in place of function after function when each is first called.
const hint = '//# allFunctionsCalledOnLoad\n';

for (const file of globSync(`${process.argv[2]}/main*.js`)) {
  writeFileSync(file, hint + readFileSync(file, 'utf8'));
}
