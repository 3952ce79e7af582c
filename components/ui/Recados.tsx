import { useEffect } from 'react'
import { destravarGeracao } from '@/pagina/acoes/cenas'
import { estaGerando, useTarefas } from '@/pagina/estado/tarefas'
import { type AcaoDeMensagem, abrirSobreposicao, limparMensagens, useTela } from '@/pagina/estado/tela'

const SUCESSO_MS = 6000

const DESTRAVAR: AcaoDeMensagem = { rotulo: '🔓 Destravar geração', fazer: destravarGeracao }

/** Many refusals send the user there; this is the door. */
const CENTRAL: AcaoDeMensagem = { rotulo: 'Abrir Central de Serviços', fazer: () => abrirSobreposicao('servicos') }

/** What went wrong or well, over every screen. An error waits for the user, a success leaves by itself. */
export function Recados() {
  const { mensagemErro, mensagemSucesso, acoes } = useTela()
  const gerando = useTarefas(estaGerando)
  const passageira = acoes.length ? null : mensagemSucesso
  useEffect(() => {
    if (!passageira) return
    const relogio = setTimeout(limparMensagens, SUCESSO_MS)
    return () => clearTimeout(relogio)
  }, [passageira])

  const texto = mensagemErro ?? mensagemSucesso
  if (!texto) return null
  return (
    <div
      role={mensagemErro ? 'alert' : 'status'}
      className="recado max-w-lg flex-wrap justify-end"
      data-tom={mensagemErro ? 'erro' : undefined}
    >
      <span className={`flex-1 whitespace-pre-line ${acoes.length ? 'min-w-60' : 'min-w-0'}`}>{texto}</span>
      <span className="flex gap-3">
        {[
          ...acoes,
          ...(texto.includes('Central de Serviços') ? [CENTRAL] : []),
          ...(mensagemErro && gerando ? [DESTRAVAR] : []),
        ].map(({ rotulo, fazer }) => (
          <button
            key={rotulo}
            type="button"
            className="botao botao-pequeno"
            onClick={() => {
              limparMensagens()
              fazer()
            }}
          >
            {rotulo}
          </button>
        ))}
        <button type="button" className="botao botao-pequeno" onClick={limparMensagens}>
          Fechar
        </button>
      </span>
    </div>
  )
}
