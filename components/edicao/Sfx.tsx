import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Carregando } from '@/components/ui/Carregando'
import { Deslizante } from '@/components/ui/Deslizante'
import { ListaLonga } from '@/components/ui/ListaLonga'
import { Marcador } from '@/components/ui/Marcador'
import { opcoesDe, Segmentos } from '@/components/ui/Segmentos'
import type { FaixaBiblioteca } from '@/comum/bibliotecas'
import type { BibliotecaSfx } from '@/comum/contratos/bibliotecas'
import { ROTULOS_SFX, SFX_TIPO_LABELS } from '@/comum/edicao'
import { consultaBibliotecaSfx } from '@/pagina/api/bibliotecas'
import { useConfigEdicao } from '@/pagina/api/edicao'
import { abrirSobreposicao } from '@/pagina/estado/tela'
import { avisoSemSfx } from './frases-dos-ajustes'
import { OuvirSom } from './OuvirSom'
import { PastaDeSons } from './PastaDeSons'

const INTENSIDADES = opcoesDe(ROTULOS_SFX)

/** What lies in the library, in a sentence; effects that cannot be read are named. */
function Achados({ total, tipos, falhas }: BibliotecaSfx) {
  const porTipo = tipos.flatMap(({ label, faixas }) => (faixas.length ? `${label} (${faixas.length})` : []))
  return (
    <>
      {total ? (
        <p className="text-ok text-sm">
          ✓ {total} SFX encontrados (raiz + subpastas)
          {porTipo.length > 0 && `: ${porTipo.join(', ')}`}
        </p>
      ) : (
        <p className="text-aviso text-sm">⚠ {avisoSemSfx({ total })}</p>
      )}
      {falhas.length > 0 && (
        <p className="wrap-anywhere max-h-40 overflow-y-auto text-aviso text-sm">
          ⚠ {falhas.length} arquivo(s) detectado(s) mas com erro ao ler (FFprobe):{' '}
          {falhas.map(({ nome, erro }) => `${nome} (${erro})`).join('; ')}
        </p>
      )}
    </>
  )
}

function Nomes({ total, todos }: BibliotecaSfx) {
  const [abertos, setAbertos] = useState(false)
  return (
    <details className="secao -my-2" onToggle={({ currentTarget }) => setAbertos(currentTarget.open)}>
      <summary>Ver os {total} nomes detectados</summary>
      {abertos && (
        <ListaLonga
          rotulo="SFX da biblioteca"
          itens={todos}
          porTrecho={40}
          altura={40 * 24}
          caixa="mb-3 max-h-60 gap-0 overflow-y-auto rounded-md bg-fundo p-3"
          className="gap-1"
        >
          {({ nome, caminho, tipoPasta }) => (
            <p key={caminho} className="flex justify-between gap-3 text-xs" title={caminho}>
              <span className="truncate">{nome}</span>
              <span className="shrink-0 text-fraco">{tipoPasta ? SFX_TIPO_LABELS[tipoPasta] : 'raiz/outra pasta'}</span>
            </p>
          )}
        </ListaLonga>
      )}
    </details>
  )
}

function Amostras({ tipos }: BibliotecaSfx) {
  const [som, setSom] = useState<FaixaBiblioteca | null>(null)
  if (!tipos.some(({ faixas }) => faixas.length)) return null
  return (
    <div className="grid grid-cols-1 gap-2">
      <div className="flex flex-wrap gap-2">
        {tipos.map(
          ({ id, label, faixas: [primeira] }) =>
            primeira && (
              <button key={id} type="button" className="botao botao-pequeno" onClick={() => setSom({ ...primeira })}>
                ▶ {label}
              </button>
            ),
        )}
      </div>
      <OuvirSom som={som} />
    </div>
  )
}

/** The effects that Lumora lays into the pauses, and the library that they come from. */
export function Sfx() {
  const { config, mudar } = useConfigEdicao('sfx')
  const lida = useQuery({ ...consultaBibliotecaSfx, enabled: config.ativado })
  const biblioteca = lida.data
  return (
    <>
      <Marcador marcado={config.ativado} aoMudar={(ativado) => mudar({ ativado })}>
        SFX automáticos
      </Marcador>
      {config.ativado && (
        <>
          {biblioteca && <Amostras {...biblioteca} />}
          <Segmentos
            rotulo="Intensidade dos SFX"
            opcoes={INTENSIDADES}
            valor={config.intensidade}
            aoEscolher={(intensidade) => mudar({ intensidade })}
          />
          <div className="grid grid-cols-1 gap-1">
            <Deslizante
              rotulo="Volume dos SFX:"
              texto={(volume) => `${volume}%${volume === 100 ? ' (volume original do arquivo)' : ''}`}
              min={0}
              max={100}
              valor={config.volume}
              aoMudar={(volume) => mudar({ volume })}
            />
            <p className="text-pretty text-fraco text-xs">
              100% preserva ataque e impacto originais — nunca normalizado pra baixo automaticamente.
            </p>
          </div>
          {biblioteca && <Achados {...biblioteca} />}
          {lida.isLoading && <Carregando>Lendo a biblioteca de SFX…</Carregando>}
          <details className="secao -my-2 text-sm" open={lida.isError || undefined}>
            <summary>Biblioteca de SFX</summary>
            <div className="grid grid-cols-1 gap-4 pb-3">
              <PastaDeSons biblioteca="sfx" lida={lida} />
              <button
                type="button"
                className="botao botao-pequeno justify-self-start"
                onClick={() => abrirSobreposicao('organizador-sfx')}
              >
                🗂 Organizar biblioteca de SFX
              </button>
              <p className="text-pretty text-fraco text-xs">
                A classificação é feita pelo conteúdo (o som, não o nome do arquivo): o vídeo encontra efeitos também em
                pastas erradas ou soltos na raiz da biblioteca. O organizador mostra e corrige cada um.
              </p>
              {biblioteca && biblioteca.total > 0 && <Nomes {...biblioteca} />}
            </div>
          </details>
        </>
      )}
    </>
  )
}
