import { LinhaResumo } from '@/components/ui/LinhaResumo'
import type { SecoesEdicao } from '@/comum/edicao'
import { type PerfilEdicao, PRESET_LABELS } from '@/comum/perfis-edicao'
import { ROTULOS_TRANSICOES } from '@/comum/transicoes'
import { useAplicacao } from '@/pagina/acoes/aplicar-edicao'
import { fraseMarcaDoPerfil } from './frases-dos-ajustes'
import { MIXAGENS, NIVEIS } from './rotulos-dos-perfis'

type Linhas = [label: string, valor: string][]

const semMusica = ({ modo }: SecoesEdicao['musica']) => modo === 'desligada' && 'Desativada'

function linhasDoPreset({ abertura, sfx, transicoes, musica, legenda }: SecoesEdicao): Linhas {
  const aberta = `Ativa, ${abertura.duracaoSeg}s, tela escura, só título+ano (subtítulo desligado)`
  const efeitos = `Intensidade ${sfx.intensidade}, volume ${sfx.volume}% (100% = original)`
  return [
    ['Abertura', abertura.ativada ? aberta : 'Desativada'],
    ['SFX', sfx.ativado ? efeitos : 'Desativado'],
    ['Transições', ROTULOS_TRANSICOES[transicoes.modo]],
    ['Música', semMusica(musica) || `${MIXAGENS[musica.modoMixagem]}, volume ${musica.volume}% (baixa)`],
    ['Legenda', legenda.ativado ? `Ativa, estilo ${legenda.estilo}` : 'Desativada'],
  ]
}

function linhasDoPerfil(perfil: PerfilEdicao, { abertura, transicoes, musica, marcaDagua }: SecoesEdicao): Linhas {
  const [antes, depois] = [NIVEIS[perfil.sfxPrimeiros30s], NIVEIS[perfil.sfxApos30s]]
  return [
    ['Abertura', abertura.ativada ? `Ativa, ~${abertura.duracaoSeg}s, título digitado` : 'Desativada'],
    ['SFX', `Primeiros 30s: ${antes} · Depois: ${depois}`],
    ['Transições', ROTULOS_TRANSICOES[transicoes.modo]],
    ['Música', semMusica(musica) || `${MIXAGENS[musica.modoMixagem]} · intensidade ${perfil.musicaIntensidade}`],
    ["Marca-d'água", fraseMarcaDoPerfil(perfil.marcaDaguaPosicao, marcaDagua)],
  ]
}

const NOTA = 'Qualquer configuração acima pode ser ajustada manualmente antes de compilar.'
const NOTA_DO_PRESET =
  "Narração sempre em primeiro plano (nunca atenuada pela mixagem). Marca-d'água continua configurável abaixo."

function Resumo({ de, linhas, nota }: { de: string; linhas: Linhas; nota: string }) {
  return (
    <div className="nota wrap-anywhere grid grid-cols-1 gap-1 text-sm" data-tom="ok" role="status">
      <p className="font-semibold">✓ Resumo — {de} aplicado (revise antes de compilar):</p>
      {linhas.map(([label, valor]) => (
        <LinhaResumo key={label} label={label} valor={valor} />
      ))}
      <p className="text-pretty text-fraco text-xs">{nota}</p>
    </div>
  )
}

/** What the preset that was just applied has made of the settings. */
export function ResumoDoPreset() {
  const { preset, secoes } = useAplicacao(({ aplicado }) => aplicado) ?? {}
  if (!preset || !secoes || preset === 'desligada') return null
  return <Resumo de={`"${PRESET_LABELS[preset]}"`} linhas={linhasDoPreset(secoes)} nota={`${NOTA_DO_PRESET} ${NOTA}`} />
}

/** The same for a profile. */
export function ResumoDoPerfil() {
  const { perfil, secoes } = useAplicacao(({ aplicado }) => aplicado) ?? {}
  if (!perfil || !secoes) return null
  return <Resumo de={`perfil "${perfil.nome}"`} linhas={linhasDoPerfil(perfil, secoes)} nota={NOTA} />
}
