import { useQuery } from '@tanstack/react-query'
import { type ReactNode, useRef, useState } from 'react'
import { CampoDeArquivos } from '@/components/ui/CampoDeArquivos'
import { type Acao, Desfecho, useAcao } from '@/components/ui/Desfecho'
import { Segmentos } from '@/components/ui/Segmentos'
import type { CorpoDe, RespostaDe } from '@/comum/contratos/rotas'
import { reverNarrador } from '@/pagina/acoes/narrador'
import { adicionarMarcaDagua } from '@/pagina/api/bibliotecas'
import { consultas } from '@/pagina/api/consultas'
import { type CategoriaPadrao, consultaMeusPadroes, mudarMeusPadroes } from '@/pagina/api/meus-padroes'
import { consultaCatalogoDeVozes, tornarVozPadrao } from '@/pagina/api/voz-projeto'

type Padroes = RespostaDe<'GET /api/meus-padroes'>

interface PropsCartao {
  titulo: string
  situacao: string
  categoria: CategoriaPadrao
  definida: boolean
  acao: Acao
  children: ReactNode
}

/** One default: how it stands, what changes it, and the way back to the program's own. */
function Cartao({ titulo, situacao, categoria, definida, acao, children }: PropsCartao) {
  const { agir, ocupada, desfecho } = acao
  const remover = async () => {
    await mudarMeusPadroes({ categoria, action: 'remover' })
    if (categoria === 'voz') reverNarrador()
    return 'Padrão removido.'
  }
  const falha = 'Falha ao remover o padrão.'
  const semConexao = 'Sem conexão — não foi possível remover o padrão.'
  return (
    <section className="grid grid-cols-1 gap-3">
      <div className="flex items-start gap-3">
        <div className="mr-auto min-w-0">
          <h3 className="font-semibold">{titulo}</h3>
          <p className={`wrap-anywhere text-sm ${definida ? 'text-ok' : 'text-fraco'}`}>{situacao}</p>
        </div>
        {definida && (
          <button
            type="button"
            className="botao botao-quieto botao-pequeno"
            aria-label={`Remover ${titulo}`}
            disabled={ocupada}
            onClick={() => agir({ fazer: remover, falha, semConexao })}
          >
            Remover
          </button>
        )}
      </div>
      <div className="flex flex-wrap items-center gap-2">{children}</div>
      <Desfecho de={desfecho} />
    </section>
  )
}

async function definir(corpo: CorpoDe<'POST /api/meus-padroes'>): Promise<string> {
  await mudarMeusPadroes(corpo)
  return 'Padrão atualizado.'
}

const AO_DEFINIR = {
  falha: 'Falha ao salvar o padrão.',
  semConexao: 'Sem conexão — não foi possível salvar o padrão.',
}

export function MarcaDaguaPadrao({ padrao }: { padrao: Padroes['marcaDagua'] }) {
  const campo = useRef<HTMLInputElement>(null)
  const acao = useAcao()
  const { definida, ativado } = padrao
  const enviar = (arquivo: File) =>
    acao.agir({
      fazer: async () =>
        definir({ categoria: 'marcaDagua', action: 'definir', arquivo: await adicionarMarcaDagua(arquivo) }),
      falha: 'Falha ao enviar a imagem.',
      semConexao: 'Sem conexão — não foi possível enviar a imagem.',
    })
  const situacao = definida
    ? `Configurada${ativado ? '' : ' (desativada)'}`
    : "Nenhuma marca-d'água configurada como padrão"
  return (
    <Cartao titulo="🏷️ Marca-d'água padrão" situacao={situacao} categoria="marcaDagua" definida={definida} acao={acao}>
      <CampoDeArquivos
        campo={campo}
        rotulo="Marca-d'água padrão"
        aceita=".png,.webp,image/png,image/webp"
        aoEscolher={([arquivo]) => enviar(arquivo)}
      />
      <button
        type="button"
        className="botao botao-pequeno"
        disabled={acao.ocupada}
        onClick={() => campo.current?.click()}
      >
        {acao.ocupada ? 'Enviando...' : definida ? 'Substituir arquivo' : 'Enviar PNG/WEBP'}
      </button>
    </Cartao>
  )
}

export function VozPadrao({ padrao: { definida, voiceId } }: { padrao: Padroes['voz'] }) {
  const { data = [] } = useQuery(consultaCatalogoDeVozes)
  const vozes = data.filter(({ locale }) => locale === 'pt-BR')
  const [escolhida, setEscolhida] = useState('')
  const acao = useAcao()
  const voz = vozes.find((outra) => outra.voiceId === escolhida)
  const nome = vozes.find((outra) => outra.voiceId === voiceId)?.nomeAmigavel ?? (voiceId || '—')
  const fazer = async () => {
    if (!voz) return undefined
    await tornarVozPadrao({ voiceId: voz.voiceId, provider: voz.provider })
    reverNarrador()
    await consultas.invalidateQueries(consultaMeusPadroes)
    return 'Voz padrão atualizada.'
  }
  const falha = 'Falha ao salvar a voz padrão.'
  const semConexao = 'Sem conexão — não foi possível salvar a voz padrão.'
  return (
    <Cartao
      titulo="🎤 Voz padrão"
      situacao={
        definida ? `Voz: ${nome}` : 'Voz padrão ainda não definida — cada projeto usa o fallback seguro do provedor'
      }
      categoria="voz"
      definida={definida}
      acao={acao}
    >
      <select
        className="campo w-72"
        aria-label="Voz padrão"
        value={escolhida}
        onChange={({ target }) => setEscolhida(target.value)}
      >
        <option value="">Escolher voz...</option>
        {vozes.map(({ voiceId: id, provider, nomeAmigavel }) => (
          <option key={`${provider} ${id}`} value={id}>
            {nomeAmigavel}
          </option>
        ))}
      </select>
      <button
        type="button"
        className="botao"
        disabled={!voz || acao.ocupada}
        onClick={() => acao.agir({ fazer, falha, semConexao })}
      >
        {acao.ocupada ? '...' : 'Definir'}
      </button>
    </Cartao>
  )
}

interface PropsEscolha {
  titulo: string
  /** What is chosen, as the line below the title names it. */
  nome: string
  categoria: 'legenda' | 'musica' | 'sfx'
  campo: string
  opcoes: readonly string[]
  padrao: { definida: boolean }
}

/** A default that is one of a few words. */
export function PadraoDeEscolha({ titulo, nome, categoria, campo, opcoes, padrao }: PropsEscolha) {
  const acao = useAcao()
  const atual = String(padrao[campo as keyof typeof padrao])
  const escolher = (valor: string) => {
    const corpo = { categoria, action: 'definir', [campo]: valor } as CorpoDe<'POST /api/meus-padroes'>
    acao.agir({ fazer: () => definir(corpo), ...AO_DEFINIR })
  }
  return (
    <Cartao titulo={titulo} situacao={`${nome}: ${atual}`} categoria={categoria} definida={padrao.definida} acao={acao}>
      <Segmentos
        rotulo={titulo}
        opcoes={opcoes.map((valor) => ({ valor, rotulo: valor }))}
        valor={atual}
        aoEscolher={escolher}
        disabled={acao.ocupada}
      />
    </Cartao>
  )
}
