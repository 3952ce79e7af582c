import type { CorpoDe, RespostaDe, Rota } from '@/comum/contratos/rotas'
import { lojaDoProjeto, numeroDoProjeto } from '@/pagina/estado/projeto-aberto'
import { mostrarErro } from '@/pagina/estado/tela'
import { type Argumentos, aVezDepoisDe, chamarApiConfig } from './cliente'
import { registrarEventoRenderer } from './eventos'

export interface EstadoSalvamentoConfig {
  tipo: 'salvando' | 'ok' | 'erro'
  mensagem: string
}

type Salvar = () => Promise<boolean>

interface Salvamento {
  /** How the last changes of the open project fared; null before the first. */
  estado: EstadoSalvamentoConfig | null
  /** So many of them are on their way. */
  pendentes: number
  /** What failed since the user last went on, to be sent once more. */
  falhadas: Salvar[]
}

export const useSalvamento = lojaDoProjeto<Salvamento>(() => ({ estado: null, pendentes: 0, falhadas: [] }))

let fila: Promise<unknown> = Promise.resolve()

/** What is still settling how the next video is made. */
const emCurso = new Set<Promise<unknown>>()

/** For a change that is none of the queue, like an image that is being sent: whoever makes a video waits for it too. */
export function antesDoVideo<T>(mudanca: Promise<T>): Promise<T> {
  emCurso.add(mudanca)
  const sair = () => emCurso.delete(mudanca)
  mudanca.then(sair, sair)
  return mudanca
}

/** A new change ends what is said of the ones that failed before it: their controls have gone back. */
const comecar = () =>
  useSalvamento.setState(({ estado, pendentes, falhadas }) => ({
    estado: { tipo: 'salvando', mensagem: 'Salvando configuração…' },
    pendentes: pendentes + 1,
    falhadas: estado?.tipo === 'erro' ? [] : falhadas,
  }))

/** The last one that ends well says so, unless another has failed meanwhile: that stays to be seen. */
const terminar = () =>
  useSalvamento.setState(({ estado, pendentes, falhadas }) => ({
    estado: pendentes > 1 || falhadas.length ? estado : { tipo: 'ok', mensagem: 'Salvo' },
    pendentes: pendentes - 1,
  }))

const falhar = (mensagem: string, outraVez: Salvar) =>
  useSalvamento.setState(({ pendentes, falhadas }) => ({
    estado: { tipo: 'erro', mensagem },
    pendentes: pendentes - 1,
    falhadas: [...falhadas, outraVez],
  }))

const reenviar = (falhadas: Salvar[]): void => {
  for (const outraVez of falhadas) outraVez()
}

/** Sends once more what has failed. */
export const tentarNovamente = (): void => reenviar(useSalvamento.getState().falhadas)

/**
 * Saves a setting, one after the other in the order of the clicks, and tells whether it was saved. `numero`: the
 * project in which the change was made, where that was earlier.
 */
export function salvarConfigSerializada<R extends Rota>(
  rota: R,
  corpo: CorpoDe<R>,
  aoSalvar?: (dados: RespostaDe<R>) => unknown,
  numero = numeroDoProjeto(),
): Promise<boolean> {
  const endpoint = rota.slice(rota.indexOf(' ') + 1)

  const salvar: Salvar = async () => {
    const resultado = await chamarApiConfig(rota, ...([{ corpo }] as unknown as Argumentos<R>))
    if (resultado.ok) await aoSalvar?.(resultado.dados)
    const aberto = numero === numeroDoProjeto()
    if (resultado.ok) {
      registrarEventoRenderer({ acao: 'salvar_configuracao', endpoint, statusHttp: 200 })
      if (aberto) terminar()
      return true
    }
    const { erro, status } = resultado
    registrarEventoRenderer({ acao: 'salvar_configuracao', endpoint, statusHttp: status ?? undefined, erro })
    if (aberto) falhar(erro, enfileirar)
    else mostrarErro(`Um ajuste do projeto anterior não foi salvo: ${erro}`, acaoReenviar([enfileirar]))
    return false
  }
  const enfileirar: Salvar = () => {
    if (numero === numeroDoProjeto()) comecar()
    const salva = antesDoVideo(aVezDepoisDe(fila).then(salvar))
    fila = salva.catch(() => {})
    return salva
  }
  return enfileirar()
}

const acaoReenviar = (falhadas: Salvar[]) => ({ rotulo: 'Tentar novamente', fazer: () => reenviar(falhadas) })

/** Waits until no change is on its way. */
export async function ajustesEnviados(): Promise<void> {
  while (emCurso.size) await Promise.allSettled(emCurso)
}

/**
 * Waits until every change is stored: what is made next is made with them. It says no once after a change that failed,
 * so that nobody makes a film without it unawares, and when another project has been opened meanwhile.
 */
export async function configSalva(): Promise<boolean> {
  const numero = numeroDoProjeto()
  await ajustesEnviados()
  if (numero !== numeroDoProjeto()) return false
  const { estado, falhadas } = useSalvamento.getState()
  if (estado?.tipo !== 'erro') return true
  useSalvamento.setState({ estado: null, falhadas: [] })
  const motivo = `A última mudança dos ajustes não foi salva, e o vídeo ficaria sem ela: ${estado.mensagem}`
  mostrarErro(motivo, acaoReenviar(falhadas))
  return false
}
