import { mkdir, writeFile } from 'node:fs/promises'
import os from 'node:os'
import path from 'node:path'
import type { ItemVerificacaoAmbiente } from '@/comum/ambiente'
import { mensagemDe } from '@/lib/base/erro-app'
import { fetchComTimeout } from '@/lib/base/fetch-com-timeout'
import { descartar } from '@/lib/base/pastas'
import { enderecoDoServico, limiteDoServico } from '@/lib/base/servicos'
import { noWindows } from '@/lib/base/sistema'
import { descreverFonte, descreverRejeitados, localizarFfmpeg } from '@/lib/ffmpeg/localizar'
import { medirEspacoLivre, pastaExistente } from './espaco-disco'

type Resultado = Omit<ItemVerificacaoAmbiente, 'id' | 'titulo'>

function verificarSistema(): Resultado {
  const versao = os.release()
  if (!noWindows) {
    return { status: 'ok', detalhe: `Sistema compatível (${os.type()} ${versao}).` }
  }
  return Number.parseInt(versao, 10) < 10
    ? { status: 'falha', detalhe: `Windows muito antigo (build ${versao}) — recomendado Windows 10 ou 11.` }
    : { status: 'ok', detalhe: `Windows compatível (build ${versao}).` }
}

/** Free space in GiB against what projects need. */
export function avaliarEspaco(gib: number, raiz: string): Resultado {
  const medido = `${Math.round(gib)} GB disponíveis em ${raiz}`
  if (gib < 2) {
    return { status: 'falha', detalhe: `${medido} — espaço insuficiente. Libere espaço antes de gerar projetos.` }
  }
  if (gib < 10) {
    const detalhe = `${medido} — suficiente por enquanto, mas vale ficar de olho em projetos maiores.`
    return { status: 'aviso', detalhe }
  }
  return { status: 'ok', detalhe: `${medido} — espaço suficiente.` }
}

async function verificarDisco(pastaProjetos: string): Promise<Resultado> {
  const pasta = pastaExistente(pastaProjetos)
  try {
    return avaliarEspaco((await medirEspacoLivre(pasta)) / 2 ** 30, path.parse(pasta).root || pasta)
  } catch (erro) {
    const detalheTecnico = mensagemDe(erro)
    const detalhe = /access is denied|acesso negado|permission denied|EACCES|EPERM/i.test(detalheTecnico)
      ? 'Não foi possível medir o espaço livre — permissão negada para acessar essa pasta.'
      : 'Não foi possível medir o espaço livre automaticamente — você pode continuar mesmo assim, só verifique manualmente se sobra espaço no disco.'
    return { status: 'aviso', detalhe, detalheTecnico, acoes: ['tentar-novamente'] }
  }
}

async function verificarPastaProjetos(pastaProjetos: string): Promise<Resultado> {
  const teste = path.join(pastaProjetos, `.teste-permissao-${Date.now()}.tmp`)
  try {
    await mkdir(pastaProjetos, { recursive: true })
    await writeFile(teste, 'teste')
    await descartar(teste)
    return { status: 'ok', detalhe: `Pasta acessível e gravável: ${pastaProjetos}` }
  } catch (erro) {
    return { status: 'falha', detalhe: `Não foi possível escrever em ${pastaProjetos}: ${mensagemDe(erro)}` }
  }
}

async function verificarFfmpeg(forcarNovaChecagem: boolean): Promise<Resultado> {
  const achado = await localizarFfmpeg({ forcarNovaChecagem })
  if (achado.ok) {
    const { fonte, ffmpeg, ffprobe } = achado
    const detalheTecnico = [
      `Fonte: ${descreverFonte(fonte)}`,
      `FFmpeg: ${ffmpeg.caminho}`,
      ffmpeg.versao,
      `ffprobe: ${ffprobe.caminho}`,
      ffprobe.versao,
    ].join('\n')
    return { status: 'ok', detalhe: 'Componentes de vídeo prontos.', detalheTecnico }
  }
  return {
    status: 'falha',
    detalhe: 'Não conseguimos localizar os componentes de vídeo.',
    detalheTecnico: descreverRejeitados(achado) || 'Nenhum candidato encontrado no sistema.',
    acoes: ['reparar-automaticamente', 'corrigir-automaticamente', 'selecionar-pasta', 'ver-detalhes-tecnicos'],
  }
}

async function verificarInternet(): Promise<Resultado> {
  try {
    const endereco = enderecoDoServico('INTERNET', '/generate_204')
    const { ok, status } = await fetchComTimeout(endereco, { cache: 'no-store' }, limiteDoServico('INTERNET'))
    if (ok) return { status: 'ok', detalhe: 'Internet disponível.' }
    return { status: 'aviso', detalhe: `Resposta inesperada (HTTP ${status}) — a conexão pode estar instável.` }
  } catch {
    const detalhe =
      'Sem conexão com a internet — narração, imagens e outros serviços externos não vão funcionar até reconectar.'
    return { status: 'falha', detalhe }
  }
}

/** Whether this computer can make videos. Each check tells its own failure; none stops the others. */
export async function verificarAmbienteCompleto(
  pastaProjetos: string,
  { forcarNovaChecagemFfmpeg = false } = {},
): Promise<ItemVerificacaoAmbiente[]> {
  const [disco, pasta, ffmpeg, internet] = await Promise.all([
    verificarDisco(pastaProjetos),
    verificarPastaProjetos(pastaProjetos),
    verificarFfmpeg(forcarNovaChecagemFfmpeg),
    verificarInternet(),
  ])
  return [
    { id: 'sistema', titulo: 'Sistema operacional', ...verificarSistema() },
    { id: 'disco', titulo: 'Espaço em disco', ...disco },
    { id: 'pasta-projetos', titulo: 'Pasta de projetos', ...pasta },
    { id: 'ffmpeg', titulo: 'Componentes de vídeo', ...ffmpeg },
    { id: 'internet', titulo: 'Conexão com a internet', ...internet },
  ]
}
