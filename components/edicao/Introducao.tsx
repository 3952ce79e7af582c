import { useId } from 'react'
import { CampoSalvo } from '@/components/ui/CampoSalvo'
import { Deslizante } from '@/components/ui/Deslizante'
import { Marcador } from '@/components/ui/Marcador'
import { ABERTURA_ANO_MANUAL_MAX_CHARS, type AberturaConfig, FAIXAS_ABERTURA } from '@/comum/edicao'
import { useConfigEdicao } from '@/pagina/api/edicao'
import { Quadro } from './Quadro'

const anoAtual = () => String(new Date().getFullYear())

/** The title card as it stands at the end of its typing. */
function Cartao({ titulo, subtitulo, anoModo, anoManual }: AberturaConfig) {
  return (
    <Quadro rotulo="Cartão de abertura" preto>
      <div className="wrap-anywhere absolute inset-x-[6cqw] inset-y-0 grid grid-cols-1 place-content-center overflow-hidden text-center">
        <b className="text-balance font-[Impact,var(--font-sans)] text-[7.5cqh] leading-tight tracking-wide">
          {titulo.trim().toLocaleUpperCase('pt-BR') || 'SEM TÍTULO'}
        </b>
        <span className="text-[3.5cqh]">{(anoModo === 'manual' && anoManual) || anoAtual()}</span>
        {subtitulo && <span className="text-[3.5cqh]">{subtitulo}</span>}
      </div>
    </Quadro>
  )
}

function Ano({ config, vista, mover, mudar }: Omit<ReturnType<typeof useConfigEdicao<'abertura'>>, 'slug'>) {
  const nome = useId()
  const manual = config.anoModo === 'manual'
  return (
    <fieldset className="grid grid-cols-1 gap-3" aria-label="Ano">
      <div className="flex flex-wrap gap-x-6 gap-y-2">
        <label className="flex gap-3">
          <input type="radio" name={nome} checked={!manual} onChange={() => mudar({ anoModo: 'automatico' })} />
          Ano automático ({anoAtual()})
        </label>
        <label className="flex gap-3">
          <input type="radio" name={nome} checked={manual} onChange={() => mudar({ anoModo: 'manual' })} />
          Manual:
        </label>
      </div>
      {manual && (
        <div>
          <CampoSalvo
            rotulo="Texto manual (letras, números, acentos — ex.: 2026, ESPECIAL ou TEMPORADA 2)"
            placeholder="Ex.: 2026, ESPECIAL ou TEMPORADA 2"
            maxLength={ABERTURA_ANO_MANUAL_MAX_CHARS}
            valor={config.anoManual ?? ''}
            aoDigitar={(texto) => mover({ anoManual: texto })}
            aoMudar={(texto) => mudar({ anoManual: texto.trim() || null })}
          />
          <p className="text-right text-fraco text-xs">
            {vista.anoManual?.length ?? 0}/{ABERTURA_ANO_MANUAL_MAX_CHARS}
          </p>
        </div>
      )}
    </fieldset>
  )
}

/** The card with the film's title, before the narration begins. */
export function Introducao() {
  const abertura = useConfigEdicao('abertura')
  const { config, vista, mover, mudar } = abertura
  const { min, max } = FAIXAS_ABERTURA.duracaoSeg
  return (
    <>
      <Marcador marcado={config.ativada} aoMudar={(ativada) => mudar({ ativada })}>
        Introdução profissional antes da narração
      </Marcador>
      {config.ativada && (
        <>
          <Cartao {...vista} />
          <CampoSalvo
            rotulo="Título"
            placeholder="TÍTULO (ex.: FOSSA DAS MARIANAS)"
            maxLength={80}
            valor={config.titulo}
            aoDigitar={(titulo) => mover({ titulo })}
            aoMudar={(titulo) => mudar({ titulo })}
          />
          <Ano {...abertura} />
          <Deslizante
            rotulo="Duração:"
            texto={(segundos) => `${segundos}s (adiciona ${segundos}s à duração final)`}
            min={min}
            max={max}
            valor={config.duracaoSeg}
            aoMudar={(duracaoSeg) => mudar({ duracaoSeg })}
          />
          <p className="text-pretty text-fraco text-sm">
            Padrão: tela escura, título digitado com som de teclado + ano — só isso.
          </p>
          <details className="secao -my-2 text-sm">
            <summary>Opções avançadas (subtítulo)</summary>
            <div className="pb-3">
              <CampoSalvo
                rotulo="Subtítulo"
                placeholder="Subtítulo (opcional — desligado por padrão)"
                maxLength={120}
                valor={config.subtitulo}
                aoDigitar={(subtitulo) => mover({ subtitulo })}
                aoMudar={(subtitulo) => mudar({ subtitulo })}
              />
            </div>
          </details>
        </>
      )}
    </>
  )
}
