import { useRef, useState } from 'react'
import type { Episodio } from '@/comum/episodio'
import { formatarDuracao } from '@/comum/formatos'
import { useDecisaoDuracaoPendente } from '@/pagina/acoes/decisao-duracao'
import { salvarProjetoAtual } from '@/pagina/acoes/projeto'
import { conferirPalavras } from '@/pagina/estado/conferencia-palavras'
import { useCanalAtivo, useEstadoImagens, useFaseDocumentario, useNomeDaVozNarrada } from '@/pagina/estado/documentario'
import { estagioDoProjeto } from '@/pagina/estado/estagio'
import { usePassos } from '@/pagina/estado/passos'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { useProjetosDoCanal } from '@/pagina/estado/projetos-do-canal'

/** Channel, stage, length and voice, in one line. */
function Situacao() {
  const canal = useCanalAtivo()
  const fase = useFaseDocumentario()
  const segundos = useProjeto((projeto) => projeto.duracaoAudioSeg)
  const temEpisodio = useProjeto((projeto) => projeto.episodio !== null)
  const etapa = useProjeto((projeto) => projeto.etapaSolicitada)
  const provedor = useProjeto((projeto) => projeto.provedorNarracao)
  const decisaoPendente = useDecisaoDuracaoPendente()
  const { estadoImagens } = useEstadoImagens()
  const voz = useNomeDaVozNarrada()
  const { feitos } = usePassos()
  const editando = etapa === 4
  const ilustrado = feitos.imagens
  const estagio = estagioDoProjeto({ fase, decisaoPendente, temEpisodio, estadoImagens, ilustrado, editando })
  const resto = [
    segundos !== null && formatarDuracao(segundos),
    provedor === 'azureSpeech' ? 'Azure Speech' : 'DoreRavizov',
    voz,
  ].filter(Boolean)
  return (
    <p className="text-sm text-suave">
      {canal ? `${canal.icon} ${canal.name}` : 'Sem canal'} · <span className="text-texto">{estagio}</span> ·{' '}
      {resto.join(' · ')}
    </p>
  )
}

type Linha = [nome: string, valor: string | number, aviso?: boolean]

/** What was made, against what was asked for. */
function linhasDoEpisodio(episodio: Episodio, prontas: number, esperadas: number): Linha[] {
  const { cenas, duracaoSeg, duracaoSolicitadaSeg } = episodio
  const { palavras, meta } = conferirPalavras(episodio)
  const linhas: Linha[] = [
    ['Cenas geradas', meta ? `${cenas.length}/${meta.cenasAlvo}` : cenas.length],
    ['Imagens', `${prontas}/${esperadas} geradas`],
    ['Duração real', `${Math.round(duracaoSeg)}s`],
  ]
  if (!meta) return linhas
  const { percentual, palavrasAlvo } = meta
  return [
    ...linhas,
    ['Solicitada', `${duracaoSolicitadaSeg}s`],
    ['Meta palavras', `${palavras}/${palavrasAlvo} (${percentual}%)`, percentual > 0 && percentual < 97],
  ]
}

function Detalhes() {
  const episodio = useProjeto((projeto) => projeto.episodio)
  const segundos = useProjeto((projeto) => projeto.duracaoAudioSeg)
  const { totalImagensValidas, totalCenasEsperadas } = useEstadoImagens()
  const salvos = useProjetosDoCanal().length
  const linhas: Linha[] = [
    ...(episodio
      ? linhasDoEpisodio(episodio, totalImagensValidas, totalCenasEsperadas)
      : ([
          ['Cenas geradas', 'ainda não geradas'],
          ['Imagens', 'ainda não geradas'],
          ['Duração real', segundos === null ? '—' : formatarDuracao(segundos)],
        ] satisfies Linha[])),
    ['Projetos salvos', salvos],
  ]
  return (
    <dl className="grid grid-cols-[auto_1fr] gap-x-4 gap-y-1 pb-2 text-suave">
      {linhas.map(([nome, valor, aviso]) => (
        <div key={nome} className="contents">
          <dt>{nome}</dt>
          <dd className={`text-right ${aviso ? 'text-aviso' : 'text-texto'}`}>{valor}</dd>
        </div>
      ))}
    </dl>
  )
}

/** The project's name. One that is saved already gets it as soon as the field is left, and is never without. */
function Nome() {
  const nome = useProjeto((projeto) => projeto.nomeProjeto)
  const antes = useRef(nome)
  const guardar = () => {
    if (!useProjeto.getState().slugSalvo || nome === antes.current) return
    if (nome.trim()) salvarProjetoAtual()
    else mudarProjeto({ nomeProjeto: antes.current })
  }
  return (
    <input
      className="campo"
      aria-label="Nome do projeto"
      title={nome}
      placeholder="Nome do projeto..."
      value={nome}
      onFocus={() => {
        antes.current = nome
      }}
      onChange={({ target }) => mudarProjeto({ nomeProjeto: target.value })}
      onKeyDown={({ key, currentTarget }) => key === 'Enter' && currentTarget.blur()}
      onBlur={guardar}
    />
  )
}

export function ResumoProjeto() {
  const [aberto, setAberto] = useState(false)
  return (
    <section className="cartao grid grid-cols-1 gap-3">
      <h2 className="font-semibold text-lg">📋 Resumo do Projeto</h2>
      <Nome />
      <Situacao />
      <details
        className="secao -my-2 text-sm"
        open={aberto}
        onToggle={({ currentTarget }) => setAberto(currentTarget.open)}
      >
        <summary>Mostrar detalhes</summary>
        {aberto && <Detalhes />}
      </details>
    </section>
  )
}
