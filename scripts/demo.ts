// Makes a whole film without any key, over the same routes as the page.
import { cpSync } from 'node:fs'
import path from 'node:path'
import { parseArgs } from 'node:util'
import type { Episodio } from '@/comum/episodio'
import { formatarDuracao } from '@/comum/formatos'
import { contarPalavras } from '@/comum/texto'
import { encerrar, iniciarServidor, pastasEm, pedir } from './servidor-simulado'

const SEGUNDOS_POR_CENA = 15
const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { minutos: { type: 'string', default: '1' } },
})
const tema = positionals.join(' ') || 'A fossa das Marianas'
const pasta = path.resolve('demonstracao')

/** Where the effects lie in the library: most in the folder of their kind. The opening knows its drum by this name. */
const EFEITOS = {
  ambience: 'ambiente/vento.ogg',
  boom: 'sonavrel-impact-cinematic-boom-352465.ogg',
  glitch: 'glitch/falha.ogg',
  impact: 'impacto/pancada.ogg',
  riser: 'riser/subida.ogg',
  transition: 'transicao/passagem.ogg',
  typing: 'teclado/digitando.ogg',
  whoosh: 'whoosh/vento-curto.ogg',
}

function encherBibliotecas(): void {
  const lumora = path.join(pastasEm(pasta).LUMORA_DOCUMENTS_DIR, 'Lumora')
  cpSync('assets/music', path.join(lumora, 'Músicas'), { recursive: true })
  for (const [efeito, lugar] of Object.entries(EFEITOS)) {
    cpSync(`assets/sfx/${efeito}.ogg`, path.join(lumora, 'SFX', lugar))
  }
}

const contar = (texto: string) => console.log(`  ${texto}`)
const esperar = (ms: number) => new Promise((passar) => setTimeout(passar, ms))

/** Says what is being done, and how long it took. */
async function passo<T>(titulo: string, fazer: () => Promise<T>): Promise<T> {
  console.log(`\n▸ ${titulo}`)
  const inicio = Date.now()
  const resultado = await fazer()
  contar(`pronto em ${formatarDuracao((Date.now() - inicio) / 1000)}`)
  return resultado
}

async function escreverRoteiro(url: string) {
  const numCenas = Math.max(4, Math.round((Number(values.minutos) * 60) / SEGUNDOS_POR_CENA))
  const { episodio } = await pedir(url, 'POST /api/gerar-documentario', { corpo: { tema, numCenas } })
  const roteiro = episodio.cenas.map(({ narracao }) => narracao).join('\n\n')
  contar(`"${episodio.titulo}", ${contarPalavras(roteiro)} palavras`)
  console.log(`\n${roteiro.replace(/^/gm, '    ')}\n`)
  const corpo = { nome: tema, roteiro, projetoAberto: null }
  const { projeto } = await pedir(url, 'POST /api/projetos', { corpo })
  return { slug: projeto.slug, roteiro }
}

async function narrar(url: string, slug: string, roteiro: string) {
  const inicio = await pedir(url, 'POST /api/azure-speech/narracao-longa/iniciar', {
    corpo: { roteiro, slug, vozShortName: 'pt-BR-AntonioNeural', perfil: 'documental-natural' },
  })
  if (inicio.reaproveitado) return
  for (;;) {
    await esperar(500)
    const { jobId } = inicio
    const job = await pedir(url, 'GET /api/azure-speech/narracao-longa/progresso/<jobId>', { jobId })
    if (job.status === 'concluido') return contar(`${formatarDuracao(job.totalDurationSec ?? 0)} de narração`)
    if (job.status !== 'processando') throw new Error(job.erro ?? job.mensagem)
  }
}

async function cortarEmCenas(url: string, slug: string, roteiro: string) {
  const resposta = await pedir(url, 'POST /api/roteiro-pipeline/cenas', { corpo: { slug, roteiro, titulo: tema } })
  const episodio = { ...resposta.episodio, aprovadoParaImagens: true }
  await pedir(url, 'POST /api/projetos', { corpo: { nome: tema, episodio, projetoAberto: slug } })
  contar(`${resposta.totalShots} imagens planejadas`)
  return episodio
}

async function desenhar(url: string, slug: string) {
  await pedir(url, 'POST /api/projetos/<slug>/imagens/motor', { slug, corpo: { action: 'planejar', modo: 'together' } })
  await pedir(url, 'POST /api/projetos/<slug>/imagens/motor', { slug, corpo: { action: 'confirmar' } })
  for (;;) {
    const corpo = { engine: 'together', custoConfirmado: true, tamanhoLote: 10 } as const
    const lote = await pedir(url, 'POST /api/projetos/<slug>/imagens/gerar-lote', { slug, corpo })
    contar(`${lote.concluidasTotal} de ${lote.totalCenas} imagens`)
    if (!lote.restantes) return
    if (lote.pausado || !lote.sucesso.length) throw new Error(lote.motivoPausa ?? 'Nenhuma imagem foi criada.')
  }
}

async function animar(url: string, slug: string, { cenas }: Episodio) {
  for (const { numero } of cenas) {
    await pedir(url, 'POST /api/projetos/<slug>/animacoes-locais', { slug, corpo: { numeroCena: numero } })
  }
  contar(`${cenas.length} clipes`)
}

async function montar(url: string, slug: string) {
  const relatorio = await pedir(url, 'POST /api/quorvel/rebuild-timeline', { corpo: { slug } })
  if (!('visualMasterFinal' in relatorio)) throw new Error('O vídeo final não foi montado.')
  const { visualMasterFinal, compilacaoPulada, musicaFaixaUsada, sfxEventos } = relatorio
  if (!visualMasterFinal) throw new Error(compilacaoPulada ?? 'O vídeo final não foi montado.')
  contar(`música "${musicaFaixaUsada ?? 'nenhuma'}", ${sfxEventos.length} efeitos`)
  const { aberturaAviso, musicaAviso, sfxAviso, legendaErro } = relatorio
  for (const aviso of [aberturaAviso, musicaAviso, sfxAviso, legendaErro]) if (aviso) contar(`⚠ ${aviso}`)
  return visualMasterFinal
}

try {
  console.log(`Um vídeo sobre "${tema}", com serviços simulados.`)
  encherBibliotecas()
  const url = await iniciarServidor(pasta)
  const { slug, roteiro } = await passo('Roteiro', () => escreverRoteiro(url))
  await passo('Narração', () => narrar(url, slug, roteiro))
  const episodio = await passo('Cenas', () => cortarEmCenas(url, slug, roteiro))
  await passo('Imagens', () => desenhar(url, slug))
  await passo('Animação', () => animar(url, slug, episodio))
  const filme = await passo('Vídeo final', () => montar(url, slug))
  console.log(`\n🎬 ${filme}\n`)
} catch (erro) {
  console.error(`\n✗ ${(erro as Error).message}\n`)
  process.exitCode = 1
} finally {
  encerrar()
}
