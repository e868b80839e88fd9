// Breaks the long lines of scene files: a thing's name, place, picture and tools come first, then its answers, moods and parts
// on lines of their own. What fits on a line stays on it, and not a word changes.
//
//     tools/tidy                     all scene files
//     tools/tidy levels/main/400     a folder, or single files
import { readFileSync, readdirSync, statSync, writeFileSync } from 'node:fs';
import { isCollection, isMap, parseDocument, visit } from 'yaml';

const WIDTH = 130;
const OWN_LINE = ['parts', 'answers', 'later', 'moods', 'each', 'of'];  // each on a line of its own, as are the entries in them

function tidied(text) {
  const source = node => text.slice(node.range[0], node.range[1]);
  const anchor = node => node.anchor ? `&${node.anchor} ` : '';
  const entries = node => node.items.map(item => isMap(node) ? { name: source(item.key), value: item.value } : { value: item });
  const brackets = node => isMap(node) ? '{}' : '[]';
  const onOneLine = node => {
    if (!isCollection(node)) return anchor(node) + source(node);
    const parts = entries(node).map(({ name, value }) => (name ? `${name}: ` : '') + onOneLine(value));
    return anchor(node) + brackets(node)[0] + parts.join(', ') + brackets(node)[1];
  };

  // The lines of a node that begins at a column of a line with this indent, and is followed by so many other brackets.
  function broken(node, name, column, indent, after) {
    const whole = onOneLine(node);
    if (!isCollection(node) || column + whole.length + after <= WIDTH) return whole;
    const all = entries(node), [open, close] = brackets(node);
    const inner = indent + 2, newLine = '\n' + ' '.repeat(inner);
    const eachAlone = isMap(node) ? OWN_LINE.includes(name) : all.some(({ value }) => onOneLine(value).length > 20);
    let result = anchor(node) + open, at = column + result.length, alone = eachAlone;
    all.forEach(({ name, value }, i) => {
      const last = i === all.length - 1, label = name ? `${name}: ` : '', tail = last ? after + 1 : 1;
      const length = label.length + onOneLine(value).length + tail;
      const wantsALine = OWN_LINE.includes(name) && isCollection(value);
      const breaksAgain = alone || eachAlone || wantsALine || at + 1 + length > WIDTH;
      if (i === 0 ? eachAlone : breaksAgain) {
        result += newLine;
        at = inner;
      } else if (i > 0) {
        result += ' ';
        ++at;
      }
      const lineIndent = result.includes('\n') ? inner : indent;
      const written = label + broken(value, name, at + label.length, lineIndent, tail);
      result += written + (last ? close : ',');
      at = written.includes('\n') ? written.length - written.lastIndexOf('\n') : at + written.length + 1;
      alone = wantsALine || written.includes('\n');
    });
    return result;
  }

  const changes = [];
  visit(parseDocument(text), {
    Collection(key, node, path) {
      if (!node.flow) return undefined;
      const [start, end] = node.range, lineStart = text.lastIndexOf('\n', start) + 1;
      if (text.slice(lineStart, end).split('\n').some(line => line.length > WIDTH)) {
        const name = path.at(-1)?.key?.value, indent = text.slice(lineStart).search(name ? /[^ -]/ : /\S/);
        const better = broken(node, name, start - lineStart, indent, 0);
        const words = part => part.replace(/\s/g, '');
        if (words(better) === words(source(node))) changes.push([start, end, better]);  // else there are comments in it
      }
      return visit.SKIP;
    },
  });
  for (const [start, end, better] of changes.reverse()) text = text.slice(0, start) + better + text.slice(end);
  return text;
}

const files = path => statSync(path).isDirectory() ? readdirSync(path).flatMap(name => files(`${path}/${name}`)) : [path];
const paths = process.argv.length > 2 ? process.argv.slice(2) : ['levels', 'game', 'art/pieces'];
for (const path of paths.flatMap(files).filter(path => path.endsWith('.yaml'))) {
  const text = readFileSync(path, 'utf8'), better = tidied(text);
  if (better !== text) writeFileSync(path, better);
}
