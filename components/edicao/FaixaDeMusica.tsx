import { useMutation, useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { ESCOLHA_APROXIMADA } from '@/comum/bibliotecas'
import type { MusicaConfig } from '@/comum/edicao'
import { contar, formatarRelogio } from '@/comum/formatos'
import { ultimoComponente } from '@/comum/texto'
import { consultaBibliotecaMusica } from '@/pagina/api/bibliotecas'
import { consultaDaSecao, relerEdicao, type useConfigEdicao } from '@/pagina/api/edicao'
import { salvarConfigSerializada } from '@/pagina/api/salvar-config'
import { avisoSemMusicas } from './frases-dos-ajustes'
import { PastaDeSons } from './PastaDeSons'

export type Ajuste = ReturnType<typeof useConfigEdicao<'musica'>>

interface Ouvinte {
  ouvir: (som: { nome: string; caminho: string }) => void
}

/**
 * Lets the server choose a track that fits the film; the project remembers it. It is a change like any other: no film
 * begins before it is made.
 */
export function useEscolhaAutomatica(slug: string) {
  const [aviso, setAviso] = useState<string | null>(null)
  const { mutate: escolher, isPending: escolhendo } = useMutation({
    mutationFn: () =>
      salvarConfigSerializada('POST /api/musica/escolher-automatica', { slug }, (escolha) => {
        setAviso(escolha.aviso)
        return relerEdicao(slug)
      }),
  })
  return { escolher, escolhendo, aviso }
}

interface Automatica extends Ouvinte {
  config: MusicaConfig
  escolha: ReturnType<typeof useEscolhaAutomatica>
}

export function MusicaAutomatica({ config, escolha: { escolher, escolhendo, aviso }, ouvir }: Automatica) {
  const { ultimaFaixaAutomatica: caminho, ultimaFaixaAutomaticaMotivo: motivo } = config
  const aproximada = motivo === ESCOLHA_APROXIMADA
  return (
    <div className="grid grid-cols-1 gap-3">
      {caminho && (
        <div className="grid grid-cols-1 gap-1 rounded-md bg-fundo p-3">
          <div className="flex items-center gap-3">
            <b className="min-w-0 flex-1 truncate font-semibold" title={caminho}>
              🎵 {ultimoComponente(caminho)}
            </b>
            <button
              type="button"
              className="botao botao-pequeno"
              onClick={() => ouvir({ nome: ultimoComponente(caminho), caminho })}
            >
              ▶ Ouvir
            </button>
          </div>
          {motivo && (
            <p className={`text-sm ${aproximada ? 'text-aviso' : 'text-suave'}`}>
              {aproximada ? '⚠' : '✓'} {motivo}
            </p>
          )}
        </div>
      )}
      {aviso && <p className="text-aviso text-sm">⚠ {aviso}</p>}
      <button type="button" className="botao justify-self-start" disabled={escolhendo} onClick={() => escolher()}>
        {escolhendo ? 'Escolhendo...' : '🔀 Trocar música automaticamente'}
      </button>
      <p className="text-pretty text-fraco text-sm">
        Analisa título + roteiro do vídeo e prioriza arquivos cujo nome combine com o tema — evita repetir a última
        faixa usada.
      </p>
    </div>
  )
}

const MAXIMO_NA_LISTA = 40

export function MusicaManual({ slug, config: { arquivoManual }, mudar, ouvir }: Ajuste & Ouvinte) {
  const [busca, setBusca] = useState('')
  const { data: biblioteca, isFetching, isError } = useQuery(consultaBibliotecaMusica)
  const { data: guardada } = useQuery(consultaDaSecao('musica', slug))
  const procurado = busca.toLowerCase()
  const achadas = biblioteca?.faixas.filter(({ nome }) => nome.toLowerCase().includes(procurado)) ?? []
  const sumiu = guardada?.config.arquivoManual === arquivoManual && guardada.arquivoManualDisponivel === false
  return (
    <div className="grid grid-cols-1 gap-3">
      {arquivoManual ? (
        <p className={`wrap-anywhere text-sm ${sumiu ? 'text-aviso' : 'text-ok'}`} title={arquivoManual}>
          {sumiu
            ? '⚠ Arquivo não encontrado ou inválido — compilando só com a narração.'
            : `✓ Selecionada: ${ultimoComponente(arquivoManual)}`}
        </p>
      ) : (
        !!biblioteca?.total && <p className="text-aviso text-sm">⚠ Nenhuma música selecionada ainda.</p>
      )}
      <input
        type="search"
        className="campo"
        placeholder="Pesquisar por nome..."
        aria-label="Pesquisar músicas por nome"
        value={busca}
        onChange={({ target }) => setBusca(target.value)}
      />
      {biblioteca?.total ? (
        <ul className="max-h-60 overflow-y-auto rounded-md bg-fundo p-1" aria-label="Músicas">
          {achadas.slice(0, MAXIMO_NA_LISTA).map(({ nome, caminho, duracaoSeg }) => (
            <li key={caminho} className="flex items-center gap-2">
              <button
                type="button"
                className="botao botao-quieto botao-pequeno min-w-0 flex-1 justify-start aria-pressed:text-texto"
                title={caminho}
                aria-pressed={caminho === arquivoManual}
                onClick={() => mudar({ arquivoManual: caminho })}
              >
                <span className="truncate">
                  {caminho === arquivoManual && '✓ '}
                  {nome}
                </span>
              </button>
              <span className="text-fraco text-xs">{duracaoSeg === null ? '—' : formatarRelogio(duracaoSeg)}</span>
              <button
                type="button"
                className="botao botao-quieto botao-pequeno"
                aria-label={`Ouvir ${nome}`}
                onClick={() => ouvir({ nome, caminho })}
              >
                ▶
              </button>
            </li>
          ))}
        </ul>
      ) : (
        (isFetching || !isError) && (
          <p className="text-sm text-suave" role="status">
            {isFetching ? 'Lendo a biblioteca de músicas…' : '⚠ Configure a pasta de músicas acima pra ver a lista.'}
          </p>
        )
      )}
    </div>
  )
}

export function BibliotecaDeMusicas() {
  const lida = useQuery(consultaBibliotecaMusica)
  const { total, pasta } = lida.data ?? {}
  const aviso = lida.data && avisoSemMusicas(lida.data)
  return (
    <>
      {aviso && <p className="wrap-anywhere text-aviso text-sm">⚠ {aviso}</p>}
      <details className="secao -my-2 text-sm" open={lida.isError || undefined}>
        <summary>Biblioteca de músicas</summary>
        <div className="grid grid-cols-1 gap-3 pb-3">
          <PastaDeSons biblioteca="musica" lida={lida} />
          {!!total && (
            <p className="wrap-anywhere text-ok">
              ✓ {contar(total, 'música encontrada', 'músicas encontradas')} em {pasta} (e subpastas).
            </p>
          )}
        </div>
      </details>
    </>
  )
}
