import type { CorpoDe, RespostaDe, Rota } from '@/comum/contratos/rotas'
import { lojaDoProjeto, numeroDoProjeto } from '@/pagina/estado/projeto-aberto'
import { mostrarErro } from '@/pagina/estado/tela'
import { type Argumentos, chamarApiConfig } from './cliente'
import { registrarEventoRenderer } from './eventos'

export interface EstadoSalvamentoConfig {
  tipo: 'salvando' | 'ok' | 'erro'
  mensagem: string
}

interface Salvamento {
  /** How the last change of the open project fared; null before the first. */
  estado: EstadoSalvamentoConfig | null
  /** Sends it once more. */
  tentarNovamente: () => void
}

export const useSalvamento = lojaDoProjeto<Salvamento>(() => ({ estado: null, tentarNovamente: () => {} }))

let ultimaVez = 0
let fila: Promise<unknown> = Promise.resolve()

/**
 * Saves a setting, one after the other in the order of the clicks. `corpo` is asked for when its turn comes, so that it
 * holds what the saves before it have stored. Tells whether it was saved; that is shown too, but of the last one only.
 */
export function salvarConfigSerializada<R extends Rota>(
  rota: R,
  corpo: () => CorpoDe<R> | Promise<CorpoDe<R>>,
  aoSalvar?: (dados: RespostaDe<R>) => unknown,
): Promise<boolean> {
  const vez = ++ultimaVez
  const numero = numeroDoProjeto()
  const mostrar = (estado: EstadoSalvamentoConfig) => {
    if (numero === numeroDoProjeto()) {
      if (vez === ultimaVez) useSalvamento.setState({ estado })
    } else if (estado.tipo === 'erro') {
      mostrarErro(`Um ajuste do projeto anterior não foi salvo: ${estado.mensagem}`, REENVIAR)
    }
  }
  const salvar = async (): Promise<boolean> => {
    const resultado = await Promise.resolve()
      .then(corpo)
      .then(
        (pronto) => chamarApiConfig(rota, ...([{ corpo: pronto }] as unknown as Argumentos<R>)),
        () => ({ ok: false as const, erro: 'Não foi possível ler a configuração atual.', status: null }),
      )
    const endpoint = rota.slice(rota.indexOf(' ') + 1)
    if (resultado.ok) {
      registrarEventoRenderer({ acao: 'salvar_configuracao', endpoint, statusHttp: 200 })
      await aoSalvar?.(resultado.dados)
      mostrar({ tipo: 'ok', mensagem: 'Salvo' })
    } else {
      const { erro, status } = resultado
      registrarEventoRenderer({ acao: 'salvar_configuracao', endpoint, statusHttp: status ?? undefined, erro })
      mostrar({ tipo: 'erro', mensagem: erro })
    }
    return resultado.ok
  }
  const enfileirar = () => {
    mostrar({ tipo: 'salvando', mensagem: 'Salvando configuração…' })
    const salva = fila.then(salvar)
    fila = salva
    return salva
  }
  const REENVIAR = { rotulo: 'Tentar novamente', fazer: enfileirar }
  useSalvamento.setState({ tentarNovamente: enfileirar })
  return enfileirar()
}

/**
 * Waits until every change is stored: what is made next is made with them. It says no once after a change that failed,
 * so that nobody makes a film without it unawares.
 */
export async function configSalva(): Promise<boolean> {
  await fila
  const { estado, tentarNovamente } = useSalvamento.getState()
  if (estado?.tipo !== 'erro') return true
  useSalvamento.setState({ estado: null })
  mostrarErro(`A última mudança dos ajustes não foi salva, e o vídeo ficaria sem ela: ${estado.mensagem}`, {
    rotulo: 'Tentar novamente',
    fazer: tentarNovamente,
  })
  return false
}
