import { useMutation } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'
import { FalhaDaImagem } from '@/components/images/FalhaDaImagem'
import { FotoTomada } from '@/components/images/FotoTomada'
import { GenerationConfirmationDialog } from '@/components/images/GenerationConfirmationDialog'
import { CampoDeEscolha } from '@/components/images/ImageGenerationControls'
import { Dialogo } from '@/components/ui/Dialogo'
import { Segmentos } from '@/components/ui/Segmentos'
import type { Cena } from '@/comum/episodio'
import { formatarUsd } from '@/comum/formatos'
import { chaveImagem } from '@/comum/imagens/chave'
import {
  defaultEconomicModel,
  type EstimativaImagens,
  estimarCustoImagens,
  listarModelosImagemAtivos,
  RESOLUCOES_IMAGEM,
  type ResolutionId,
} from '@/comum/imagens/modelos'
import { resumoDoModelo } from '@/pagina/acoes/confirmar-custo'
import { regenerarImagem } from '@/pagina/acoes/regenerar-imagem'
import { textoDoErro } from '@/pagina/api/cliente'
import { FILTROS_IMAGEM, type FiltroImagem, passaNoFiltro, type SituacaoImagem } from '@/pagina/estado/imagens'
import { useSituacoes } from '@/pagina/estado/imagens-do-projeto'
import { useProjeto } from '@/pagina/estado/projeto'

const CENAS_POR_PAGINA = 20

const MODELOS = listarModelosImagemAtivos().map(({ id, name }) => ({ id, rotulo: name }))
const RESOLUCOES = RESOLUCOES_IMAGEM.map(({ id }) => ({ id, rotulo: id }))

type SituacaoDe = (chave: string) => SituacaoImagem

const chavesDe = ({ numero, tomadas }: Cena) => tomadas.map((_, indice) => chaveImagem(numero, indice))

/** A scene passes with all of its pictures approved, or with any that waits or has failed. */
function cenaPassa(cena: Cena, filtro: FiltroImagem, situacaoDe: SituacaoDe): boolean {
  const passa = (chave: string) => passaNoFiltro(situacaoDe(chave), filtro)
  const chaves = chavesDe(cena)
  return filtro === 'todas' || (filtro === 'aprovadas' ? chaves.every(passa) : chaves.some(passa))
}

const contem = ({ numero, narracao }: Cena, busca: string) =>
  String(numero).includes(busca) || narracao.toLowerCase().includes(busca)

/** The shot whose new picture waits for its price to be confirmed. */
interface Alvo {
  numero: number
  indice: number
}

interface CenaAbertaProps {
  cena: Cena
  situacaoDe: SituacaoDe
  estimativa: EstimativaImagens
  /** A new picture is being made. */
  ocupado: boolean
  aoMudarModelo: (id: string) => void
  aoMudarResolucao: (id: ResolutionId) => void
  aoRegerar: (alvo: Alvo) => void
}

/** All pictures of a scene, each to be made anew. */
function CenaAberta(props: CenaAbertaProps) {
  const { cena, situacaoDe, estimativa, ocupado, aoMudarModelo, aoMudarResolucao, aoRegerar } = props
  const semProjeto = useProjeto((projeto) => !projeto.slugSalvo)
  const { model, resolution, totalUsd } = estimativa
  const preco = formatarUsd(totalUsd)
  return (
    <div className="grid grid-cols-1 gap-4 pb-5">
      <p className="max-w-prose text-pretty text-suave">{cena.narracao}</p>
      <div className="flex flex-wrap items-end gap-4">
        <CampoDeEscolha rotulo="Modelo para regeneração" valor={model.id} opcoes={MODELOS} aoMudar={aoMudarModelo} />
        <CampoDeEscolha
          rotulo="Resolução para regeneração"
          valor={resolution.id}
          opcoes={RESOLUCOES}
          aoMudar={aoMudarResolucao}
        />
        <p className="py-2 text-suave">1 imagem · ~{preco}</p>
      </div>
      <ul className="grid grid-cols-[repeat(auto-fill,minmax(280px,1fr))] gap-4">
        {chavesDe(cena).map((chave, indice) => {
          const situacao = situacaoDe(chave)
          return (
            <li key={chave} className="grid grid-cols-1 content-start gap-2">
              <FotoTomada chave={chave} situacao={situacao} titulo={`Cena ${cena.numero}, imagem ${indice + 1}`}>
                {situacao.estado === 'falhou' ? '⚠' : '…'}
              </FotoTomada>
              <FalhaDaImagem chave={chave} situacao={situacao} />
              {situacao.endereco && (
                <button
                  type="button"
                  className="botao botao-pequeno justify-self-start"
                  disabled={semProjeto || ocupado || situacao.estado === 'gerando'}
                  onClick={() => aoRegerar({ numero: cena.numero, indice })}
                >
                  REGERAR · ~{preco}
                </button>
              )}
            </li>
          )
        })}
      </ul>
    </div>
  )
}

