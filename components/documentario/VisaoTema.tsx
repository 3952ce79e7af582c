import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { ErroAmigavel } from '@/components/ui/ErroAmigavel'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import type { AcaoErroAmigavel } from '@/comum/erro-amigavel'
import { formatarDuracao } from '@/comum/formatos'
import { configurarRoteiro, useErroRoteiro } from '@/pagina/acoes/erro-roteiro'
import { gerarRoteiroDocumentario } from '@/pagina/acoes/roteiro'
import { consultaTemChaveTexto } from '@/pagina/api/chaves'
import { useTamanhoDoVideo } from '@/pagina/estado/documentario'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { estaGerando, useTarefas } from '@/pagina/estado/tarefas'
import { AndamentoGeracao } from './AndamentoGeracao'
import { BarraDeAcao } from './BarraDeAcao'
import { EscolhaNarrador } from './EscolhaNarrador'
import { mostrarLugar } from './lugares'

const SUGESTOES = [
  ['🌊', 'Oceano', 'Fossa das Marianas'],
  ['🌌', 'Espaço', 'Buracos negros'],
  ['🌿', 'Natureza', 'Floresta Amazônica'],
  ['🦠', 'Ciência', 'Vírus e pandemias'],
  ['🧠', 'Humano', 'O cérebro humano'],
  ['🦕', 'História', 'Extinção dos dinossauros'],
] as const

function CampoTema() {
  const tema = useProjeto((projeto) => projeto.temaDocumentario)
  const gerando = useTarefas(estaGerando)
  return (
    <section className="grid grid-cols-1 gap-3">
      <div>
        <h3 className="font-semibold text-xl">Qual é o tema do vídeo?</h3>
        <p className="text-suave">
          Informe o assunto, ideia ou título que deseja transformar em um roteiro profissional.
        </p>
      </div>
      <input
        className="campo min-h-13 px-4 text-lg"
        aria-label="Tema do vídeo"
        placeholder="Ex: Fossa das Marianas, História de Roma, Como funciona a Bolsa de Valores..."
        value={tema}
        onChange={({ target }) => mudarProjeto({ temaDocumentario: target.value })}
        onKeyDown={({ key }) => key === 'Enter' && !gerando && gerarRoteiroDocumentario()}
      />
      <div className="grid grid-cols-2 gap-2 lg:grid-cols-3">
        {SUGESTOES.map(([icone, categoria, sugestao]) => (
          <button
            key={sugestao}
            type="button"
            className="opcao"
            onClick={() => mudarProjeto({ temaDocumentario: sugestao })}
          >
            {icone} <span className="text-fraco text-xs">{categoria}</span>{' '}
            <span className="inline-block text-sm">{sugestao}</span>
          </button>
        ))}
      </div>
    </section>
  )
}

/** The buttons that have the script written, and what keeps them from it. */
function CriarRoteiro() {
  const semTema = useProjeto((projeto) => !projeto.temaDocumentario.trim())
  const { segundos } = useTamanhoDoVideo()
  const { data: temChaveTexto } = useQuery(consultaTemChaveTexto)
  const erro = useErroRoteiro((estado) => estado.erro)
  const [avisoSemChave, setAvisoSemChave] = useState(false)

  const criar = () => (temChaveTexto === false ? setAvisoSemChave(true) : gerarRoteiroDocumentario())
  const configurar = () => {
    setAvisoSemChave(false)
    configurarRoteiro()
  }
  const agir = (acao: AcaoErroAmigavel) => {
    if (acao === 'abrir-configuracoes') return configurarRoteiro()
    useErroRoteiro.setState({ erro: null })
    if (acao === 'tentar-novamente') gerarRoteiroDocumentario()
    if (acao === 'escolher-outro-provedor') mostrarLugar('roteiro', 'center')
  }
  return (
    <BarraDeAcao>
      <div className="flex flex-wrap gap-3">
        <button type="button" className="botao botao-principal flex-1" disabled={semTema} onClick={criar}>
          🎥 Criar meu vídeo — {formatarDuracao(segundos)}
        </button>
        <button type="button" className="botao min-h-11" disabled={semTema} onClick={criar}>
          Gerar apenas o roteiro
        </button>
      </div>
      {semTema && <p className="text-fraco text-sm">Informe o tema do vídeo para continuar.</p>}
      {avisoSemChave && temChaveTexto === false && (
        <NotaComBotao tom="aviso" role="alert" rotulo="Abrir configurações" onClick={configurar}>
          Você ainda não configurou nenhuma chave de API — configure uma antes de gerar.
        </NotaComBotao>
      )}
      {erro && <ErroAmigavel erro={erro} onAcao={agir} />}
    </BarraDeAcao>
  )
}

/** Before there is a script: what the video is to be about, and who tells it. */
export function VisaoTema() {
  const gerando = useTarefas(estaGerando)
  return (
    <>
      <CampoTema />
      <EscolhaNarrador titulo="🎙️ Narrador" cor="var(--color-canal)" />
      {gerando ? <AndamentoGeracao /> : <CriarRoteiro />}
    </>
  )
}
