// Makes the music and the effects in assets/: all of them are computed here, so nobody else has a right in them.
// With a part of a name it makes only those files.
import { mkdirSync } from 'node:fs'
import path from 'node:path'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { efeitos } from './efeitos'
import { musicas } from './musicas'
import { type Som, TAXA } from './sintese'

async function gravar([esquerda, direita]: Som, destino: string): Promise<void> {
  const ondas = new Float32Array(2 * esquerda.length)
  for (const i of esquerda.keys()) ondas.set([esquerda[i] ?? 0, direita[i] ?? 0], 2 * i)
  mkdirSync(path.dirname(destino), { recursive: true })
  const cru = ['-f', 'f32le', '-ar', `${TAXA}`, '-ac', '2', '-i', '-']
  const vorbis = ['-c:a', 'libvorbis', '-q:a', '2', '-flags', 'bitexact', '-fflags', 'bitexact']
  await executarFfmpeg(['-y', ...cru, ...vorbis, destino], { entrada: new Uint8Array(ondas.buffer) })
}

const pedido = process.argv[2] ?? ''
for (const { arquivo, fazer } of [...efeitos, ...musicas].filter(({ arquivo }) => arquivo.includes(pedido))) {
  const destino = path.join('assets', `${arquivo}.ogg`)
  await gravar(fazer(), destino)
  console.log(destino)
}
