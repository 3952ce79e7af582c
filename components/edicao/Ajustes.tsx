import { useQuery } from '@tanstack/react-query'
import { type KeyboardEvent, useState } from 'react'
import { Abas } from '@/components/ui/Abas'
import type { ResumoEdicao } from '@/comum/edicao'
import { useResumoEdicao } from '@/pagina/api/edicao'
import { consultaEdicaoProfissional } from '@/pagina/api/perfis-edicao'
import { ComAjustes } from './ComAjustes'
import { LINHAS } from './linhas'
import { SituacaoDoPreset } from './PresetEdicao'

type Linha = (typeof LINHAS)[number]

function Paineis({ paineis }: Pick<Linha, 'paineis'>) {
  const [aba, setAba] = useState(paineis[0]?.rotulo ?? '')
  const aberto = paineis.find(({ rotulo }) => rotulo === aba)
  return (
    <div className="grid grid-cols-1 gap-4 pb-4">
      {paineis.length > 1 && (
        <Abas abas={paineis.map(({ rotulo }) => ({ valor: rotulo, rotulo }))} valor={aba} aoEscolher={setAba} justas />
      )}
      {aberto && <aberto.Painel />}
    </div>
  )
}

function LinhaDeAjustes({ linha, resumo }: { linha: Linha; resumo: ResumoEdicao }) {
  const [aberta, setAberta] = useState(false)
  const mudar = ({ open, firstElementChild }: HTMLDetailsElement) => {
    setAberta(open)
    // A long row that closes above it has drawn it up, perhaps out of view.
    if (open) firstElementChild?.scrollIntoView({ block: 'nearest' })
  }
  const { titulo, nota, frase, avisos, paineis } = linha
  return (
    <details
      className="secao border-linha border-t"
      name="ajustes"
      onToggle={({ target, currentTarget }) => target === currentTarget && mudar(currentTarget)}
    >
      <summary className="py-2.5">
        <span className="min-w-0">
          <span className="block text-pretty text-texto">
            {titulo} {nota && <span className="font-normal text-fraco text-sm">{nota(resumo)}</span>}
          </span>
          {!aberta && <span className="block text-pretty font-normal text-fraco text-sm">{frase(resumo)}</span>}
          {avisos?.(resumo).map(
            (aviso) =>
              aviso && (
                <span key={aviso} className="block text-pretty font-normal text-aviso text-sm">
                  ⚠ {aviso}
                </span>
              ),
          )}
        </span>
      </summary>
      {aberta && <Paineis paineis={paineis} />}
    </details>
  )
}

function Linhas() {
  const { resumo } = useResumoEdicao()
  return resumo && LINHAS.map((linha) => <LinhaDeAjustes key={linha.titulo} linha={linha} resumo={resumo} />)
}

/** Where the page has to show a control that a key has reached, it moves that to its middle, and the film out of view. */
function voltarAoFilme({ key, currentTarget }: KeyboardEvent<HTMLElement>) {
  if (key === 'Tab' && currentTarget.offsetHeight < innerHeight) currentTarget.scrollIntoView({ block: 'nearest' })
}

/** Every setting of the film: a row and a sentence each, and the controls once a row is opened. They scroll by themselves. */
export function Ajustes() {
  const { slug } = useResumoEdicao()
  // The preset is told above the rows: they wait for it, or it would move them.
  const { isFetched } = useQuery(consultaEdicaoProfissional(slug))
  return (
    <section
      className="cartao grid scroll-my-5 grid-cols-1 pb-2 md:sticky md:top-5 md:max-h-[calc(100dvh-124px)] md:overflow-y-auto"
      aria-label="Ajustes do vídeo"
      onKeyUp={voltarAoFilme}
    >
      <h2 className="pb-3 font-semibold text-lg">🎬 Edição Profissional</h2>
      <ComAjustes>
        <SituacaoDoPreset />
        {isFetched && <Linhas />}
      </ComAjustes>
    </section>
  )
}
