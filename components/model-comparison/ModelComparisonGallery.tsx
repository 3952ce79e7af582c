import { useQuery } from '@tanstack/react-query'
import { Fragment, useState } from 'react'
import { Dialogo } from '@/components/ui/Dialogo'
import { Segmentos } from '@/components/ui/Segmentos'
import { CENAS_COMPARACAO, type ImagemComparada, MODELOS_COMPARACAO, mesmaCena } from '@/comum/imagens/comparacao'
import { RESOLUCOES_IMAGEM, type ResolutionId } from '@/comum/imagens/modelos'
import { consultaComparacao, enderecoDaComparacao } from '@/pagina/api/modelos'
import { ComparisonLightbox } from './ComparisonLightbox'

const RESOLUCOES = RESOLUCOES_IMAGEM.map(({ id }) => ({ valor: id, rotulo: id }))

function Celula({ imagem, titulo, aoAbrir }: { imagem?: ImagemComparada; titulo: string; aoAbrir: () => void }) {
  if (!imagem) return <div className="foto">Imagem não instalada</div>
  return (
    <button type="button" className="foto" onClick={aoAbrir}>
      {/* biome-ignore lint/performance/noImgElement: the local server's pictures need no optimiser */}
      <img src={enderecoDaComparacao(imagem.relativePath)} alt={titulo} loading="lazy" decoding="async" />
    </button>
  )
}

/** What the same scenes became with each model: ready pictures, which cost nothing to look at. */
export function ModelComparisonGallery({ onClose }: { onClose: () => void }) {
  const { data: imagens = [] } = useQuery(consultaComparacao)
  const [resolucao, setResolucao] = useState<ResolutionId>('720p')
  const [soCena, setSoCena] = useState<string | null>(null)
  const [aberta, setAberta] = useState<ImagemComparada | null>(null)
  return (
    <Dialogo
      assunto="Pack oficial · offline"
      titulo="Comparar modelos"
      descricao="O que é paralisia do sono? Abrir esta galeria custa US$ 0."
      fechar="Fechar"
      largura="100vw"
      alto
      aoFechar={onClose}
    >
      <div className="flex flex-wrap items-center gap-3">
        <Segmentos rotulo="Resolução" opcoes={RESOLUCOES} valor={resolucao} aoEscolher={setResolucao} />
        {soCena && (
          <button type="button" className="botao botao-pequeno" onClick={() => setSoCena(null)}>
            Mostrar todas as cenas
          </button>
        )}
      </div>
      <div className="overflow-x-auto">
        <div className="grid min-w-[1220px] grid-cols-[170px_repeat(6,minmax(0,1fr))] items-center gap-2 p-0.5">
          <span />
          {MODELOS_COMPARACAO.map((modelo) => (
            <b key={modelo} className="truncate font-semibold text-sm" title={modelo}>
              {modelo}
            </b>
          ))}
          {CENAS_COMPARACAO.filter(({ id }) => !soCena || id === soCena).map(({ id, titulo }) => (
            <Fragment key={id}>
              <div className="grid justify-items-start gap-2">
                <p className="font-semibold text-sm">{titulo}</p>
                <button type="button" className="botao botao-pequeno" onClick={() => setSoCena(id)}>
                  Comparar esta cena
                </button>
              </div>
              {MODELOS_COMPARACAO.map((modelo) => {
                const imagem = imagens.find(
                  ({ promptId, modelId, resolutionId }) =>
                    promptId === id && modelId === modelo && resolutionId === resolucao,
                )
                return (
                  <Celula
                    key={modelo}
                    imagem={imagem}
                    titulo={`${titulo}, ${modelo}`}
                    aoAbrir={() => setAberta(imagem ?? null)}
                  />
                )
              })}
            </Fragment>
          ))}
        </div>
      </div>
      {aberta && (
        <ComparisonLightbox
          item={aberta}
          lista={mesmaCena(imagens, aberta)}
          onClose={() => setAberta(null)}
          onOpen={setAberta}
        />
      )}
    </Dialogo>
  )
}
