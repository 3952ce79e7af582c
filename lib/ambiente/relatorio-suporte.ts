import { readFile } from 'node:fs/promises'
import os from 'node:os'
import path from 'node:path'
import { buffer } from 'node:stream/consumers'
import { ZipFile } from 'yazl'
import type { EventoRenderer } from '@/comum/evento-renderer'
import { comoRegistro } from '@/comum/registro'
import { mapearComLimite } from '@/lib/base/mapear-com-limite'
import { listarPasta } from '@/lib/base/pastas'
import { lerVersaoPacote } from '@/lib/base/versao'
import { statusChaves } from '@/lib/secrets/config-usuario'
import { diretorioDadosApp, diretorioProjetos, rodandoDentroDoElectron } from '@/lib/storage/paths'
import { jsonOculto, prepararOcultacao } from './ocultar-segredos'
import { lerEventosRenderer } from './renderer-events'
import { lerSemTextos } from './sem-textos'
import { verificarAmbienteCompleto } from './verificar-ambiente'

const FIM_DO_LOG = 100_000

const leiaMe = (geradoEm: string) => `Relatório de suporte da Lumora
Gerado em: ${geradoEm}

Este relatório NUNCA inclui chaves/tokens completos, roteiros completos,${' '}
imagens/áudio/vídeo pessoais, ou senhas — só metadados e status pra ajudar${' '}
a diagnosticar um problema. Revise o conteúdo antes de compartilhar.
`

/** What kinds of projects there are and how large they are, without anything that the user wrote. */
async function manifestoDosProjetos(pasta: string) {
  const entradas = await listarPasta(pasta).catch(() => [])
  const pastas = entradas.filter(({ tipo }) => tipo === 'pasta')
  return mapearComLimite(pastas, 16, async ({ nome: slug }) => {
    const projeto = comoRegistro(
      await readFile(path.join(pasta, slug, 'projeto.json'))
        .then(lerSemTextos)
        .catch(() => null),
    )
    const { cenas } = comoRegistro(projeto.episodio)
    return {
      slug,
      tipoConteudo: projeto.tipoConteudo ?? null,
      atualizadoEm: projeto.atualizadoEm ?? null,
      totalCenas: Array.isArray(cenas) ? cenas.length : null,
    }
  })
}

const pedidosLocais = (eventos: EventoRenderer[]) =>
  eventos
    .filter(({ endpoint }) => endpoint)
    .map(({ timestamp, versao, acao, endpoint, statusHttp, erro }) => {
      return { timestamp, versao, acao, endpoint, statusHttp, erro }
    })

const ESCOLHAS = /^(provider|provedor|model|modelo|voice|voz|modo|fase)$/i

/** What was chosen last, by the name of each choice. */
const ultimasEscolhas = (eventos: EventoRenderer[]) =>
  Object.fromEntries(
    eventos.flatMap(({ depois }) => Object.entries(comoRegistro(depois))).filter(([nome]) => ESCOLHAS.test(nome)),
  )

/** The updater's log lies with the server's data, or beside them, where the shell writes it. */
async function lerLogDoUpdater(): Promise<string | null> {
  const dados = diretorioDadosApp()
  const ler = (pasta: string) => readFile(path.join(pasta, 'logs', 'updater.log'), 'utf8')
  return ler(dados)
    .catch((erro) => (rodandoDentroDoElectron() ? ler(path.dirname(dados)) : Promise.reject(erro)))
    .catch(() => null)
}

/** One archive with all that helps to find a fault, and neither keys nor anything that the user made. */
export async function gerarRelatorioSuporte(): Promise<{ nome: string; zip: Buffer<ArrayBuffer> }> {
  const geradoEm = new Date().toISOString()
  const pastaProjetos = diretorioProjetos()
  const [versao, ambiente, servicosConfigurados, manifesto, registrados, log, ocultar] = await Promise.all([
    lerVersaoPacote(),
    verificarAmbienteCompleto(pastaProjetos).catch(() => []),
    statusChaves().catch(() => ({})),
    manifestoDosProjetos(pastaProjetos),
    lerEventosRenderer(),
    lerLogDoUpdater(),
    prepararOcultacao(),
  ])
  const eventos = registrados.filter((evento) => evento !== null) // the file may have been edited by hand
  const resumo = {
    geradoEm,
    versao: versao ?? 'desconhecida',
    sistemaOperacional: { plataforma: os.platform(), release: os.release(), arquitetura: os.arch() },
    ambiente,
    servicosConfigurados,
    totalProjetos: manifesto.length,
  }
  const arquivos: [string, string][] = [
    ['resumo.json', jsonOculto(resumo, ocultar)],
    ['manifesto-projetos.json', jsonOculto(manifesto, ocultar)],
    ['eventos-renderer.json', jsonOculto(registrados, ocultar)],
    ['requests-locais.json', jsonOculto(pedidosLocais(eventos), ocultar)],
    ['estado-wizard.json', jsonOculto(ultimasEscolhas(eventos), ocultar)],
  ]
  if (log !== null) arquivos.push(['updater.log', ocultar(log).slice(-FIM_DO_LOG)])
  arquivos.push(['LEIA-ME.txt', leiaMe(geradoEm)])

  const zip = new ZipFile()
  for (const [nome, texto] of arquivos) zip.addBuffer(Buffer.from(texto), nome)
  zip.end()
  return { nome: `relatorio-suporte-${geradoEm.replace(/[:.]/g, '-')}.zip`, zip: await buffer(zip.outputStream) }
}
