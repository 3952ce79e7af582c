import { useState } from 'react'
import type { PlanoHibrido, PresetHibrido } from '@/comum/hibrido'
import { aplicarPresetHibrido, compararPresetHibrido } from '@/pagina/acoes/lote-hibrido'
import { type EstimativaHibrida, estimarPlano } from '@/pagina/estado/hibrido'

const PRESETS: [PresetHibrido, string][] = [
  ['economizar', 'Economizar cota'],
  ['equilibrado', 'Equilibrado — recomendado'],
  ['mais_animado', 'Mais animado'],
  ['quase_todo', 'Quase todo com Agnes'],
  ['todo_agnes', 'Todo com Agnes'],
]

const TONS = { critico: 'erro', atencao: 'aviso', seguro: 'ok' }

interface Comparado {
  plano: PlanoHibrido
  novo: EstimativaHibrida
  /** Scenes that the day has no seconds for. */
  excedentes: number
}

/** Both plans by the same figures, line by line. */
function LadoALado({ atual, novo }: { atual: EstimativaHibrida; novo: EstimativaHibrida }) {
  const linhas: [string, (plano: EstimativaHibrida) => string | number][] = [
    ['Animações Agnes', ({ agnes }) => agnes],
    ['Animações FFmpeg', ({ ffmpeg }) => ffmpeg],
    ['Tempo gerado na Agnes', ({ usados }) => `${usados.toFixed(2)} s`],
    ['Saldo depois', ({ restantes }) => `${restantes.toFixed(2)} s`],
  ]
  return (
    <table className="w-full text-left text-sm tabular-nums">
      <thead className="text-fraco text-xs">
        <tr>
          <th />
          <th className="font-normal">Plano atual</th>
          <th className="font-normal">Novo plano</th>
        </tr>
      </thead>
      <tbody>
        {linhas.map(([rotulo, valor]) => (
          <tr key={rotulo}>
            <th className="py-0.5 font-normal text-suave">{rotulo}</th>
            <td>{valor(atual)}</td>
            <td className="font-semibold">{valor(novo)}</td>
          </tr>
        ))}
      </tbody>
    </table>
  )
}

function Comparacao({ atual, plano, novo, excedentes }: Comparado & { atual: EstimativaHibrida }) {
  const { agnes, ffmpeg, usados, restantes, limite, referencias } = novo
  const [curto, longo] = referencias
  return (
    <>
      <p>
        Comparação: atual {atual.agnes}/{atual.ffmpeg} → novo {agnes}/{ffmpeg}
      </p>
      <LadoALado atual={atual} novo={novo} />
      <p className="text-sm">
        {usados.toFixed(2)} s · {((usados / limite) * 100).toFixed(1)}% da cota · saldo {restantes.toFixed(2)} s · aviso{' '}
        {plano.nivel}
      </p>
      <p className="text-sm text-suave">
        Após o plano: cerca de {Math.floor(restantes / curto)} clipes de {curto} s ou {Math.floor(restantes / longo)} de{' '}
        {longo} s.{' '}
        {excedentes > 0
          ? `${excedentes} item(ns) excedentes irão para FFmpeg após confirmação.`
          : 'Preserva capacidade estimada para outro vídeo.'}
      </p>
    </>
  )
}

interface Props {
  slug: string
  atual: EstimativaHibrida
  aplicado: PresetHibrido | null
}

/** Ready-made shares of the day. Choosing one only compares it. */
export function PresetsAgnes({ slug, atual, aplicado }: Props) {
  const [comparado, setComparado] = useState<Comparado | null>(null)
  const comparar = async (preset: PresetHibrido) => {
    const resposta = await compararPresetHibrido(slug, preset)
    if (!resposta?.planoEconomico) return
    const { planoEconomico } = resposta
    const plano = resposta.plano as PlanoHibrido
    const excedentes = plano.agnes - planoEconomico.agnes
    setComparado({ plano, novo: estimarPlano(planoEconomico, atual.limite), excedentes })
  }
  const aplicar = async (preset: PresetHibrido) => {
    if (await aplicarPresetHibrido(slug, preset)) setComparado(null)
  }
  return (
    <div className="grid grid-cols-1 gap-3 pb-3">
      <p className="text-sm text-suave">
        Plano atual: {atual.agnes} Agnes + {atual.ffmpeg} FFmpeg. Escolher um preset apenas abre a comparação.
      </p>
      <div className="flex flex-wrap gap-2">
        {PRESETS.map(([preset, rotulo]) => (
          <button
            key={preset}
            type="button"
            className="opcao px-3 py-1.5 text-sm"
            aria-pressed={preset === (comparado?.plano.preset ?? aplicado ?? 'equilibrado')}
            onClick={() => comparar(preset)}
          >
            {rotulo}
          </button>
        ))}
      </div>
      {comparado && (
        <section className="nota grid grid-cols-1 gap-2" data-tom={TONS[comparado.plano.nivel]}>
          <Comparacao atual={atual} {...comparado} />
          <div className="flex flex-wrap gap-2">
            <button type="button" className="botao botao-pequeno" onClick={() => aplicar(comparado.plano.preset)}>
              Aplicar este plano
            </button>
            <button type="button" className="botao botao-quieto botao-pequeno" onClick={() => setComparado(null)}>
              Cancelar
            </button>
          </div>
        </section>
      )}
    </div>
  )
}
