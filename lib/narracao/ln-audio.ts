import { writeFile } from 'node:fs/promises'
import path from 'node:path'
import { comoRegistro, comoTexto } from '@/comum/registro'
import { VOZ_PADRAO } from '@/comum/vozes'
import { ErroApp, ehErroApp, mensagemDe } from '@/lib/base/erro-app'
import { medirDuracaoAudioMs } from '@/lib/ffmpeg/duracao'
import { nomeCenaLN } from '@/lib/storage/arquivos-do-projeto'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'
import { exigirChaveDoreRavizov } from './audio'
import { resolverVoz } from './audio-vozes'
import { encomendarFala } from './dore-ravizov'
import { trocarSom } from './guardar-narracao'
import { acharNarracaoCompleta, anotarSons, caminhoDoSom, jaFoiFalada, numeroDaCena } from './ln-sons'

/**
 * Has the premium service speak one scene of a long story into its folder. The same words and voice are paid once.
 * `narracaoCompleta` names the full narration beside which it is spoken.
 */
export async function gerarAudioCenaLN(
  narracao: string,
  pasta: string,
  numero: number,
  vozId: string = VOZ_PADRAO,
  narracaoCompleta: string | null = null,
): Promise<{ caminho: string; duracaoMs: number }> {
  const caminho = caminhoDoSom(pasta, numero)
  const { voz } = resolverVoz(vozId)
  if (!(await jaFoiFalada(pasta, { numero, narracao }, voz.id))) {
    const pedido = {
      chave: await exigirChaveDoreRavizov(),
      texto: narracao.trim(),
      voiceId: voz.id,
      titulo: `ln_cena_${nomeCenaLN(numero).replace('scene_', '')}`,
      consultas: 60,
      mensagens: {
        falhou: `DoreRavizov: cena ${numero} falhou`,
        demorou: `DoreRavizov: timeout na cena ${numero}`,
        semAudio: (status: number) => `Falha ao baixar áudio da cena ${numero}: ${status}`,
      },
    }
    // Until the order is forgotten, a killed server fetches the same speech again.
    await encomendarFala(path.join(pasta, '_encomendas.json'), caminho, pedido, async (audio) => {
      await trocarSom(caminho, (temporario) => writeFile(temporario, audio))
      await anotarSons(pasta, [{ numero, narracao }], { narracao: narracaoCompleta, voz: voz.id })
    })
  }
  return { caminho, duracaoMs: await medirDuracaoAudioMs(caminho) }
}

export async function responderAudioCena(corpo: unknown) {
  const { slug: pedido, numeroCena, narracao: texto, vozId } = comoRegistro(corpo)
  const [slug, numero, narracao] = [comoTexto(pedido), numeroDaCena(numeroCena), comoTexto(texto)]
  if (!slug || !numero || !narracao.trim()) {
    throw new ErroApp(400, 'Campos obrigatórios: slug, numeroCena, narracao.')
  }
  try {
    const narracaoCompleta = (await acharNarracaoCompleta(slug))?.marca
    const voz = comoTexto(vozId) || undefined
    const som = await gerarAudioCenaLN(narracao, pastaProjeto(slug), numero, voz, narracaoCompleta)
    return { ok: true as const, ...som, nomeArquivo: path.basename(som.caminho) }
  } catch (erro) {
    if (ehErroApp(erro)) throw erro
    throw new ErroApp(500, mensagemDe(erro) || 'Erro ao gerar áudio da cena.', { cause: erro })
  }
}
