import { useState } from 'react'
import { Campo } from '@/components/ui/Campo'
import type { CapacidadesVoz, ConfigNarracaoProjeto, VozNarracaoResolvida } from '@/comum/config-narracao'
import { direcaoEmocional, ROTULOS_DIRECAO_EMOCIONAL } from '@/comum/rotulos-voz'

interface Props {
  settings: ConfigNarracaoProjeto
  efetiva: VozNarracaoResolvida
  capacidades: CapacidadesVoz | null
  disabled: boolean
  onSalvar: (mudanca: Partial<ConfigNarracaoProjeto>) => void
}

const RECURSOS = [
  ['supportsSSML', 'SSML'],
  ['supportsRate', 'Velocidade'],
  ['supportsPitch', 'Pitch'],
  ['supportsVolume', 'Volume'],
  ['supportsStyles', 'Estilos'],
] as const

const porCento = (valor: number) => `${Math.round(valor * 100)}%`

function Capacidades({ capacidades }: { capacidades: CapacidadesVoz | null }) {
  if (!capacidades) return <p>Recursos suportados: não disponível para este provedor/configuração.</p>
  const { maxAudioDurationSec } = capacidades
  return (
    <div className="grid gap-2">
      <p className="flex flex-wrap items-center gap-2">
        Recursos suportados por esta voz:
        {RECURSOS.map(([nome, rotulo]) => (
          <span key={nome} className="selo" data-tom={capacidades[nome] ? 'ok' : undefined}>
            {capacidades[nome] ? '✓' : '—'} {rotulo}
          </span>
        ))}
      </p>
      {!!maxAudioDurationSec && (
        <p>
          Duração máxima por requisição: {Math.round(maxAudioDurationSec / 60)}min (textos maiores são divididos em
          blocos automaticamente).
        </p>
      )}
    </div>
  )
}

interface AjusteProps {
  rotulo: string
  /** As far as it goes, up and down. */
  limite: number
  passo: number
  valor: number
  aoMudar: (valor: number) => void
}

function Ajuste({ rotulo, limite, passo, valor, aoMudar }: AjusteProps) {
  return (
    <label className="grid gap-1">
      {rotulo} ({porCento(valor)})
      <input
        type="range"
        min={-limite}
        max={limite}
        step={passo}
        value={valor}
        onChange={({ target }) => aoMudar(Number(target.value))}
      />
    </label>
  )
}

/** The fine tuning of a project's own voice. It is drawn anew whenever the server has stored other values. */
export function VozAvancada({ settings, efetiva, capacidades, disabled, onSalvar }: Props) {
  const [model, setModel] = useState(settings.model ?? '')
  const [style, setStyle] = useState(settings.style ?? '')
  const [rate, setRate] = useState(settings.rate ?? 0)
  const [pitch, setPitch] = useState(settings.pitch ?? 0)
  const padraoGeral = settings.useChannelDefault ?? true
  const perfil = ROTULOS_DIRECAO_EMOCIONAL[direcaoEmocional(settings.narrationProfile)]
  return (
    <div className="grid grid-cols-1 gap-4 pb-2 text-sm text-suave">
      <p>
        Provedor: {efetiva.provider} · ID técnico da voz: <code className="font-mono">{efetiva.voiceId}</code>
        <br />
        Intensidade emocional (herdada): {porCento(efetiva.emotionalIntensity)} · Volume: segue o padrão do canal —
        ainda não ajustável por projeto nesta versão.
      </p>
      <p className="rounded-md bg-fundo p-3">
        Perfil narrativo: <b className="font-semibold text-texto">{perfil.rotulo}</b> — {perfil.descricao}
        <br />
        Velocidade geral e quantidade de pausas seguem o padrão do perfil escolhido acima — ajuste fino de rate/pitch
        continua disponível abaixo.
      </p>
      <Capacidades capacidades={capacidades} />
      <fieldset className="grid grid-cols-1 gap-4 md:grid-cols-2" disabled={padraoGeral}>
        <Campo rotulo="Modelo (opcional)" value={model} onChange={({ target }) => setModel(target.value)} />
        <Campo rotulo="Estilo (opcional)" value={style} onChange={({ target }) => setStyle(target.value)} />
        <Ajuste rotulo="Velocidade" limite={0.08} passo={0.01} valor={rate} aoMudar={setRate} />
        <Ajuste rotulo="Pitch" limite={0.03} passo={0.005} valor={pitch} aoMudar={setPitch} />
      </fieldset>
      {padraoGeral && (
        <p>Disponível apenas quando uma voz própria do projeto está selecionada (desmarque "Usar padrão do canal").</p>
      )}
      <div className="flex flex-wrap gap-2">
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={disabled || padraoGeral}
          onClick={() => onSalvar({ model: model.trim() || null, style: style.trim() || null, rate, pitch })}
        >
          Salvar configurações avançadas
        </button>
        <button
          type="button"
          className="botao botao-quieto botao-pequeno"
          disabled={disabled || padraoGeral}
          onClick={() => onSalvar({ model: null, style: null, rate: 0, pitch: 0 })}
        >
          Restaurar configuração recomendada
        </button>
      </div>
    </div>
  )
}
