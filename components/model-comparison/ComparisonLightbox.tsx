import { Dialogo } from '@/components/ui/Dialogo'
import { type ImagemComparada, vizinha } from '@/comum/imagens/comparacao'
import { enderecoDaComparacao } from '@/pagina/api/modelos'

interface Props {
  item: ImagemComparada
  /** What it is compared with. */
  lista: ImagemComparada[]
  onClose: () => void
  onOpen: (item: ImagemComparada) => void
}

/** One picture of the comparison, with how it was made, and the way to the other models' pictures. */
export function ComparisonLightbox({ item, lista, onClose, onOpen }: Props) {
  const { modelId, resolutionId, relativePath, estimatedCostUsd, generatedAt, prompt } = item
  const folhear = (passo: 1 | -1) => onOpen(vizinha(lista, item, passo) ?? item)
  const detalhes = [
    ['Modelo', modelId],
    ['Resolução', resolutionId],
    ['Preço', Number.isFinite(estimatedCostUsd) ? `US$ ${estimatedCostUsd.toFixed(4)}` : 'Preço indisponível'],
    ['Data', generatedAt.slice(0, 10)],
    ['Prompt', prompt],
  ]
  return (
    <Dialogo
      titulo="Detalhes da imagem comparativa"
      largura="64rem"
      fechar={null}
      aoFechar={onClose}
      acoes={
        <>
          <button type="button" className="botao" onClick={() => folhear(-1)}>
            ← Modelo anterior
          </button>
          <button type="button" className="botao" onClick={onClose}>
            Fechar ×
          </button>
          <button type="button" className="botao" onClick={() => folhear(1)}>
            Próximo modelo →
          </button>
        </>
      }
    >
      {/* biome-ignore lint/performance/noImgElement: the local server's pictures need no optimiser */}
      <img
        key={relativePath}
        src={enderecoDaComparacao(relativePath)}
        alt={`${modelId} ${resolutionId}`}
        className="aspect-video max-h-[55vh] w-full rounded-sm bg-poco object-contain"
      />
      <dl className="grid grid-cols-[auto_1fr] gap-x-6 gap-y-1 text-sm">
        {detalhes.map(([rotulo, valor]) => (
          <div key={rotulo} className="contents">
            <dt className="text-suave">{rotulo}</dt>
            <dd className="text-pretty">{valor}</dd>
          </div>
        ))}
      </dl>
    </Dialogo>
  )
}
