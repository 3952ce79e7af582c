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
import { desenhar } from '@/simulador/imagem'

interface Opcoes {
  /** What the scenes are made of: the sentences of each stage. */
  estagios: string[][]
  titulo?: string
  /** The JPEG of a scene, counted from 0. */
  imagem?: (cena: number, texto: string) => Promise<Buffer> | Buffer
  /** What is known of a scene besides. */
  direcao?: (cena: number) => Partial<CenaComImagemBRV>
}

const PAUSA = Buffer.alloc(ANALISES) // half a second
const segundosDe = (som: Buffer) => som.length / 2 / ANALISES

/** Each word for its share of the letters. */
function repartir(fala: string, inicio: number, segundos: number): PalavraTranscrita[] {
  const porLetra = segundos / (fala.length + 1)
  return Array.from(fala.matchAll(/\S+/g), ({ 0: word, index }) => ({
    word,
    startSec: inicio + index * porLetra,
    endSec: inicio + (index + word.length + 1) * porLetra,
  }))
}

const ilustrar = (ordem: number, texto: string) =>
  desenhar({ texto, rotulo: `Cena ${ordem + 1}`, ordem, largura: 1280, altura: 720 })

/** Writes a monologue that only lacks its film: each sentence, spoken by itself, is a scene. Gives its folder. */
export async function criarEpisodio(
  projetos: string,
  slug: string,
  { estagios, titulo = 'Sua vida como cozinheiro', imagem = ilustrar, direcao }: Opcoes,
): Promise<string> {
  const pasta = path.join(projetos, 'bravelo', slug, 'audio-first')
  await mkdir(path.join(pasta, 'imagens'), { recursive: true })
  const narracao: Buffer[] = []
  const cenas: CenaComImagemBRV[] = []
  const palavras: PalavraTranscrita[] = []
  let inicio = 0
  for (const [i, texto] of estagios.flat().entries()) {
    const fala = await falar({ texto, genero: 'masculino' })
    narracao.push(fala, PAUSA)
    palavras.push(...repartir(texto, inicio, segundosDe(fala)))
    const fim = inicio + segundosDe(fala) + segundosDe(PAUSA)
    const imagemPath = path.join(pasta, 'imagens', `cena_${String(i + 1).padStart(3, '0')}.jpg`)
    await writeFile(imagemPath, await imagem(i, texto))
    cenas.push({
      ...{ inicio, fim, duracao: fim - inicio, texto, imagemPath, promptFinal: `scene ${i + 1}`, negativo: '' },
      ...{ seed: i, qcStatus: 'verified', cameraMove: i % 6, impactCut: i % 7 === 6, ...direcao?.(i) },
    })
    inicio = fim
  }

  const roteiro: RoteiroBRV = {
    ...{ titulo_episodio: titulo, papel_identificado: 'Narrador', duracao_estimada_min: 2, mood: 'inspirador' },
    estagios: estagios.map((frases, i) => ({
      ...{ id: `e0${i + 1}`, nome_estagio: `Estágio ${i + 1}`, texto_narracao: frases.join(' ') },
      ...{ cenario_padrao: 'a kitchen', iluminacao_padrao: 'soft light' },
    })),
  }
  const audio: AudioMetaBRV = {
    audioPath: path.join(pasta, 'narracao-real.mp3'),
    durationMs: Math.round(inicio * 1000),
    roteiroCompleto: textoNarracao(roteiro),
  }
  await writeFile(audio.audioPath, comoWav(Buffer.concat(narracao)))
  const registros = {
    ...{ 'script.json': roteiro, 'audio_meta.json': audio, 'palavras.json': palavras },
    ...{ 'cenas.json': cenas, 'cenas_com_imagem.json': cenas },
  }
  for (const [nome, registro] of Object.entries(registros)) {
    await writeFile(path.join(pasta, nome), JSON.stringify(registro))
  }
  return pasta
}
