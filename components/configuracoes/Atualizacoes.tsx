import { useQuery } from '@tanstack/react-query'
import { useEffect, useState } from 'react'
import { Dialogo } from '@/components/ui/Dialogo'
import type { ObjetoLumora, StatusAtualizacao } from '@/comum/objeto-lumora'
import { podeReiniciar } from '@/pagina/acoes/reiniciar'
import { estaGerando, useTodasAsTarefas } from '@/pagina/estado/tarefas'

/** The question shows its other face before the window closes. */
const ESPERA_MS = 400

const PONTOS = [
  'A LUMORA será fechada para instalar esta atualização.',
  'A instalação pode levar alguns minutos.',
  'Não desligue nem force o encerramento do computador durante esse tempo.',
  'O aplicativo deve reabrir sozinho ao terminar.',
]

const RECUSAS = {
  'geracao-ativa':
    'Há uma geração em andamento — a atualização será aplicada quando você reiniciar o app manualmente mais tarde.',
  'nao-pronta': 'A atualização ainda não terminou de baixar.',
}

interface Instalacao {
  desktop: ObjetoLumora
  versao: string
  /** With a reason when the installation did not begin. */
  aoFechar: (recusa?: string) => void
}

function InstalarAtualizacao({ desktop, versao, aoFechar }: Instalacao) {
  const [instalando, setInstalando] = useState(false)
  const instalar = async () => {
    const gerando = Object.values(useTodasAsTarefas.getState()).some(estaGerando)
    if (gerando) return aoFechar(RECUSAS['geracao-ativa'])
    if (!(await podeReiniciar())) return aoFechar()
    setInstalando(true)
    await new Promise((passar) => setTimeout(passar, ESPERA_MS))
    const resposta = await desktop.atualizacoes.reiniciarEAtualizar().catch(() => null)
    if (!resposta) aoFechar('Não foi possível iniciar a instalação — tente novamente.')
    else if (!resposta.ok) aoFechar(RECUSAS[resposta.motivo])
  }
  return (
    <Dialogo
      titulo={instalando ? `Versão ${versao}` : `Instalar versão ${versao}?`}
      aoFechar={instalando ? undefined : () => aoFechar()}
    >
      {instalando ? (
        <div className="grid gap-2 text-suave" role="status">
          <p>Instalando atualização. A LUMORA será fechada e poderá levar alguns minutos para abrir novamente.</p>
          <p>Se ela não reabrir sozinha em alguns minutos, abra pelo atalho “LUMORA” no Menu Iniciar.</p>
        </div>
      ) : (
        <>
          <ul className="grid gap-1 text-suave">
            {PONTOS.map((ponto) => (
              <li key={ponto}>• {ponto}</li>
            ))}
          </ul>
          <div className="flex flex-wrap justify-end gap-2">
            <button type="button" className="botao min-h-11" onClick={() => aoFechar()}>
              Agora não
            </button>
            <button type="button" className="botao botao-principal" onClick={instalar}>
              Instalar e reiniciar
            </button>
          </div>
        </>
      )}
    </Dialogo>
  )
}

function Situacao({ status }: { status: StatusAtualizacao | null }) {
  switch (status?.fase) {
    case undefined:
      return <p className="text-fraco">Nenhuma verificação feita ainda.</p>
    case 'verificando':
      return <p className="text-suave">Verificando atualizações...</p>
    case 'indisponivel':
      return <p className="text-ok">Você está usando a versão mais recente.</p>
    case 'disponivel':
      return <p className="text-suave">Nova versão {status.versao} encontrada — baixando...</p>
    case 'baixando':
      return (
        <>
          <p className="text-suave">Baixando atualização... {status.percentual}%</p>
          <progress className="barra" max={100} value={status.percentual} />
        </>
      )
    case 'pronta':
      return <p className="text-ok">✅ Nova versão pronta ({status.versao})</p>
    case 'erro':
      return <p className="text-erro">{status.mensagem}</p>
  }
}

/** New versions of the desktop application. */
export function Atualizacoes({ desktop }: { desktop: ObjetoLumora }) {
  const { data: instalada } = useQuery({
    queryKey: ['versao-instalada'],
    queryFn: () => desktop.atualizacoes.versaoAtual(),
  })
  const [status, setStatus] = useState<StatusAtualizacao | null>(null)
  const [oferecida, setOferecida] = useState('')
  const [recusa, setRecusa] = useState('')
  const [verificando, setVerificando] = useState(false)

  useEffect(
    () =>
      desktop.atualizacoes.aoMudarStatus((novo) => {
        setStatus(novo)
        setRecusa('')
      }),
    [desktop],
  )
  const verificar = async () => {
    setVerificando(true)
    const resposta = await desktop.atualizacoes.verificar().catch(() => null)
    if (!resposta?.ok) setStatus({ fase: 'erro', mensagem: resposta?.erro || 'Não foi possível verificar agora.' })
    setVerificando(false)
  }
  return (
    <section className="grid grid-cols-1 gap-3 border-linha border-t py-5">
      <h3 className="font-semibold text-lg">⬆️ Atualizações</h3>
      <div>
        <p className="text-suave">Versão instalada: {instalada ?? '…'}</p>
        <p className="text-fraco text-sm">Versão 0.2.0-beta.2 — teste de atualização automática</p>
      </div>
      <div className="grid gap-2 rounded-md bg-fundo px-3 py-2" role="status">
        <Situacao status={status} />
        {status?.fase === 'pronta' && (
          <button type="button" className="botao justify-self-start" onClick={() => setOferecida(status.versao)}>
            Reiniciar e atualizar
          </button>
        )}
        {recusa && <p className="text-aviso text-sm">{recusa}</p>}
      </div>
      <button type="button" className="botao justify-self-start" disabled={verificando} onClick={verificar}>
        {verificando ? 'Verificando...' : 'Verificar atualizações'}
      </button>
      {oferecida && (
        <InstalarAtualizacao
          desktop={desktop}
          versao={oferecida}
          aoFechar={(motivo = '') => {
            setOferecida('')
            setRecusa(motivo)
          }}
        />
      )}
    </section>
  )
}
