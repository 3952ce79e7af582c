import { useQuery } from '@tanstack/react-query'
import type { CSSProperties } from 'react'
import { Chave } from '@/components/ui/Chave'
import { Marcador } from '@/components/ui/Marcador'
import { Segmentos } from '@/components/ui/Segmentos'
import { ALTURA } from '@/comum/constantes'
import {
  CORES_LEGENDA,
  ESTILO_SPEED,
  ESTILOS_LEGENDA,
  LEGENDA_CORES_VALIDAS,
  LEGENDA_ESTILOS_VALIDOS,
  type LegendaConfig,
  oQueFaltaALegenda,
} from '@/comum/legendas'
import { consultaDaSecao, useConfigEdicao } from '@/pagina/api/edicao'
import { Quadro } from './Quadro'

const MODOS = [
  { valor: 'normal', rotulo: 'Normal' },
  { valor: 'speed', rotulo: '⚡ Speed — palavra por palavra' },
] as const

/** Letters, outline and margins in hundredths of the picture, as the film has them. */
function Amostra({ ativado, modo, estilo, cor }: LegendaConfig) {
  const speed = modo === 'speed'
  const { fonte, generica, negrito, tamanho, margens, corContorno, larguraContorno } = speed
    ? ESTILO_SPEED
    : ESTILOS_LEGENDA[estilo]
  const letras: CSSProperties = {
    fontFamily: `${fonte}, ${generica}`,
    fontWeight: negrito ? 700 : undefined,
    fontSize: `${100 * tamanho}cqh`,
    bottom: `${100 * margens.inferior}cqh`,
    insetInline: `${100 * margens.lateral}cqw`,
    color: CORES_LEGENDA[cor].cor,
    // Half of it lies below the letters.
    WebkitTextStroke: `${(200 * larguraContorno) / ALTURA}cqh ${corContorno}`,
  }
  return (
    <div className={ativado ? '' : 'opacity-40'}>
      <Quadro rotulo="Amostra da legenda">
        <span className="absolute text-center leading-tight [paint-order:stroke_fill]" style={letras}>
          {speed ? 'FORÇA' : 'Há décadas, uma questão intrigava os cientistas'}
        </span>
      </Quadro>
    </div>
  )
}

/** The words of the narration on the picture. */
export function Legendas() {
  const { slug, config, mudar } = useConfigEdicao('legenda')
  const { data: fontes, isPending } = useQuery(consultaDaSecao('legenda', slug))
  const falta = fontes ? oQueFaltaALegenda(config.modo, fontes) : null // while nothing is known, nothing is missing
  const { ativado, modo } = config
  return (
    <>
      <div className="flex items-center justify-between gap-4">
        <h3 className="font-semibold">💬 Legendas no vídeo</h3>
        <Chave
          rotulo="Legendas no vídeo"
          ligada={ativado && !falta}
          disabled={isPending || falta !== null}
          title={falta ?? undefined}
          aoMudar={(ligada) => mudar({ ativado: ligada })}
        />
      </div>
      {!falta && <Amostra {...config} />}
      <div className="grid grid-cols-1 gap-2">
        <h4 className="text-sm text-suave">Modo da legenda</h4>
        <Segmentos
          rotulo="Modo da legenda"
          opcoes={MODOS}
          valor={modo}
          aoEscolher={(escolhido) => mudar({ modo: escolhido })}
        />
      </div>
      {falta ? (
        <p className="text-pretty text-aviso text-sm">⚠ {falta}</p>
      ) : (
        <>
          {modo === 'normal' ? (
            <Segmentos
              rotulo="Estilo da legenda"
              opcoes={LEGENDA_ESTILOS_VALIDOS.map((valor) => ({ valor, rotulo: ESTILOS_LEGENDA[valor].nome }))}
              valor={config.estilo}
              disabled={!ativado}
              aoEscolher={(estilo) => mudar({ estilo })}
            />
          ) : (
            <p className="text-pretty text-sm text-suave">
              Estilo fixo do modo Speed: fonte grande, negrito, contorno preto — uma palavra por vez, sincronizada com a
              narração real.
            </p>
          )}
          <div className="grid grid-cols-1 gap-2">
            <h4 className="text-sm text-suave">Cor do texto</h4>
            <Segmentos
              rotulo="Cor do texto"
              opcoes={LEGENDA_CORES_VALIDAS.map((valor) => ({
                valor,
                dica: CORES_LEGENDA[valor].nome,
                rotulo: (
                  <span className="flex items-center gap-2">
                    <span className="size-3 rounded-full" style={{ background: CORES_LEGENDA[valor].cor }} />
                    {CORES_LEGENDA[valor].nome}
                  </span>
                ),
              }))}
              valor={config.cor}
              disabled={!ativado}
              aoEscolher={(cor) => mudar({ cor })}
            />
          </div>
        </>
      )}
      <Marcador
        marcado={config.exportarSrtSeparado}
        disabled={fontes?.srtDisponivel === false}
        aoMudar={(exportarSrtSeparado) => mudar({ exportarSrtSeparado })}
      >
        Exportar SRT separado (cópia na pasta final do vídeo — sempre o SRT normal original)
      </Marcador>
    </>
  )
}
