import { useMutation } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'
import { GenerationConfirmationDialog } from '@/components/images/GenerationConfirmationDialog'
import { Dialogo } from '@/components/ui/Dialogo'
import { Segmentos } from '@/components/ui/Segmentos'
import type { Cena } from '@/comum/episodio'
import { defaultEconomicModel, estimarCustoImagens, type ResolutionId } from '@/comum/imagens/modelos'
import { resumoDoModelo } from '@/pagina/acoes/imagens/confirmar-custo'
import { regenerarImagem } from '@/pagina/acoes/imagens/regenerar-imagem'
import { textoDoErro } from '@/pagina/api/cliente'
import { FILTROS_IMAGEM, type FiltroImagem, passaNoFiltro } from '@/pagina/estado/imagens'
import { useSituacoes } from '@/pagina/estado/imagens-do-projeto'
import { useProjeto } from '@/pagina/estado/projeto'
import { mostrarErro } from '@/pagina/estado/tela'
import { type Alvo, CenaAberta, chavesDe, LinhaDaCena, type SituacaoDe } from './CenaEmRevisao'

const CENAS_POR_PAGINA = 20

/** A scene passes with all of its pictures approved, or with any that waits or has failed. */
function cenaPassa(cena: Cena, filtro: FiltroImagem, situacaoDe: SituacaoDe): boolean {
  const passa = (chave: string) => passaNoFiltro(situacaoDe(chave), filtro)
  const chaves = chavesDe(cena)
  return filtro === 'todas' || (filtro === 'aprovadas' ? chaves.every(passa) : chaves.some(passa))
}

const contem = ({ numero, narracao }: Cena, busca: string) =>
  String(numero).includes(busca) || narracao.toLowerCase().includes(busca)

const motivoDe = (erro: Error) => textoDoErro(erro, 'Falha ao regenerar imagem.')

interface Props {
  /** The key of the picture that the review begins at. */
  inicial?: string
  onFechar: () => void
}

/** All scenes and their pictures, a page at a time, to be searched, and any picture to be made anew for its price. */
export function SceneReviewModal({ inicial, onFechar }: Props) {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const cenas = useProjeto((projeto) => projeto.episodio?.cenas) ?? []
  const situacaoDe = useSituacoes()
  const primeira = cenas.findIndex((cena) => inicial && chavesDe(cena).includes(inicial))
  const [busca, setBusca] = useState('')
  const [filtro, setFiltro] = useState<FiltroImagem>('todas')
  const [pagina, setPagina] = useState(Math.max(0, Math.floor(primeira / CENAS_POR_PAGINA)))
  const [aberta, setAberta] = useState(cenas[primeira]?.numero ?? null)
  const [modelId, setModelId] = useState(defaultEconomicModel().id)
  const [resolutionId, setResolutionId] = useState<ResolutionId>('720p')
  const [alvo, setAlvo] = useState<Alvo | null>(null)
  const regerar = useMutation({
    mutationFn: (pedido: Alvo) => regenerarImagem(slug, { ...pedido, modelId, resolutionId }),
    onSuccess: () => setAlvo(null),
    onError: (erro) => {
      if (!alvo) mostrarErro(motivoDe(erro)) // its dialog, which would tell, was closed meanwhile
    },
  })

  const inicio = useRef<HTMLLIElement>(null)
  useEffect(() => {
    const imagem = inicio.current?.querySelector(`[data-chave="${inicial}"]`)
    imagem?.scrollIntoView({ block: 'nearest' })
  }, [inicial])
  const topo = useRef<HTMLDivElement>(null)
  const folhear = (para: number) => {
    setPagina(para)
    topo.current?.scrollIntoView()
  }

  const estimativa = estimarCustoImagens({ modelId, resolutionId, quantity: 1 })
  const procurada = busca.trim().toLowerCase()
  const achadas = cenas.filter((cena) => contem(cena, procurada) && cenaPassa(cena, filtro, situacaoDe))
  const paginas = Math.max(1, Math.ceil(achadas.length / CENAS_POR_PAGINA))
  const atual = Math.min(pagina, paginas - 1)
  return (
    <Dialogo titulo={`Revisar cenas (${cenas.length})`} fechar="Fechar ✕" largura="1200px" alto aoFechar={onFechar}>
      <div ref={topo} className="flex flex-wrap gap-3">
        <input
          className="campo min-w-60 flex-1"
          type="search"
          aria-label="Buscar cenas"
          placeholder="Buscar por número ou texto da narração…"
          value={busca}
          onChange={({ target }) => {
            setBusca(target.value)
            setPagina(0)
          }}
        />
        <Segmentos
          rotulo="Filtro"
          opcoes={FILTROS_IMAGEM}
          valor={filtro}
          aoEscolher={(novo) => {
            setFiltro(novo)
            setPagina(0)
          }}
        />
      </div>
      {!achadas.length && <p className="text-suave">Nenhuma cena bate com esse filtro/busca.</p>}
      <ul className="divide-y divide-linha">
        {achadas.slice(atual * CENAS_POR_PAGINA, (atual + 1) * CENAS_POR_PAGINA).map((cena) => (
          <li key={cena.numero} ref={cena === cenas[primeira] ? inicio : undefined} className="scroll-mb-16">
            <LinhaDaCena
              cena={cena}
              situacaoDe={situacaoDe}
              aberta={cena.numero === aberta}
              aoAlternar={() => setAberta(cena.numero === aberta ? null : cena.numero)}
            />
            {cena.numero === aberta && (
              <CenaAberta
                cena={cena}
                situacaoDe={situacaoDe}
                estimativa={estimativa}
                ocupado={regerar.isPending}
                aoMudarModelo={setModelId}
                aoMudarResolucao={setResolutionId}
                aoRegerar={(novo) => {
                  regerar.reset()
                  setAlvo(novo)
                }}
              />
            )}
          </li>
        ))}
      </ul>
      {paginas > 1 && (
        <nav
          className="sticky -bottom-6 -mb-6 flex items-center justify-center gap-4 bg-painel py-4 text-suave"
          aria-label="Páginas"
        >
          <button type="button" className="botao botao-pequeno" disabled={!atual} onClick={() => folhear(atual - 1)}>
            ← Anterior
          </button>
          Página {atual + 1} de {paginas}
          <button
            type="button"
            className="botao botao-pequeno"
            disabled={atual === paginas - 1}
            onClick={() => folhear(atual + 1)}
          >
            Próxima →
          </button>
        </nav>
      )}
      {alvo && (
        <GenerationConfirmationDialog
          summary={resumoDoModelo(estimativa)}
          ocupado={regerar.isPending}
          erro={regerar.error ? motivoDe(regerar.error) : undefined}
          onCancel={() => setAlvo(null)}
          onConfirm={() => regerar.mutate(alvo)}
        />
      )}
    </Dialogo>
  )
}
