import { EditorDePrompt } from '@/components/images/EditorDePrompt'
import { FalhaDaImagem } from '@/components/images/FalhaDaImagem'
import { FotoTomada } from '@/components/images/FotoTomada'
import { CampoDeEscolha } from '@/components/ui/CampoDeEscolha'
import type { Cena, Tomada } from '@/comum/episodio'
import { formatarUsd } from '@/comum/formatos'
import { chaveImagem } from '@/comum/imagens/chave'
import {
  type EstimativaImagens,
  listarModelosImagemAtivos,
  RESOLUCOES_IMAGEM,
  type ResolutionId,
} from '@/comum/imagens/modelos'
import { type SituacaoImagem, useImagens } from '@/pagina/estado/imagens'
import { useProjeto } from '@/pagina/estado/projeto'

const MODELOS = listarModelosImagemAtivos().map(({ id, name }) => ({ id, rotulo: name }))
const RESOLUCOES = RESOLUCOES_IMAGEM.map(({ id }) => ({ id, rotulo: id }))

export type SituacaoDe = (chave: string) => SituacaoImagem

export const chavesDe = ({ numero, tomadas }: Cena) => tomadas.map((_, indice) => chaveImagem(numero, indice))

/** The shot whose new picture waits for its price to be confirmed. */
export interface Alvo {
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
export function CenaAberta(props: CenaAbertaProps) {
  const { cena, situacaoDe, estimativa, ocupado, aoMudarModelo, aoMudarResolucao, aoRegerar } = props
  const semProjeto = useProjeto((projeto) => !projeto.slugSalvo)
  const { edicao, prompts } = useImagens()
  const promptDe = (tomada: Tomada | undefined, chave: string) =>
    tomada?.chartData ? undefined : (prompts[chave] ?? tomada?.prompt)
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
            <li key={chave} data-chave={chave} className="grid scroll-mb-16 grid-cols-1 content-start gap-2">
              <FotoTomada chave={chave} situacao={situacao} titulo={`Cena ${cena.numero}, imagem ${indice + 1}`} />
              {edicao?.chave === chave ? (
                <EditorDePrompt {...edicao} />
              ) : (
                <FalhaDaImagem chave={chave} situacao={situacao} prompt={promptDe(cena.tomadas[indice], chave)} />
              )}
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

export function LinhaDaCena({ cena: { numero, narracao }, situacaoDe, aberta, aoAlternar }: LinhaProps) {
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
        <FotoTomada chave={chave} situacao={situacao} titulo={`Cena ${numero}`} />
      </span>
      <b className="whitespace-nowrap font-semibold">Cena {numero}</b>
      <span className="min-w-0 flex-1 truncate text-suave">{narracao}</span>
      <span className="px-3 text-fraco">{aberta ? '▲' : '▼'}</span>
    </button>
  )
}
