import path from 'node:path'
import {
  type AudioMetaBRV,
  type CenaBRV,
  narradorDoPedido,
  origemNoRoteiro,
  type PersonagemBRV,
  type PesquisaBRV,
  type RoteiroBRV,
  type TomBRV,
  textoNarracao,
} from '@/comum/bravelo'
import { aparar } from '@/comum/texto'
import { vozPadraoDe } from '@/comum/vozes'
import { escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { acharArquivo } from '@/lib/bravelo/arquivos'
import { produzirCenas } from '@/lib/bravelo/cenas/etapa-cenas'
import { lerEpisodioBRV, lerEscrita, type RevisaoGuardada } from '@/lib/bravelo/episodio-guardado'
import { duraComoDito } from '@/lib/bravelo/narracao/narracao-guardada'
import { gerarDublagemCompleta } from '@/lib/bravelo/narracao/narracao-premium'
import { sortearPersonagemDoEpisodio } from '@/lib/bravelo/personagem/escolher-personagem'
import { salvarCharacterBRV } from '@/lib/bravelo/personagem/personagem'
import { escreverRoteiroAvaliado } from '@/lib/bravelo/roteiro/escrever-roteiro'
import { comFlushDeCusto, criarColetorCusto } from '@/lib/storage/custo'
import { registrarDuracaoEtapa } from '@/lib/storage/telemetria'
import { anotarCheckpoint, lerCheckpoint } from './checkpoint'
import type { Producao } from './producao'

/** What a stage gives, and whether it stood there already. */
export type Feito<T> = T & { reutilizado: boolean }

const estaCompleto = ({ titulo_episodio, papel_identificado, estagios }: RoteiroBRV) =>
  estagios.length > 0 &&
  [titulo_episodio, papel_identificado, ...estagios.map(({ texto_narracao }) => texto_narracao)].every(aparar)

const temNotas = (revisao: RevisaoGuardada | null) =>
  [revisao?.notaHook, revisao?.notaHumor, revisao?.notaCarisma].every((nota) => typeof nota === 'number')

interface Historia {
  roteiro: RoteiroBRV
  pesquisa?: PesquisaBRV | null
}

/** The script of an entry: the one that lies there if it was written for the same choices. */
export async function obterRoteiro({ item, slug, pasta, diario }: Producao): Promise<Feito<Historia>> {
  const pedido = { titulo: item.tema, minutos: item.duracaoMinutos, genero: item.genero, tom: item.tom }
  const { roteiro } = await lerEpisodioBRV(pasta)
  const serve = roteiro !== null && estaCompleto(roteiro)
  if (serve) {
    const { tom, revisao, pesquisa } = await lerEscrita(pasta, roteiro)
    const { generoResolvido } = await lerCheckpoint(pasta)
    const narrador = roteiro.feitoDe ? narradorDoPedido(roteiro.feitoDe, pedido) : generoResolvido
    const revisto = tom === 'neutro' || Boolean(pesquisa?.fatos_reais?.length && temNotas(revisao))
    if (narrador && tom === item.tom && revisto) {
      const arquivos = ['script.json', pesquisa && '+research.json', revisao && '+qc_roteiro.json'].filter(Boolean)
      diario.anotar(`ROTEIRO reutilizado do checkpoint (${arquivos.join('')} válidos) — LLM não chamado de novo.`, {
        reutilizada: 'roteiro',
      })
      return { roteiro, pesquisa, reutilizado: true }
    }
  }
  const motivo = serve
    ? 'dependências (pesquisa/QC/gênero do checkpoint) ausentes/inválidas'
    : 'script.json ausente/inválido'
  diario.anotar(`ROTEIRO será (re)gerado — ${motivo}.`, { refeita: 'roteiro' })
  const escrito = await escreverRoteiroAvaliado(slug, pedido)
  await anotarCheckpoint(pasta, { generoResolvido: escrito.roteiro.genero })
  return { ...escrito, reutilizado: false }
}

export async function obterPersonagem(
  { slug, pasta, diario }: Producao,
  roteiro: Feito<Historia>,
): Promise<Feito<{ personagem: PersonagemBRV }>> {
  const { personagem } = await lerEpisodioBRV(pasta)
  const serve = personagem?.gender && aparar(personagem.identityBlock) && aparar(personagem.workOutfit)
  if (roteiro.reutilizado && serve) {
    diario.anotar('PERSONAGEM reutilizado do checkpoint (character.json válido) — sorteio/outfits não refeitos.', {
      reutilizada: 'personagem',
    })
    return { personagem, reutilizado: true }
  }
  const motivo = roteiro.reutilizado ? 'character.json ausente/inválido' : 'roteiro foi refeito'
  diario.anotar(`PERSONAGEM será (re)gerado — ${motivo}.`, { refeita: 'personagem' })
  const { character } = await sortearPersonagemDoEpisodio(slug)
  await salvarCharacterBRV(pasta, character)
  return { personagem: character, reutilizado: false }
}

export async function obterNarracao(
  { pasta, diario }: Producao,
  { roteiro, reutilizado }: Feito<Historia>,
): Promise<Feito<{ audio: AudioMetaBRV }>> {
  const roteiroCompleto = textoNarracao(roteiro)
  const { audio: guardado } = await lerEpisodioBRV(pasta)
  if (reutilizado && guardado?.roteiroCompleto === roteiroCompleto) {
    const audio = { ...guardado, audioPath: acharArquivo(guardado.audioPath, pasta) }
    if (await duraComoDito(audio.audioPath, audio.durationMs)) {
      diario.anotar(
        'ÁUDIO reutilizado do checkpoint (audio_meta.json válido, arquivo de áudio presente) — TTS não chamado de novo.',
        { reutilizada: 'audio' },
      )
      return { audio, reutilizado: true }
    }
  }
  const motivo = reutilizado ? 'audio_meta.json ausente/inválido/desatualizado' : 'roteiro foi refeito'
  diario.anotar(`ÁUDIO será (re)gerado — ${motivo}.`, { refeita: 'audio' })
  const inicio = Date.now()
  const coletor = criarColetorCusto()
  const narrada = await comFlushDeCusto(pasta, coletor, () =>
    gerarDublagemCompleta(roteiroCompleto, pasta, vozPadraoDe(roteiro.genero), undefined, coletor),
  )
  const audio: AudioMetaBRV = { ...narrada, roteiroCompleto, feitoDe: origemNoRoteiro(roteiro) }
  await escreverJsonAtomico(path.join(pasta, 'audio_meta.json'), audio)
  await registrarDuracaoEtapa(pasta, 'audio', Date.now() - inicio)
  return { audio, reutilizado: false }
}

const ehCena = ({ inicio, fim, texto }: CenaBRV) =>
  typeof inicio === 'number' && typeof fim === 'number' && typeof texto === 'string'

export async function obterCenas(
  { item, pasta, diario }: Producao,
  { roteiro, pesquisa }: Historia,
  { audio, reutilizado }: Feito<{ audio: AudioMetaBRV }>,
): Promise<Feito<{ cenas: CenaBRV[] }>> {
  const palavras = await lerJsonSeguro<unknown>(path.join(pasta, 'palavras.json'), null)
  const { cenas } = await lerEpisodioBRV(pasta)
  if (reutilizado && Array.isArray(palavras) && cenas?.length && cenas.every(ehCena)) {
    diario.anotar(
      'CENAS reutilizadas do checkpoint (cenas.json+palavras.json válidos) — transcrição/segmentação/prompts não refeitos.',
      { reutilizada: 'cenas' },
    )
    return { cenas, reutilizado: true }
  }
  const motivo = reutilizado ? 'cenas.json/palavras.json ausentes/inválidos' : 'áudio foi refeito'
  diario.anotar(`CENAS serão (re)geradas — ${motivo}.`, { refeita: 'cenas' })
  const produzidas = await produzirCenas({ pasta, audio, roteiro, pesquisa, tom: item.tom as TomBRV })
  return { cenas: produzidas.cenas, reutilizado: false }
}
