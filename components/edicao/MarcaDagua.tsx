import { useState } from 'react'
import { Desfecho, useAcao } from '@/components/ui/Desfecho'
import { Deslizante } from '@/components/ui/Deslizante'
import { Marcador } from '@/components/ui/Marcador'
import { opcoesDe, Segmentos } from '@/components/ui/Segmentos'
import type { MarcaDaguaConfig } from '@/comum/edicao'
import { api } from '@/pagina/api/cliente'
import { relerEdicao, useConfigEdicao } from '@/pagina/api/edicao'
import { ajustesEnviados } from '@/pagina/api/salvar-config'
import { ROTULOS_POSICOES } from './frases-dos-ajustes'
import { ImagemDaMarca, useImagemDaMarca } from './ImagemDaMarca'
import { Quadro } from './Quadro'

type Ajuste = ReturnType<typeof useConfigEdicao<'marcaDagua'>>

/** The image in its corner, as large and as faint as in the film. */
function Amostra({ slug, marca }: { slug: string; marca: MarcaDaguaConfig }) {
  const { arquivo, posicao, tamanho, opacidade, margem } = marca
  const imagem = useImagemDaMarca(slug, arquivo)
  const lado = posicao.endsWith('esquerda') ? 'left' : 'right'
  const borda = posicao.startsWith('superior') ? 'top' : 'bottom'
  const caixa = { [lado]: `${margem}%`, [borda]: `${margem}%`, width: `${tamanho}%`, height: `${2 * tamanho}%` }
  const opacity = Math.max(0.08, opacidade / 100)
  return (
    <Quadro rotulo="Amostra da marca-d'água">
      <span className="absolute outline-1 outline-texto/60 outline-dashed" style={caixa}>
        {imagem ? (
          // biome-ignore lint/performance/noImgElement: the local server's pictures need no optimiser
          <img
            src={imagem}
            alt=""
            className="size-full object-contain"
            style={{ opacity, objectPosition: `${lado} ${borda}` }}
          />
        ) : (
          <span className="block size-full bg-texto" style={{ opacity }} />
        )}
      </span>
    </Quadro>
  )
}

/** For how long it shows. Switched off, the seconds are remembered. */
function Duracao({ config: { duracaoSeg }, mudar }: Ajuste) {
  const [anterior, setAnterior] = useState(10)
  const [digitado, setDigitado] = useState<string | null>(null)
  const limitar = (so: boolean) => {
    if (duracaoSeg !== null) setAnterior(duracaoSeg)
    mudar({ duracaoSeg: so ? anterior : null })
  }
  const sair = () => {
    if (digitado !== null) mudar({ duracaoSeg: Math.max(1, Number(digitado) || 1) })
    setDigitado(null)
  }
  return (
    <div className="flex flex-wrap items-center gap-3">
      <Marcador marcado={duracaoSeg !== null} aoMudar={limitar}>
        Só nos primeiros
      </Marcador>
      {duracaoSeg !== null && (
        <label className="flex items-center gap-2">
          <input
            type="number"
            min={1}
            className="campo w-20"
            value={digitado ?? duracaoSeg}
            onChange={({ target }) => setDigitado(target.value)}
            onBlur={sair}
            onKeyDown={({ key }) => key === 'Enter' && sair()}
          />
          segundos
        </label>
      )}
    </div>
  )
}

function SalvarComoPadrao({ slug, config }: Ajuste) {
  const { agir, ocupada, desfecho } = useAcao()
  const fazer = async () => {
    await ajustesEnviados()
    await api('POST /api/marca-dagua/config', { corpo: { slug, mudanca: {}, salvarComoPadrao: true } })
    relerEdicao(slug)
    return "Marca-d'água padrão para novos projetos atualizada."
  }
  const falha = 'Falha ao salvar como padrão.'
  const semConexao = 'Sem conexão — não foi possível salvar como padrão.'
  return (
    <>
      <button
        type="button"
        className="botao botao-pequeno justify-self-start"
        disabled={!config.arquivo || ocupada}
        title={config.arquivo ? undefined : 'Selecione uma imagem antes.'}
        onClick={() => agir({ fazer, falha, semConexao })}
      >
        {ocupada ? 'Salvando...' : "💾 Salvar esta marca-d'água como padrão para novos projetos"}
      </button>
      <Desfecho de={desfecho} />
    </>
  )
}

/** Shares of the picture, but for the opacity. */
const REGUAS = [
  { campo: 'tamanho', rotulo: 'Tamanho (largura máx.):', min: 2, max: 15, step: 0.5 },
  { campo: 'opacidade', rotulo: 'Opacidade:', min: 5, max: 100 },
  { campo: 'margem', rotulo: 'Margem:', min: 0, max: 15 },
] as const

/** An image that lies over the whole film, or its beginning. */
export function MarcaDagua() {
  const ajuste = useConfigEdicao('marcaDagua')
  const { slug, config, vista, mover, mudar } = ajuste
  const pixels = (total: number, parte: number) => Math.round((total * parte) / 100)
  return (
    <>
      <Marcador marcado={config.ativado} aoMudar={(ativado) => mudar({ ativado })}>
        Marca-d'água
      </Marcador>
      {config.ativado && (
        <>
          <Amostra slug={slug} marca={vista} />
          <ImagemDaMarca {...ajuste} />
          <Segmentos
            rotulo="Posição da marca-d'água"
            opcoes={opcoesDe(ROTULOS_POSICOES)}
            valor={config.posicao}
            aoEscolher={(posicao) => mudar({ posicao })}
          />
          <div className="grid grid-cols-1 gap-2">
            {REGUAS.map(({ campo, ...regua }) => (
              <Deslizante
                key={campo}
                {...regua}
                texto={(parte) => `${parte}%`}
                valor={config[campo]}
                aoMover={(parte) => mover({ [campo]: parte })}
                aoMudar={(parte) => mudar({ [campo]: parte })}
              />
            ))}
          </div>
          <details className="secao -my-2 text-sm">
            <summary>Duração, entrada e padrão</summary>
            <div className="grid grid-cols-1 gap-3 pb-3">
              <Marcador marcado={config.fadeIn} aoMudar={(fadeIn) => mudar({ fadeIn })}>
                Fade suave de entrada
              </Marcador>
              <Duracao {...ajuste} />
              <p className="text-pretty text-fraco text-xs">
                Altura limitada a {(2 * vista.tamanho).toFixed(1)}% — vale o menor resultado. Caixa máxima em 1920×1080:
                ~{pixels(1920, vista.tamanho)}×{pixels(1080, 2 * vista.tamanho)}px (a logo real preenche isso
                preservando a proporção original — nunca distorce).
              </p>
              <SalvarComoPadrao {...ajuste} />
            </div>
          </details>
        </>
      )}
    </>
  )
}
