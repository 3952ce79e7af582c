import { Campo } from '@/components/ui/Campo'
import { Desfecho, useAcao } from '@/components/ui/Desfecho'
import { Marcador } from '@/components/ui/Marcador'
import { opcoesDe, Segmentos } from '@/components/ui/Segmentos'
import { FAIXAS_ABERTURA } from '@/comum/edicao'
import { naFaixa } from '@/comum/numeros'
import type { PerfilEdicao } from '@/comum/perfis-edicao'
import { ROTULOS_TRANSICOES } from '@/comum/transicoes'
import { mudarPerfilInferido, useInferencia } from '@/pagina/acoes/inferir-perfil'
import { salvarPerfil } from '@/pagina/api/perfis-edicao'
import { ROTULOS_POSICOES } from './frases-dos-ajustes'
import { INTENSIDADES, MIXAGENS, NIVEIS, RITMOS } from './rotulos-dos-perfis'

/** What is one of a few, with how each value reads. */
const ESCOLHAS = [
  { campo: 'ritmoInicial', rotulo: 'Ritmo inicial', valores: RITMOS },
  { campo: 'sfxPrimeiros30s', rotulo: 'SFX primeiros 30s', valores: NIVEIS },
  { campo: 'sfxApos30s', rotulo: 'SFX após 30s', valores: NIVEIS },
  { campo: 'transicoesModo', rotulo: 'Transições', valores: ROTULOS_TRANSICOES },
  { campo: 'musicaModoMixagem', rotulo: 'Música', valores: MIXAGENS },
  { campo: 'musicaIntensidade', rotulo: 'Intensidade música', valores: INTENSIDADES },
] as const

const NENHUMA = 'nenhuma'
const CANTOS = [{ valor: NENHUMA, rotulo: 'Nenhuma' }, ...opcoesDe(ROTULOS_POSICOES)]
const MARCA_PADRAO = { tamanho: 12, opacidade: 30 }

/** Without a corner, size and opacity wait for the next one. */
const comCanto = ({ marcaDaguaTamanho, marcaDaguaOpacidade }: PerfilEdicao, canto: string): Partial<PerfilEdicao> =>
  canto === NENHUMA
    ? { marcaDaguaPosicao: null }
    : {
        marcaDaguaPosicao: canto as PerfilEdicao['marcaDaguaPosicao'],
        marcaDaguaTamanho: marcaDaguaTamanho ?? MARCA_PADRAO.tamanho,
        marcaDaguaOpacidade: marcaDaguaOpacidade ?? MARCA_PADRAO.opacidade,
      }

function Abertura({ perfil: { aberturaAtiva, aberturaDuracaoSeg } }: { perfil: PerfilEdicao }) {
  const { min, max } = FAIXAS_ABERTURA.duracaoSeg
  return (
    <div className="flex flex-wrap items-center gap-x-6 gap-y-2">
      <Marcador marcado={aberturaAtiva} aoMudar={(ativa) => mudarPerfilInferido({ aberturaAtiva: ativa })}>
        Abertura ativa
      </Marcador>
      <label className="flex items-center gap-2 text-sm text-suave">
        Duração:
        <input
          key={aberturaDuracaoSeg}
          type="number"
          className="campo w-18 text-base text-texto"
          min={min}
          max={max}
          step="any"
          defaultValue={aberturaDuracaoSeg}
          onBlur={({ target }) => {
            const duracao = naFaixa(Number(target.value) || null, FAIXAS_ABERTURA.duracaoSeg)
            target.value = String(duracao)
            mudarPerfilInferido({ aberturaDuracaoSeg: duracao })
          }}
        />
        s
      </label>
    </div>
  )
}

/** What the analysis has found, to be put right before it is kept. */
export function PerfilInferido() {
  const { perfil, nome } = useInferencia()
  const { agir, ocupada, desfecho } = useAcao()
  if (!perfil) return null
  const salvar = async () => {
    await salvarPerfil({ ...perfil, nome: nome.trim() || perfil.nome })
    useInferencia.setState({ perfil: null })
  }
  const varios = perfil.baseadoEmVideos.length > 1
  return (
    <section className="grid grid-cols-1 gap-3 border-linha border-t pt-4" aria-label="Perfil inferido">
      <p className="text-pretty text-aviso text-sm">
        {varios
          ? '⚠ Análise aproximada de vídeos já finalizados — revise e ajuste antes de salvar. Valores agregados (perfil médio).'
          : '⚠ Análise aproximada de um vídeo já finalizado — revise e ajuste antes de salvar.'}
      </p>
      <Campo
        rotulo="Nome"
        placeholder="Nome do preset"
        value={nome}
        onChange={({ target }) => useInferencia.setState({ nome: target.value })}
      />
      <Abertura perfil={perfil} />
      {ESCOLHAS.map(({ campo, rotulo, valores }) => (
        <div key={campo} className="grid grid-cols-1 gap-1">
          <span className="text-sm text-suave">{rotulo}</span>
          <Segmentos
            rotulo={rotulo}
            opcoes={opcoesDe<string>(valores)}
            valor={perfil[campo]}
            aoEscolher={(valor) => mudarPerfilInferido({ [campo]: valor })}
          />
        </div>
      ))}
      <div className="grid grid-cols-1 gap-1">
        <span className="text-sm text-suave">
          Marca-d'água{' '}
          {perfil.marcaDaguaConfianca === null
            ? '(não detectada — opcional)'
            : `(confiança ~${perfil.marcaDaguaConfianca}%)`}
        </span>
        <Segmentos
          rotulo="Marca-d'água"
          opcoes={CANTOS}
          valor={perfil.marcaDaguaPosicao ?? NENHUMA}
          aoEscolher={(canto) => mudarPerfilInferido(comCanto(perfil, canto))}
        />
      </div>
      <div className="flex flex-wrap gap-2">
        <button
          type="button"
          className="botao"
          disabled={ocupada || !nome.trim()}
          onClick={() => agir({ fazer: salvar, falha: 'Erro ao salvar o preset.' })}
        >
          {ocupada ? 'Salvando...' : '💾 Salvar como preset'}
        </button>
        <button
          type="button"
          className="botao botao-quieto"
          disabled={ocupada}
          onClick={() => useInferencia.setState({ perfil: null })}
        >
          Descartar
        </button>
      </div>
      <Desfecho de={desfecho} />
    </section>
  )
}
