import { mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import {
  type AudioMetaBRV,
  type CenaComImagemBRV,
  type PalavraTranscrita,
  type RoteiroBRV,
  textoNarracao,
} from '@/comum/bravelo'
import { ANALISES, comoWav, falar } from '@/simulador/fala'

interface Opcoes {
  slug: string
  titulo: string
  /** What is said in each scene. */
  falas: string[]
  /** The JPEG of a scene, counted from 0. */
  imagem: (cena: number) => Promise<Buffer> | Buffer
  /** What is known of a scene besides. */
  direcao?: (cena: number) => Partial<CenaComImagemBRV>
}

const BYTES_POR_SEGUNDO = 2 * ANALISES

/** Each word for its share of the letters. */
function repartir(fala: string, inicio: number, segundos: number): PalavraTranscrita[] {
  const porLetra = segundos / fala.length
  return Array.from(fala.matchAll(/\S+/g), ({ 0: word, index }) => ({
    word,
    startSec: inicio + index * porLetra,
    endSec: inicio + (index + word.length) * porLetra,
  }))
}

/** Writes a spoken monologue with its scenes and pictures, ready to be edited. */
export async function criarEpisodio(pastaProjetos: string, { slug, titulo, falas, imagem, direcao }: Opcoes) {
  const pasta = path.join(pastaProjetos, 'bravelo', slug, 'audio-first')
  await mkdir(path.join(pasta, 'imagens'), { recursive: true })
  const sons: Buffer[] = []
  const cenas: CenaComImagemBRV[] = []
  const palavras: PalavraTranscrita[] = []
  let fim = 0
  for (const [i, texto] of falas.entries()) {
    const som = await falar({ texto, genero: 'masculino' })
    sons.push(som)
    const inicio = fim
    fim += som.length / BYTES_POR_SEGUNDO
    palavras.push(...repartir(texto, inicio, fim - inicio))
    const imagemPath = path.join(pasta, 'imagens', `cena_${String(i + 1).padStart(3, '0')}.jpg`)
    await writeFile(imagemPath, await imagem(i))
    cenas.push({
      ...{ texto, inicio, fim, duracao: fim - inicio, imagemPath },
      ...{ promptFinal: '', negativo: '', seed: i, qcStatus: 'verified', ...direcao?.(i) },
    })
  }
  const roteiro: RoteiroBRV = {
    ...{ titulo_episodio: titulo, papel_identificado: 'Narrador', duracao_estimada_min: fim / 60 },
    estagios: [
      { id: 'e01', nome_estagio: 'Início', texto_narracao: falas.join(' '), cenario_padrao: '', iluminacao_padrao: '' },
    ],
  }
  const audioPath = path.join(pasta, 'narracao-real.mp3')
  const audio: AudioMetaBRV = { audioPath, durationMs: Math.round(fim * 1000), roteiroCompleto: textoNarracao(roteiro) }
  await writeFile(audioPath, comoWav(Buffer.concat(sons)))
  const registros = {
    'script.json': roteiro,
    'cenas_com_imagem.json': cenas,
    'audio_meta.json': audio,
    'palavras.json': palavras,
  }
  for (const [arquivo, registro] of Object.entries(registros)) {
    await writeFile(path.join(pasta, arquivo), JSON.stringify(registro))
  }
  return { pasta, cenas, segundos: fim }
}
