import { useQuery } from '@tanstack/react-query'
import { Desfecho, useAcao } from '@/components/ui/Desfecho'
import { LinhaResumo } from '@/components/ui/LinhaResumo'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import { Segmentos } from '@/components/ui/Segmentos'
import type { ResumoEdicao } from '@/comum/edicao'
import { PRESET_DESCRICOES, PRESET_LABELS, PRESETS_EDICAO, type PresetEdicao as Preset } from '@/comum/perfis-edicao'
import { aplicarPresetEdicao, useAplicacao } from '@/pagina/acoes/aplicar-edicao'
import { api } from '@/pagina/api/cliente'
import { useResumoEdicao } from '@/pagina/api/edicao'
import { consultaEdicaoProfissional } from '@/pagina/api/perfis-edicao'
import { useCanais } from '@/pagina/estado/canais'
import { daAbertura, fraseCanal, fraseLogo, fraseTeclado } from './frases-dos-ajustes'
import { ResumoDoPreset } from './ResumoAplicado'

/** The preset that the open project was last given; undefined until it is known. */
function usePreset() {
  const { slug, resumo } = useResumoEdicao()
  const { data, isError, refetch } = useQuery(consultaEdicaoProfissional(slug))
  return { slug, resumo, atual: data?.preset, falhou: isError && !data, reler: () => void refetch() }
}

/** For the closed row of the presets. */
export function NomeDoPreset() {
  const { atual, falhou } = usePreset()
  if (falhou) return <span className="text-aviso">⚠ Não foi possível ler o preset</span>
  return atual ? PRESET_LABELS[atual] : '…'
}

/** Above all settings: whether the film is edited by the program's own rules, and for which channel. */
export function SituacaoDoPreset() {
  const { atual, resumo } = usePreset()
  const canal = useCanais(() => resumo && fraseCanal(resumo))
  if (!resumo || !atual || atual === 'desligada') return null
  return (
    <div className="wrap-anywhere -mt-2 pb-3">
      <p className="text-ok">✓ SCRIPT EDIT 1 — ativo</p>
      <p className="text-suave">{canal}</p>
    </div>
  )
}

/** What the video takes from elsewhere, and no row of the settings tells. */
function Encontrados({ resumo }: { resumo: ResumoEdicao }) {
  const { caminho } = resumo.marcaDagua
  const { logo, sfxTeclado } = daAbertura(resumo)
  const { pastaConfigurada } = sfxTeclado
  return (
    <div className="wrap-anywhere grid grid-cols-1 gap-1 text-sm">
      <LinhaResumo label="Logo (introdução)" valor={fraseLogo(logo)} aviso={!!logo.aviso} />
      {logo.aviso && <p className="text-pretty text-aviso">⚠ {logo.aviso}</p>}
      <LinhaResumo label="SFX de teclado" valor={fraseTeclado(sfxTeclado)} aviso={!!sfxTeclado.aviso} />
      {(caminho || pastaConfigurada) && (
        <details className="secao">
          <summary>Detalhes técnicos</summary>
          <div className="grid grid-cols-1 gap-1 pb-2 font-mono text-suave text-xs">
            {caminho && <p>marca-d'água: {caminho}</p>}
            {pastaConfigurada && <p>SFX teclado: {pastaConfigurada}\teclado</p>}
          </div>
        </details>
      )}
    </div>
  )
}

function SalvarComoPadrao({ preset }: { preset: Preset | undefined }) {
  const { agir, ocupada, desfecho } = useAcao()
  const salvar = async (escolhido: Preset) => {
    await api('POST /api/edicao-profissional/padrao-global', { corpo: { preset: escolhido } })
    return '✓ Salvo como padrão para os próximos projetos.'
  }
  return (
    <div className="grid grid-cols-1 justify-items-start gap-2">
      <button
        type="button"
        className="botao botao-pequeno"
        disabled={ocupada || !preset}
        onClick={() => preset && agir({ fazer: () => salvar(preset), falha: 'Erro ao salvar o padrão.' })}
      >
        {ocupada ? 'Salvando...' : '💾 Salvar como padrão para os próximos projetos'}
      </button>
      <Desfecho de={desfecho} />
    </div>
  )
}

function rotuloDe(preset: Preset, atual: Preset | undefined): string {
  const nome = PRESET_LABELS[preset]
  if (preset === 'desligada') return nome
  return preset === atual ? `✓ ${nome} ativo` : `✨ Ativar ${nome}`
}

/** Many settings in one step, by rules that the program brings along. */
export function PresetEdicao() {
  const { slug, resumo, atual, falhou, reler } = usePreset()
  const aplicando = useAplicacao((aplicacao) => aplicacao.aplicando)
  if (falhou) {
    return (
      <NotaComBotao tom="erro" role="alert" rotulo="Tentar novamente" onClick={reler}>
        Não foi possível ler o preset deste projeto.
      </NotaComBotao>
    )
  }
  return (
    <>
      <Segmentos
        rotulo="Preset"
        opcoes={PRESETS_EDICAO.map((preset) => ({
          valor: preset,
          rotulo: aplicando?.preset === preset ? 'Aplicando...' : rotuloDe(preset, atual),
        }))}
        valor={aplicando?.preset ?? atual ?? null}
        disabled={aplicando !== null || !atual}
        aoEscolher={(preset) => aplicarPresetEdicao(slug, preset)}
      />
      {atual && <p className="text-pretty text-sm text-suave">{PRESET_DESCRICOES[atual]}</p>}
      <ResumoDoPreset />
      {atual !== 'desligada' && resumo && <Encontrados resumo={resumo} />}
      <div className="grid grid-cols-1 justify-items-start gap-2">
        {atual === 'script-edit-1' && (
          <button
            type="button"
            className="botao botao-pequeno"
            title="Reaplica os valores padrão do SCRIPT EDIT 1 em todas as categorias, descartando ajustes manuais feitos neste projeto."
            disabled={aplicando !== null}
            onClick={() => aplicarPresetEdicao(slug, 'script-edit-1')}
          >
            ↺ Restaurar padrão SCRIPT EDIT 1
          </button>
        )}
        <SalvarComoPadrao preset={atual} />
      </div>
    </>
  )
}
