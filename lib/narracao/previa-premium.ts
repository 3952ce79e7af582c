import { readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import { comoRegistro, comoTexto } from '@/comum/registro'
import { ErroApp, ehErroApp, mensagemDe } from '@/lib/base/erro-app'
import { tamanhoDoArquivo } from '@/lib/base/pastas'
import { lerCorpo } from '@/lib/base/rota'
import { sha1 } from '@/lib/base/sha'
import { umaSoVez } from '@/lib/base/uma-so-vez'
import { exigirChaveDoreRavizov } from './audio'
import { resolverVoz } from './audio-vozes'
import { encomendarFala } from './dore-ravizov'
import { trocarSom } from './guardar-narracao'
import { PRESET_LUNEDRA } from './presets-voz'
import { idParaArquivo, pastaDasPrevias } from './previas'

/** How a premium voice sounds, as MP3. Each sample is paid once and kept. */
export async function previaPremium(pedido: Request): Promise<Buffer<ArrayBuffer>> {
  const corpo = await lerCorpo(pedido).catch(() => {
    throw new ErroApp(400, 'Body JSON inválido.')
  })
  const { vozId, texto } = comoRegistro(corpo)
  const { voz } = resolverVoz(vozId || 'ravel')
  const fala = { texto: comoTexto(texto) || PRESET_LUNEDRA.textoPrevia, voiceId: voz.id }
  const pasta = pastaDasPrevias()
  const destino = path.join(pasta, `doreravizov__${idParaArquivo(voz.id)}__${sha1(fala.texto).slice(0, 12)}.mp3`)
  await umaSoVez(['gravacao', destino], async () => {
    if (await tamanhoDoArquivo(destino)) return
    const chave = await exigirChaveDoreRavizov().catch((erro) => {
      throw new ErroApp(500, mensagemDe(erro), { cause: erro })
    })
    const previa = {
      ...fala,
      chave,
      titulo: `previa-${voz.nome.toLowerCase().replace(/\s+/g, '-')}`,
      consultas: 40,
      mensagens: {
        falhou: 'DoreRavizov: geração de prévia falhou',
        demorou: 'DoreRavizov: timeout aguardando prévia',
        semAudio: (status: number) => `Falha ao baixar prévia: ${status}`,
      },
      erro: (status: number, mensagem: string) => new ErroApp(status, mensagem),
    }
    await encomendarFala(path.join(pasta, '_encomendas.json'), destino, previa, (audio) =>
      trocarSom(destino, (temporario) => writeFile(temporario, audio)),
    ).catch((erro) => {
      // What became of the order is told in the place of the first failure, which alone knows its status.
      throw new ErroApp(ehErroApp(erro.cause) ? erro.cause.status : 502, mensagemDe(erro), { cause: erro })
    })
  })
  return readFile(destino)
}
