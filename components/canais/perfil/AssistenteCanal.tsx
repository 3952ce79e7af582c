import { useMutation, useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Carregando } from '@/components/ui/Carregando'
import { Dialogo } from '@/components/ui/Dialogo'
import { Falha } from '@/components/ui/Falha'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import type { CanalEditorial } from '@/comum/canais/tipos'
import { carregarFormularioCanal, salvarCanalAssistente } from '@/pagina/acoes/perfil-canal'
import {
  type FormularioPerfilCanal,
  faltaArquivo,
  novoFormularioPerfilCanal,
} from '@/pagina/acoes/perfil-canal-formulario'
import { textoDoErro } from '@/pagina/api/cliente'
import { Edicao } from './Edicao'
import { Identidade } from './Identidade'
import { Musica } from './Musica'
import { Nome } from './Nome'
import { Revisao } from './Revisao'
import { Voz } from './Voz'

const PASSOS = [
  { titulo: 'Nome do canal', Conteudo: Nome, incompleto: ({ nome }: FormularioPerfilCanal) => !nome.trim() },
  { titulo: 'Identidade visual', Conteudo: Identidade, incompleto: faltaArquivo },
  { titulo: 'Voz', Conteudo: Voz },
  { titulo: 'Edição', Conteudo: Edicao },
  { titulo: 'Música', Conteudo: Musica },
  { titulo: 'Revisar e salvar', Conteudo: Revisao, incompleto: faltaArquivo },
] as const

const TITULO = 'Meus canais'
const LARGURA = '44rem'

interface Props {
  aoSalvar: () => void
  aoCancelar: () => void
}

function Formulario({ inicial, aoSalvar, aoCancelar }: Props & { inicial: FormularioPerfilCanal }) {
  const [form, setForm] = useState(inicial)
  const [numero, setNumero] = useState(0)
  const mudar = (campos: Partial<FormularioPerfilCanal>) => setForm((antes) => ({ ...antes, ...campos }))
  const salvar = useMutation({
    mutationFn: () => salvarCanalAssistente(form, (channelId) => mudar({ channelId })),
    onSuccess: aoSalvar,
  })
  const passo = PASSOS[numero] ?? PASSOS[0]
  const ultimo = numero === PASSOS.length - 1
  const incompleto = 'incompleto' in passo && passo.incompleto(form)
  return (
    <Dialogo
      titulo={TITULO}
      largura={LARGURA}
      alto
      acoes={
        <>
          <button
            type="button"
            className="botao botao-quieto mr-auto min-h-11"
            disabled={salvar.isPending}
            onClick={aoCancelar}
          >
            Cancelar
          </button>
          {numero > 0 && (
            <button
              type="button"
              className="botao min-h-11"
              disabled={salvar.isPending}
              onClick={() => setNumero(numero - 1)}
            >
              ← Voltar
            </button>
          )}
          <button
            type="button"
            className="botao botao-principal"
            disabled={incompleto || salvar.isPending}
            onClick={() => (ultimo ? salvar.mutate() : setNumero(numero + 1))}
          >
            {!ultimo ? 'Avançar →' : salvar.isPending ? 'Salvando…' : '✅ Salvar canal'}
          </button>
        </>
      }
    >
      <div className="grid grid-cols-1 gap-2">
        <div className="grid grid-cols-6 gap-1" aria-hidden="true">
          {PASSOS.map(({ titulo }, n) => (
            <span key={titulo} className={`h-1.5 rounded-sm ${n <= numero ? 'bg-acento' : 'bg-realce'}`} />
          ))}
        </div>
        <p className="text-sm text-suave" role="status">
          Passo {numero + 1} de {PASSOS.length} — {passo.titulo}
        </p>
      </div>
      <passo.Conteudo form={form} mudar={mudar} />
      {ultimo && (
        <Falha>{!salvar.isPending && salvar.error && textoDoErro(salvar.error, 'Falha ao salvar o canal.')}</Falha>
      )}
    </Dialogo>
  )
}

/** The form opens only with what is stored: defaults in its place would be saved over it. */
function CanalGuardado({ canal, ...props }: Props & { canal: CanalEditorial }) {
  const { data, isFetching, error, refetch } = useQuery({
    queryKey: ['formulario-canal', canal.id],
    queryFn: () => carregarFormularioCanal(canal),
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  })
  if (data) return <Formulario inicial={data} {...props} />
  return (
    <Dialogo titulo={TITULO} largura={LARGURA} aoFechar={props.aoCancelar}>
      {isFetching ? (
        <Carregando>{`Lendo o canal "${canal.name}"…`}</Carregando>
      ) : (
        <NotaComBotao tom="erro" role="alert" rotulo="Tentar novamente" onClick={refetch}>
          Não foi possível ler o canal "{canal.name}"{error && `: ${textoDoErro(error)}`}
        </NotaComBotao>
      )}
    </Dialogo>
  )
}

/** Makes a channel in six steps, or changes the one that is given. It closes by its own buttons alone. */
export function AssistenteCanal({ canal, ...props }: Props & { canal: CanalEditorial | null }) {
  if (canal) return <CanalGuardado canal={canal} {...props} />
  return <Formulario inicial={novoFormularioPerfilCanal()} {...props} />
}
