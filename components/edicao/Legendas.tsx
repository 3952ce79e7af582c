import { useQuery } from '@tanstack/react-query'
import type { CSSProperties } from 'react'
import { Chave } from '@/components/ui/Chave'
import { Marcador } from '@/components/ui/Marcador'
import { opcoesDe, Segmentos } from '@/components/ui/Segmentos'
import { LEGENDA_CORES_VALIDAS, type LegendaConfig, oQueFaltaALegenda } from '@/comum/legendas'
import { consultaDaSecao, useConfigEdicao } from '@/pagina/api/edicao'
import { ROTULOS_ESTILOS } from './frases-dos-ajustes'
import { Quadro } from './Quadro'

const MODOS = [
  { valor: 'normal', rotulo: 'Normal' },
  { valor: 'speed', rotulo: '⚡ Speed — palavra por palavra' },
] as const

const CORES: Record<LegendaConfig['cor'], { rotulo: string; cor: string }> = {
  branco: { rotulo: 'Branco', cor: '#FFFFFF' },
  amarelo: { rotulo: 'Amarelo', cor: '#FFD700' },
  vermelho: { rotulo: 'Vermelho', cor: '#FF3B30' },
  verde: { rotulo: 'Verde', cor: '#2ECC71' },
}

/** As the film writes them: sizes are hundredths of its height. */
const LETRAS: Record<LegendaConfig['estilo'] | 'speed', CSSProperties> = {
  documentario: { fontFamily: 'Arial, sans-serif', fontSize: '5cqh', bottom: '6cqh', WebkitTextStrokeWidth: '0.5cqh' },
  cinema: { fontFamily: 'Georgia, serif', fontSize: '4.2cqh', bottom: '8cqh', WebkitTextStrokeWidth: '0.35cqh' },
  minimalista: {
    fontFamily: 'Arial, sans-serif',
    fontSize: '4.6cqh',
    bottom: '5cqh',
    WebkitTextStrokeWidth: '0.25cqh',
  },
  speed: {
    ...{ fontFamily: 'Impact, Arial, sans-serif', fontSize: '7.5cqh', fontWeight: 700 },
    ...{ bottom: '8cqh', WebkitTextStrokeWidth: '0.6cqh', textTransform: 'uppercase' },
  },
}

function Amostra({ ativado, modo, estilo, cor }: LegendaConfig) {
  const letra = LETRAS[modo === 'speed' ? 'speed' : estilo]
  return (
    <div className={ativado ? '' : 'opacity-40'}>
      <Quadro rotulo="Amostra da legenda">
        <span
          className="absolute inset-x-[8cqw] text-center leading-tight [-webkit-text-stroke-color:#000] [paint-order:stroke_fill]"
          style={{ ...letra, color: CORES[cor].cor }}
        >
          {modo === 'speed' ? 'força' : 'Há décadas, uma questão intrigava os cientistas'}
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
              opcoes={opcoesDe(ROTULOS_ESTILOS)}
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
                dica: CORES[valor].rotulo,
                rotulo: (
                  <span className="flex items-center gap-2">
                    <span className="size-3 rounded-full" style={{ background: CORES[valor].cor }} />
                    {CORES[valor].rotulo}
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
