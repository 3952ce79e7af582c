import { mkdir, writeFile } from 'node:fs/promises'
import path from 'node:path'
import type { AudioMetaBRV, CenaComImagemBRV, PalavraTranscrita, RoteiroBRV } from '@/comum/bravelo'
import { ANALISES, comoWav, falar } from '@/simulador/fala'
import { desenhar } from '@/simulador/imagem'

const PAUSA = Buffer.alloc(ANALISES) // half a second

/** Writes an episode that only lacks its film: each stage's sentences, spoken one by one, are the scenes. */
export async function criarEpisodioBravelo(projetos: string, slug: string, estagios: string[][]): Promise<string> {
  const pasta = path.join(projetos, 'bravelo', slug, 'audio-first')
  await mkdir(path.join(pasta, 'imagens'), { recursive: true })
  const escrever = (nome: string, valor: unknown) => writeFile(path.join(pasta, nome), JSON.stringify(valor))

  const narracao: Buffer[] = []
  const cenas: CenaComImagemBRV[] = []
  const palavras: PalavraTranscrita[] = []
  let inicio = 0
  for (const texto of estagios.flat()) {
    const i = cenas.length
    const fala = await falar({ texto, genero: 'masculino' })
    narracao.push(fala, PAUSA)
    const faladaSeg = fala.length / 2 / ANALISES
    let lidas = 0
    for (const word of texto.split(' ')) {
      const startSec = inicio + (faladaSeg * lidas) / (texto.length + 1)
      lidas += word.length + 1
      palavras.push({ word, startSec, endSec: inicio + (faladaSeg * lidas) / (texto.length + 1) })
    }
    const fim = inicio + (fala.length + PAUSA.length) / 2 / ANALISES
    const imagemPath = path.join(pasta, 'imagens', `cena_${String(i + 1).padStart(3, '0')}.jpg`)
    await writeFile(
      imagemPath,
      await desenhar({ texto, rotulo: `Cena ${i + 1}`, ordem: i, largura: 1280, altura: 720 }),
    )
    cenas.push({
      ...{ inicio, fim, duracao: fim - inicio, texto, imagemPath, promptFinal: `scene ${i + 1}`, negativo: '' },
      ...{ seed: i, qcStatus: 'verified', cameraMove: i % 6, impactCut: i % 7 === 6 },
    })
    inicio = fim
  }

  const roteiro: RoteiroBRV = {
    ...{ titulo_episodio: 'Sua vida como cozinheiro', papel_identificado: 'Cozinheiro', duracao_estimada_min: 2 },
    mood: 'inspirador',
    estagios: estagios.map((frases, i) => ({
      ...{ id: `e0${i + 1}`, nome_estagio: `Estágio ${i + 1}`, texto_narracao: frases.join(' ') },
      ...{ cenario_padrao: 'a kitchen', iluminacao_padrao: 'soft light' },
    })),
  }
  const audio: AudioMetaBRV = {
    audioPath: path.join(pasta, 'narracao-real.mp3'),
    durationMs: Math.round(inicio * 1000),
    roteiroCompleto: roteiro.estagios.map(({ texto_narracao }) => texto_narracao).join('\n\n'),
  }
  await writeFile(audio.audioPath, comoWav(Buffer.concat(narracao)))
  await escrever('script.json', roteiro)
  await escrever('audio_meta.json', audio)
  await escrever('palavras.json', palavras)
  await escrever('cenas.json', cenas)
  await escrever('cenas_com_imagem.json', cenas)
  return pasta
}
