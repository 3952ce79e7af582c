import { useQuery } from '@tanstack/react-query'
import { useRef } from 'react'
import { CampoDeArquivos } from '@/components/ui/CampoDeArquivos'
import { Desfecho, falhou, useAcao } from '@/components/ui/Desfecho'
import { Falha } from '@/components/ui/Falha'
import { ultimoComponente } from '@/comum/texto'
import { adicionarMarcaDagua, apagarMarcaDagua, consultaMarcasDagua, relerBiblioteca } from '@/pagina/api/bibliotecas'
import { enderecoDe, textoDoErro } from '@/pagina/api/cliente'
import { consultaDaSecao, type useConfigEdicao } from '@/pagina/api/edicao'
import { antesDoVideo } from '@/pagina/api/salvar-config'
import { lumora } from '@/pagina/desktop'

const imagemDaBiblioteca = (caminho: string): string =>
  enderecoDe('GET /api/marca-dagua/imagens/preview', { consulta: { caminho } })

/**
 * Where the image that marks the film is shown from. One of the library is there before the choice is stored; any other,
 * like a channel's, is known by its project only. Null: none is chosen, or no film can show it.
 */
export function useImagemDaMarca(slug: string, arquivo: string | null): string | null {
  const { data: biblioteca } = useQuery(consultaMarcasDagua)
  const { data: guardada } = useQuery(consultaDaSecao('marcaDagua', slug))
  if (!arquivo || (guardada?.config.arquivo === arquivo && guardada.arquivoDisponivel === false)) return null
  if (biblioteca?.itens.some(({ caminho }) => caminho === arquivo)) return imagemDaBiblioteca(arquivo)
  const doProjeto = enderecoDe('GET /api/marca-dagua/imagens/preview', { consulta: { slug } })
  return `${doProjeto}&v=${encodeURIComponent(arquivo)}` // another file has another address
}

/** Checks, through which transparency shows. */
const XADREZ = { background: 'repeating-conic-gradient(#555 0 25%, #333 0 50%) 0 / 12px 12px' }

interface Miniatura {
  endereco: string
  descricao: string
  className: string
}

const Miniatura = ({ endereco, descricao, className }: Miniatura) => (
  // biome-ignore lint/performance/noImgElement: the local server's pictures need no optimiser
  <img
    src={endereco}
    alt={descricao}
    className={`shrink-0 rounded-sm object-contain ${className}`}
    style={XADREZ}
    loading="lazy"
  />
)

/** Which image marks the film, and the others that could. */
export function ImagemDaMarca({ slug, config: { arquivo }, mudar }: ReturnType<typeof useConfigEdicao<'marcaDagua'>>) {
  const { data: biblioteca, error, isFetching } = useQuery(consultaMarcasDagua)
  const endereco = useImagemDaMarca(slug, arquivo)
  const campo = useRef<HTMLInputElement>(null)
  const { agir, ocupada, desfecho } = useAcao()
  const seletor = lumora()?.marcaDagua
  const itens = biblioteca?.itens ?? []

  const usar = (caminho: string) => mudar({ arquivo: caminho })
  const adicionar = (imagem: string | File) => antesDoVideo(adicionarMarcaDagua(imagem).then(usar))
  const enviar = ([imagem]: [File, ...File[]]): void => {
    const fazer = async () => void (await adicionar(imagem))
    agir({ fazer, falha: `Erro ao enviar ${imagem.name}.` })
  }
  const escolher = (): void => {
    if (!seletor) {
      campo.current?.click()
      return
    }
    const fazer = async () => {
      const escolha = await seletor.escolherArquivo()
      if (escolha.ok) await adicionar(escolha.arquivo)
      else if ('erro' in escolha) return falhou(escolha.erro)
    }
    agir({ fazer, falha: 'Erro ao adicionar imagem.' })
  }
  /** A channel's image is none of the library: it only leaves the project. */
  const remover = (caminho: string): void => {
    const fazer = async () => {
      if (itens.some((item) => item.caminho === caminho)) await apagarMarcaDagua(caminho)
      if (caminho === arquivo) await mudar({ arquivo: null })
    }
    agir({ fazer, falha: 'Erro ao remover imagem.' })
  }
  return (
    <div className="grid grid-cols-1 gap-3">
      {arquivo && endereco ? (
        <div className="flex items-center gap-3">
          <Miniatura endereco={endereco} descricao="Prévia da marca-d'água" className="size-10" />
          <span className="min-w-0 flex-1 truncate text-sm" title={arquivo}>
            {ultimoComponente(arquivo)}
          </span>
          <button
            type="button"
            className="botao botao-quieto botao-pequeno"
            title="Remover"
            disabled={ocupada}
            onClick={() => remover(arquivo)}
          >
            ✕ Remover
          </button>
        </div>
      ) : (
        <p className="text-aviso text-sm">
          {arquivo ? '⚠ A imagem salva não existe mais — selecione outra.' : 'Nenhuma imagem selecionada.'}
        </p>
      )}
      <CampoDeArquivos
        campo={campo}
        rotulo="Imagem da marca-d'água"
        aceita="image/png,image/webp,.png,.webp"
        aoEscolher={enviar}
      />
      <div className="flex flex-wrap gap-2">
        <button type="button" className="botao botao-pequeno" disabled={ocupada} onClick={escolher}>
          {ocupada ? '...' : seletor ? '📁 Selecionar imagem' : '⬆ Selecionar imagem (upload)'}
        </button>
        <button
          type="button"
          className="botao botao-quieto botao-pequeno"
          disabled={isFetching}
          onClick={() => relerBiblioteca('marcas-dagua')}
        >
          {isFetching ? '...' : '🔄 Atualizar'}
        </button>
      </div>
      <Desfecho de={desfecho} />
      <Falha className="text-sm">
        {error && !isFetching && textoDoErro(error, "Erro ao consultar as imagens de marca-d'água.")}
      </Falha>
      {itens.length > 1 && (
        <details className="secao -my-2 text-sm">
          <summary>Outras imagens já adicionadas ({itens.length})</summary>
          <ul className="mb-3 grid max-h-60 grid-cols-1 gap-1 overflow-y-auto">
            {itens
              .filter(({ caminho }) => caminho !== arquivo)
              .map(({ nome, caminho }) => (
                <li key={caminho} className="flex items-center gap-2">
                  <Miniatura endereco={imagemDaBiblioteca(caminho)} descricao={nome} className="size-6" />
                  <span className="min-w-0 flex-1 truncate" title={caminho}>
                    {nome}
                  </span>
                  <button type="button" className="botao botao-pequeno" onClick={() => usar(caminho)}>
                    Usar
                  </button>
                  <button
                    type="button"
                    className="botao botao-quieto botao-pequeno"
                    aria-label={`Remover ${nome}`}
                    disabled={ocupada}
                    onClick={() => remover(caminho)}
                  >
                    ✕
                  </button>
                </li>
              ))}
          </ul>
        </details>
      )}
    </div>
  )
}
