// Packs the icon set into one table, in which the game finds a drawing at once:
//   node tools/pack-icons.mjs icons.json icons.pack
// First the number of drawings, then for each, in the order of their names, where its name and its SVG begin; then the
// texts themselves, each ending with a zero byte.
import {readFileSync, writeFileSync} from 'fs'

const [from, to] = process.argv.slice(2)
const {icons, aliases = {}, width, height} = JSON.parse(readFileSync(from, 'utf8'))

const drawings = {}
for (const [name, icon] of Object.entries(icons)) drawings[name] = {width, height, ...icon}
for (const [name, {parent, hFlip}] of Object.entries(aliases)) {
    const icon = drawings[parent]
    const mirrored = `<g transform="matrix(-1 0 0 1 ${icon.width} 0)">${icon.body}</g>`
    drawings[name] = {...icon, body: hFlip ? mirrored : icon.body}
}

const names = Object.keys(drawings).sort()
const starts = [names.length]
const texts = []
let end = 4 + names.length * 8
for (const name of names) {
    const {width, height, body} = drawings[name]
    for (const text of [name, `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${body}</svg>`]) {
        const bytes = Buffer.from(text + '\0')
        starts.push(end)
        texts.push(bytes)
        end += bytes.length
    }
}
writeFileSync(to, Buffer.concat([Buffer.from(Uint32Array.from(starts).buffer), ...texts]))
