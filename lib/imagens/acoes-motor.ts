import type { CredenciaisMotorImagem, RespostaMotorImagens } from '@/comum/contratos/imagens'
import {
  type ChavePlano,
  type ConfigMotorImagens,
  contarDistribuicaoEfetiva,
  ESCOPOS_REATRIBUICAO,
  MODOS_DO_PLANO,
  MOTORES_DO_PLANO,
  type ModoMotorImagem,
  PERCENTUAL_AGNES_PADRAO,
  STATUS_DO_ITEM,
} from '@/comum/imagens/plano-motor'
import { comoTexto } from '@/comum/registro'
import { ErroApp } from '@/lib/base/erro-app'
import { validarCredenciaisMotorImagem } from './credenciais'
import {
  confirmarPlanoMotor,
  definirOverrideImagem,
  planejarMotorImagens,
  reatribuirMotorImagens,
  registrarResultadoImagem,
} from './plano-motor'

type Campos = Record<string, unknown>

/** The value when it is one of these, else a refusal. */
function exigirUmDe<T extends string>(valores: readonly T[], valor: unknown, recusa: string): T {
  if (valores.includes(valor as T)) return valor as T
  throw new ErroApp(400, recusa)
}

function exigirTexto(valor: unknown, recusa: string): string {
  if (valor && typeof valor === 'string') return valor
  throw new ErroApp(400, recusa)
}

const SEM_CHAVE = {
  agnes: 'Agnes não está configurada.',
  together: 'Together não está configurado.',
  openrouter: 'OpenRouter não está configurado.',
} as const

/** Refuses a mode whose engines lack a key. */
function exigirChavesDoModo(modo: ModoMotorImagem, credenciais: CredenciaisMotorImagem, conselho = ''): void {
  for (const motor of MOTORES_DO_PLANO) {
    const usado = modo === motor || (modo === 'hibrido' && motor !== 'openrouter')
    if (usado && !credenciais[`${motor}Configurada`]) throw new ErroApp(409, SEM_CHAVE[motor] + conselho)
  }
}

const exigirModo = ({ modo }: Campos) =>
  exigirUmDe(MODOS_DO_PLANO, modo, 'Modo inválido — esperado agnes, together ou hibrido.')

function lerConfig(modo: ModoMotorImagem, { percentualAgnes }: Campos): ConfigMotorImagens {
  if (modo !== 'hibrido') return { modo }
  const percentual = percentualAgnes ?? PERCENTUAL_AGNES_PADRAO
  if (typeof percentual !== 'number') throw new ErroApp(400, 'Percentual inválido.')
  return { modo, percentualAgnes: Math.min(100, Math.max(0, percentual)) }
}

/** Whose pictures are planned. */
interface DonoDoPlano {
  slug: string
  /** Of an episode that lies elsewhere than a project. */
  pasta?: string
  /** Every picture that there is to make. It is asked for last, and may refuse. */
  chaves: () => ChavePlano[] | Promise<ChavePlano[]>
}

interface Contexto extends DonoDoPlano {
  campos: Campos
  credenciais: CredenciaisMotorImagem
}

const ACOES: Record<string, (contexto: Contexto) => Promise<RespostaMotorImagens>> = {
  async planejar({ slug, pasta, chaves, campos, credenciais }) {
    const modo = exigirModo(campos)
    exigirChavesDoModo(modo, credenciais, ' Abra a Central de Serviços para configurar a chave.')
    const plano = await planejarMotorImagens(slug, await chaves(), lerConfig(modo, campos), pasta)
    return { ok: true, plano, distribuicaoEfetiva: contarDistribuicaoEfetiva(plano.itens), credenciais }
  },

  async confirmar({ slug, pasta }) {
    return { ok: true, plano: await confirmarPlanoMotor(slug, pasta) }
  },

  async override({ slug, pasta, campos, credenciais }) {
    const chave = exigirTexto(campos.chave, 'Chave da imagem ausente.')
    const motor = campos.provider == null ? null : exigirUmDe(MOTORES_DO_PLANO, campos.provider, 'Motor inválido.')
    if (motor) exigirChavesDoModo(motor, credenciais)
    return { ok: true, plano: await definirOverrideImagem(slug, chave, motor, pasta) }
  },

  async reatribuir({ slug, pasta, campos, credenciais }) {
    const recusa = 'Escopo inválido — esperado pendentes, pendentes_e_erro ou todas.'
    const escopo = exigirUmDe(ESCOPOS_REATRIBUICAO, campos.escopo, recusa)
    const modo = exigirModo(campos)
    exigirChavesDoModo(modo, credenciais)
    const confirmadas = campos.confirmarTodas === true
    if (escopo === 'todas' && !confirmadas) {
      throw new ErroApp(409, 'Refazer todas as imagens exige confirmação explícita.')
    }
    const plano = await reatribuirMotorImagens(slug, escopo, lerConfig(modo, campos), confirmadas, pasta)
    return { ok: true, plano, distribuicaoEfetiva: contarDistribuicaoEfetiva(plano.itens) }
  },
}

async function marcarResultado({ slug, pasta }: DonoDoPlano, campos: Campos): Promise<RespostaMotorImagens> {
  const falta = 'Chave e status são obrigatórios.'
  const chave = exigirTexto(campos.chave, falta)
  const status = exigirUmDe(STATUS_DO_ITEM, exigirTexto(campos.status, falta), 'Status inválido.')
  const motor = comoTexto(campos.providerExecutado)
  return { ok: true, plano: await registrarResultadoImagem(slug, chave, status, motor, pasta) }
}

/** What a page asks of an engine plan, whatever it belongs to. */
export async function executarAcaoMotor(dono: DonoDoPlano, campos: Campos): Promise<RespostaMotorImagens> {
  const acao = exigirTexto(campos.action, 'Ação ausente.')
  if (acao === 'marcar-resultado') return marcarResultado(dono, campos) // needs no key of any engine
  if (!Object.hasOwn(ACOES, acao)) throw new ErroApp(400, `Ação desconhecida: ${acao}`)
  const credenciais = await validarCredenciaisMotorImagem()
  return (ACOES[acao] as (typeof ACOES)[string])({ ...dono, campos, credenciais })
}
