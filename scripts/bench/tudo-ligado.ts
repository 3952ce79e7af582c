import { cpSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import sharp from 'sharp'
import type { BlocoStoryboard } from '@/comum/storyboard'
import { executarFfmpeg } from '@/lib/ffmpeg/executar'
import { ARGS_PEDACO } from '@/lib/ffmpeg/filtros'
import { registroQV } from '@/lib/storage/arquivos-do-projeto'
import { timedSpan } from '@/lib/storyboard/clock/timed-span'
import { pastasEm, pedir } from '../servidor-simulado'

/** The last second of each block is silent: there effects and black pictures have room. */
const PAUSA_MS = 1000

function alinhar(blocos: BlocoStoryboard[]) {
  const frases = blocos.map(({ startMs, endMs }) => ({ text: 'Uma frase.', ...timedSpan(startMs, endMs - PAUSA_MS) }))
  const segundos = frases.map((frase) => ({ ...frase, startSec: frase.startMs / 1000, endSec: frase.endMs / 1000 }))
  return { sentences: segundos, words: segundos.map((frase) => ({ ...frase, word: 'frase' })), method: 'whisper' }
}

const relogio = (ms: number) => new Date(ms).toISOString().slice(11, 23).replace('.', ',')

/** Gives a project, and the libraries of its user, all that a film can have, and switches it on. */
export async function ligarTudo(url: string, pasta: string, slug: string, blocos: BlocoStoryboard[]): Promise<void> {
  const {
    LUMORA_APP_DATA_DIR: dados,
    LUMORA_DOCUMENTS_DIR: documentos,
    LUMORA_PROJECTS_DIR: projetos,
  } = pastasEm(pasta)
  const projeto = path.join(projetos, slug)
  const efeitos = path.join(documentos, 'Lumora', 'SFX')
  mkdirSync(dados, { recursive: true })
  mkdirSync(efeitos, { recursive: true })

  cpSync('assets/sfx/impact.ogg', path.join(efeitos, 'impacto/pancada.ogg'))
  cpSync('assets/sfx/whoosh.ogg', path.join(efeitos, 'whoosh/vento.ogg'))
  cpSync('assets/sfx/boom.ogg', path.join(efeitos, 'sonavrel-impact-cinematic-boom-352465.ogg'))
  const [faixa = ''] = readdirSync('assets/music/neutro')
  const logo = path.join(pasta, 'logo.png')
  await sharp({ create: { width: 200, height: 200, channels: 4, background: '#e0a000' } }).toFile(logo)
  const luz = path.join(pasta, 'luz.mp4')
  await executarFfmpeg(['-y', '-f', 'lavfi', '-i', 'color=white:s=1280x720:r=30:d=0.3', ...ARGS_PEDACO, luz])
  const transicao = { caminho: luz, tecnica: 'flash-tela-preta', duracaoSeg: 0.3 }
  const mapa = { caminho: logo, nome: 'mapa.png', tecnica: 'alfa', duracaoSeg: 2, opacidade: 0.85 }
  const guardar = (arquivo: string, valor: object) => writeFileSync(arquivo, JSON.stringify(valor))
  guardar(path.join(dados, 'motor-semantico-identidade.json'), { padroes: { localizacao: mapa } })
  guardar(path.join(dados, 'transicoes-identidade.json'), {
    transicaoRevelacaoOficial: transicao,
    transicaoMudancaBlocoOficial: transicao,
  })

  const registro = path.join(projeto, registroQV('professional-storyboard.json'))
  const storyboard = JSON.parse(readFileSync(registro, 'utf8'))
  for (const shot of storyboard.blocks.flatMap((bloco: BlocoStoryboard) => bloco.shots.slice(1, 2)))
    shot.role = 'geographic_location'
  guardar(registro, storyboard)
  guardar(path.join(projeto, registroQV('narration_alignment.json')), alinhar(blocos))
  const legendas = blocos.map(
    ({ startMs, endMs }, i) => `${i + 1}\n${relogio(startMs)} --> ${relogio(endMs - PAUSA_MS)}\nO que se diz aqui\n`,
  )
  writeFileSync(path.join(projeto, 'legenda.srt'), legendas.join('\n'))

  const ligar = (rota: Parameters<typeof pedir>[1], config: object) =>
    pedir(url, rota, { corpo: { slug, config } } as never)
  await ligar('POST /api/abertura/config', { ativada: true, titulo: 'A fossa das Marianas', duracaoSeg: 4 })
  await ligar('POST /api/assinatura/config', { ativada: true, arquivo: logo, duracaoSeg: 3 })
  await ligar('POST /api/legendas/config', { ativado: true, modo: 'normal' })
  await ligar('POST /api/marca-dagua/config', { ativado: true, arquivo: logo })
  await ligar('POST /api/sfx/config', { ativado: true })
  const arquivoManual = path.resolve('assets/music/neutro', faixa)
  await ligar('POST /api/musica/config', { modo: 'manual', modoMixagem: 'ducking', arquivoManual })
  await ligar('POST /api/transicoes/config', { modo: 'cinematograficas' })
}