interface LinhaProps {
  cena: Cena
  situacaoDe: SituacaoDe
  aberta: boolean
  aoAlternar: () => void
}

function LinhaDaCena({ cena: { numero, narracao }, situacaoDe, aberta, aoAlternar }: LinhaProps) {
  const chave = chaveImagem(numero, 0)
  const situacao = situacaoDe(chave)
  return (
    <button
      type="button"
      className="flex w-full items-center gap-4 rounded-md py-2 text-left hover:bg-elevado"
      aria-expanded={aberta}
      onClick={aoAlternar}
    >
      <span className="w-24 shrink-0">
        <FotoTomada chave={chave} situacao={situacao} titulo={`Cena ${numero}`}>
          {situacao.estado === 'falhou' ? '⚠' : '…'}
        </FotoTomada>
      </span>
      <b className="whitespace-nowrap font-semibold">Cena {numero}</b>
      <span className="min-w-0 flex-1 truncate text-suave">{narracao}</span>
      <span className="px-3 text-fraco">{aberta ? '▲' : '▼'}</span>
    </button>
  )
}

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
  })

  const inicio = useRef<HTMLLIElement>(null)
  useEffect(() => inicio.current?.scrollIntoView(), [])

  const estimativa = estimarCustoImagens({ modelId, resolutionId, quantity: 1 })
  const procurada = busca.trim().toLowerCase()
  const achadas = cenas.filter((cena) => contem(cena, procurada) && cenaPassa(cena, filtro, situacaoDe))
  const paginas = Math.max(1, Math.ceil(achadas.length / CENAS_POR_PAGINA))
  const atual = Math.min(pagina, paginas - 1)
  return (
    <Dialogo titulo={`Revisar cenas (${cenas.length})`} fechar="Fechar ✕" largura="1200px" aoFechar={onFechar}>
      <div className="flex flex-wrap gap-3">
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
          <li key={cena.numero} ref={cena === cenas[primeira] ? inicio : undefined}>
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
                aoRegerar={setAlvo}
              />
            )}
          </li>
        ))}
      </ul>
      {paginas > 1 && (
        <nav className="flex items-center justify-center gap-4 text-suave" aria-label="Páginas">
          <button type="button" className="botao botao-pequeno" disabled={!atual} onClick={() => setPagina(atual - 1)}>
            ← Anterior
          </button>
          Página {atual + 1} de {paginas}
          <button
            type="button"
            className="botao botao-pequeno"
            disabled={atual === paginas - 1}
            onClick={() => setPagina(atual + 1)}
          >
            Próxima →
          </button>
        </nav>
      )}
      {alvo && (
        <GenerationConfirmationDialog
          summary={resumoDoModelo(estimativa)}
          ocupado={regerar.isPending}
          erro={regerar.error ? textoDoErro(regerar.error, 'Falha ao regenerar imagem.') : undefined}
          onCancel={() => {
            setAlvo(null)
            if (!regerar.isPending) regerar.reset()
          }}
          onConfirm={() => regerar.mutate(alvo)}
        />
      )}
    </Dialogo>
  )
}
