import { copyFile, mkdir, stat, unlink } from 'node:fs/promises'
import path from 'node:path'
import { ErroApp, mensagemDe } from '@/lib/base/erro-app'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { type ArquivoRecebido, comArquivoEnviado, RECUSAS_BREVES } from '@/lib/base/multipart'
import { darNome, dentroDaPasta, nomeLivre, removerRestos, trocarArquivo, ultimoComponente } from '@/lib/base/pastas'
import { emFila } from '@/lib/base/processo-global'
import { servirArquivo } from '@/lib/base/servir-arquivo'
import { diretorioDadosApp, diretorioDocumentos } from '@/lib/storage/paths'

interface Especie {
  /** The folder's name in the user's documents. */
  nome: string
  /** The file that remembers where the folder lies. */
  config: string
  /** The media types of what belongs there, by extension in lower case. */
  tipos: Record<string, string>
  textos: {
    formatos: string
    copiar: string
    salvar: string
    remover: string
    extensao: string
    fora: string
    sumiu: string
  }
}

interface Recepcao<T> {
  limiteBytes?: number
  /** Looks at the file before it is taken in. */
  conferir?: (caminho: string) => Promise<T>
}

const recusar = (mensagem: string, cause?: unknown) => new ErroApp(400, mensagem, { cause })

const obrigatorio = (pedido: string): string => {
  if (!pedido) throw recusar("Parâmetro 'caminho' obrigatório.")
  return path.resolve(pedido)
}

/**
 * A folder of the user's documents that the program looks after: it takes in files, shows them and removes them, and
 * touches none outside.
 */
export function pastaGerenciada({ nome, config, tipos, textos }: Especie) {
  const arquivoDaConfig = () => path.join(diretorioDadosApp(), config)
  const extensaoDe = (caminho: string) => path.extname(caminho).toLowerCase()

  /** Where the folder lies. One that is missing is made; one that cannot be made is shown as empty. */
  async function carregarConfig(): Promise<{ pasta: string }> {
    const { pasta: escolhida } = await lerJsonSeguro<{ pasta?: string }>(arquivoDaConfig(), {})
    const pasta = escolhida || path.join(diretorioDocumentos(), 'Lumora', nome)
    await mkdir(pasta, { recursive: true }).catch(() => {})
    if (!escolhida) await atualizarJson(arquivoDaConfig(), {}, (atual) => ({ ...atual, pasta })).catch(() => {})
    return { pasta }
  }

  function exigirFormato(arquivo: string): void {
    const extensao = extensaoDe(arquivo)
    if (extensao in tipos) return
    throw recusar(`Formato não suportado (${extensao || 'sem extensão'}). Use ${textos.formatos}.`)
  }

  /** Gives a file a free name in the folder, "logo (1).png" where "logo.png" is taken, and has it put there. */
  async function guardar(arquivo: string, falha: string, por: (destino: string) => Promise<void>): Promise<string> {
    const { pasta } = await carregarConfig()
    return emFila(`pasta:${pasta}`, async () => {
      const livre = nomeLivre(pasta, ultimoComponente(arquivo), (n) => ` (${n - 1})`)
      const destino = path.join(pasta, livre)
      await por(destino).catch((erro) => {
        throw recusar(`${falha}: ${mensagemDe(erro)}`, erro)
      })
      return destino
    })
  }

  /** Copies a file of the user's disk into the folder; one that lies there already stays as it is. */
  async function copiar(pedido: string): Promise<string> {
    const caminho = obrigatorio(pedido)
    exigirFormato(caminho)
    const estado = await stat(caminho).catch(() => null)
    if (!estado?.isFile()) throw recusar(`Arquivo não encontrado: ${caminho}`)
    if (dentroDaPasta((await carregarConfig()).pasta, caminho)) return caminho
    return guardar(caminho, textos.copiar, (destino) =>
      trocarArquivo(destino, (temporario) => copyFile(caminho, temporario)),
    )
  }

  /** Takes in the file of a form, of whatever size: it goes straight into the folder, under a passing name. */
  async function receber<T>(
    pedido: Request,
    { limiteBytes = Number.POSITIVE_INFINITY, conferir }: Recepcao<T> = {},
  ): Promise<{ caminhoFinal: string; conferido?: T }> {
    const { pasta } = await carregarConfig()
    await removerRestos(pasta)
    const guardarEnviado = async ({ nome: enviado, caminho }: ArquivoRecebido) => {
      const conferido = await conferir?.(caminho)
      exigirFormato(enviado)
      const caminhoFinal = await guardar(enviado, textos.salvar, (destino) => darNome(caminho, destino))
      return { caminhoFinal, conferido }
    }
    return comArquivoEnviado(pedido, limiteBytes, guardarEnviado, { pasta, recusas: RECUSAS_BREVES }).catch((erro) => {
      throw erro.syscall ? recusar(`${textos.salvar}: ${mensagemDe(erro)}`, erro) : erro
    })
  }

  async function remover(pedido: string): Promise<void> {
    const caminho = obrigatorio(pedido)
    if (!dentroDaPasta((await carregarConfig()).pasta, caminho)) throw recusar(textos.remover)
    await unlink(caminho).catch((erro) => {
      throw recusar(mensagemDe(erro), erro)
    })
  }

  /** A file of the folder for the page. It refuses in plain text. */
  async function servir(pedido: Request): Promise<Response> {
    const caminho = new URL(pedido.url).searchParams.get('caminho')
    if (!caminho) return new Response("Parâmetro 'caminho' obrigatório", { status: 400 })
    const tipo = tipos[extensaoDe(caminho)]
    if (!tipo) return new Response(textos.extensao, { status: 400 })
    if (!dentroDaPasta((await carregarConfig()).pasta, caminho)) return new Response(textos.fora, { status: 400 })
    return servirArquivo(pedido, path.resolve(caminho), { tipo }).catch(
      () => new Response(textos.sumiu, { status: 404 }),
    )
  }

  return { carregarConfig, copiar, receber, remover, servir }
}
