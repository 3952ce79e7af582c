import type { CanalEditorial } from '@/comum/canais/tipos'
import { reconhecerVoz } from '@/comum/canais/voz-do-perfil'
import { api, comArquivo, ErroApi, textoDoErro } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaCatalogoDeVozes } from '@/pagina/api/voz-projeto'
import {
  criarCanalCustom,
  duplicarCanal,
  lerCanaisCustom,
  removerCanalCustom,
  salvarCanalCustom,
} from '@/pagina/estado/canais'
import { usePreferencias } from '@/pagina/estado/preferencias'
import { useProjeto } from '@/pagina/estado/projeto'
import { mudarCanalProjeto, relerCanal } from './canal'
import {
  camposDoPerfil,
  type FormularioPerfilCanal,
  nomeDaImagem,
  novoFormularioPerfilCanal,
  perfilDoFormulario,
} from './perfil-canal-formulario'

/** A stored channel as the form shows it. It fails rather than show defaults in the place of what could not be read. */
export async function carregarFormularioCanal(canal: CanalEditorial): Promise<FormularioPerfilCanal> {
  const channelId = canal.id
  const [{ perfil }, { perfil: imagem }, { perfil: som }] = await Promise.all([
    api('GET /api/canais-operacionais/<channelId>', { channelId }),
    api('GET /api/channel-branding/<channelId>/marca-dagua', { channelId }),
    api('GET /api/canais-operacionais/<channelId>/sfx-teclado', { channelId }),
  ])
  return {
    ...novoFormularioPerfilCanal(),
    ...(perfil && camposDoPerfil(perfil)),
    channelId,
    nome: canal.name,
    icone: canal.icon,
    cor: canal.color,
    watermarkArquivoExistente: Boolean(imagem.assetPath),
    watermarkNomeExistente: imagem.originalFilename,
    sfxTecladoArquivoExistente: Boolean(som.assetPath),
    sfxTecladoNomeExistente: som.originalFilename,
  }
}

/** Stores name, icon and colour, and gives the channel's id. */
function guardarIdentidade({ channelId, nome, icone, cor }: FormularioPerfilCanal): string {
  const identidade = { name: nome.trim(), icon: icone, color: cor }
  if (!channelId) return criarCanalCustom(identidade).id
  const canal = lerCanaisCustom().find(({ id }) => id === channelId)
  if (canal) salvarCanalCustom({ ...canal, ...identidade })
  return channelId
}

/** Users know voices by their names, services by their ids. A name that nobody knows stays as it is. */
async function idDaVoz({ vozProvider: provider, vozId: voiceId }: FormularioPerfilCanal): Promise<string> {
  if (!voiceId.trim()) return ''
  const vozes = await consultas.ensureQueryData(consultaCatalogoDeVozes).catch(() => [])
  return reconhecerVoz({ provider, voiceId }, vozes) ?? voiceId
}

/** Runs a request whose failure may come without a reason of the server's own. */
const ou = <T>(pedido: Promise<T>, falha: string): Promise<T> =>
  pedido.catch((erro) => {
    throw new Error(textoDoErro(erro, falha, 'Falha ao salvar o canal.'), { cause: erro })
  })

/**
 * Stores a channel: its identity with the page, its files and its profile with the server. Whatever fails in between,
 * the same call finishes it: `aoCriar` hears the id of a new channel at once, and the form keeps it.
 */
export async function salvarCanalAssistente(
  form: FormularioPerfilCanal,
  aoCriar: (channelId: string) => void,
): Promise<void> {
  const channelId = guardarIdentidade(form)
  aoCriar(channelId)
  // Also what an earlier click sent before it failed. What could not be removed is switched off all the same.
  if (form.watermarkRemover && form.channelId) {
    const corpo = { action: 'remover' } as const
    await api('POST /api/channel-branding/<channelId>/marca-dagua', { channelId, corpo }).catch(() => {})
  }
  if (form.sfxTecladoRemover && form.channelId) {
    await api('DELETE /api/canais-operacionais/<channelId>/sfx-teclado', { channelId }).catch(() => {})
  }
  if (form.watermarkArquivo) {
    const corpo = comArquivo(form.watermarkArquivo)
    const envio = api('POST /api/channel-branding/<channelId>/marca-dagua/upload', { channelId, corpo })
    await ou(envio, "Falha ao enviar a marca-d'água.")
  }
  if (form.sfxTecladoArquivo) {
    const corpo = comArquivo(form.sfxTecladoArquivo)
    const envio = api('POST /api/canais-operacionais/<channelId>/sfx-teclado/upload', { channelId, corpo })
    await ou(envio, 'Falha ao enviar o SFX de teclado.')
  }
  const perfil = perfilDoFormulario({ ...form, vozId: await idDaVoz(form) })
  const semPerfil = 'Falha ao salvar a configuração do canal.'
  if (nomeDaImagem(form)) {
    const { watermarkEnabled, watermarkScale, watermarkOpacity, watermarkPosition } = perfil.branding
    const corpo = {
      action: 'config',
      enabled: watermarkEnabled,
      widthPercent: watermarkScale,
      opacity: watermarkOpacity,
      position: watermarkPosition,
    } as const
    await ou(api('POST /api/channel-branding/<channelId>/marca-dagua', { channelId, corpo }), semPerfil)
  }
  await ou(api('POST /api/canais-operacionais', { corpo: { channelId, ...perfil } }), semPerfil)
  relerCanal(channelId)
}

/** Copies a channel with its profile, but without its files. */
export async function duplicarCanalComPerfil({ id }: CanalEditorial, nome: string): Promise<void> {
  const copia = duplicarCanal(id, nome)
  if (!copia) return
  const pedido = { channelId: id, corpo: { destino: copia.id } }
  await api('POST /api/canais-operacionais/<channelId>/duplicar', pedido).catch((erro) => {
    if (erro instanceof ErroApi && erro.status === 404) return // it has no profile to copy
    const motivo = textoDoErro(erro)
    throw new Error(`"${nome}" foi criado, mas sem a configuração do canal de origem: ${motivo}`, { cause: erro })
  })
}

/** Deletes a channel for good, unless a project still lives by it; then the reason is thrown. */
export async function excluirCanalComSeguranca({ id, name }: CanalEditorial): Promise<void> {
  try {
    await api('POST /api/canais-operacionais/<channelId>/excluir-com-seguranca', { channelId: id })
  } catch (erro) {
    const semConexao = 'Falha ao excluir o canal — verifique a conexão com o servidor local e tente novamente.'
    const motivo = textoDoErro(erro, 'Falha ao excluir o canal.', semConexao)
    if (!(erro instanceof ErroApi && erro.dados.bloqueado === true)) throw new Error(motivo, { cause: erro })
    const conselho =
      'Use "Arquivar" em vez de excluir — arquivar impede que o canal seja escolhido em vídeos novos sem afetar os projetos que já o usam.'
    throw new Error(`Não é possível excluir "${name}" agora: ${motivo}\n\n${conselho}`, { cause: erro })
  }
  removerCanalCustom(id)
  if (!useProjeto.getState().slugSalvo && usePreferencias.getState().channelId === id) mudarCanalProjeto(null)
  relerCanal(id)
}
