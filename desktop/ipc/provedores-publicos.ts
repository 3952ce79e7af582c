import type { Desfecho } from '@/comum/objeto-lumora'
import { resolverUrlProvedor } from '@/comum/service-catalog'
import { abrirEndereco } from '../host/abrir'
import { ehProvedorPublicoValido, ehTipoPaginaValido } from '../links-publicos'
import { responder } from './canais'

async function abrirPagina(servico: unknown, tipo: unknown): Promise<Desfecho> {
  if (!ehProvedorPublicoValido(servico)) return { ok: false, erro: 'Serviço não reconhecido.' }
  if (!ehTipoPaginaValido(tipo)) return { ok: false, erro: 'Tipo de página não reconhecido.' }
  const endereco = resolverUrlProvedor(servico, tipo)
  if (!endereco) return { ok: false, erro: 'Este serviço não tem essa página cadastrada.' }
  const falha = await abrirEndereco(endereco)
  return falha === undefined ? { ok: true } : { ok: false, erro: 'Não foi possível abrir o link.' }
}

/** The page names a service and a kind of page, never an address. */
export function registrarIpcProvedoresPublicos(): void {
  responder('provedores', 'abrirPagina', abrirPagina)
}
