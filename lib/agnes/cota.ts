import path from 'node:path'
import type {
  ConfiguracaoCotaAgnes,
  ConsumoPorOrigemAgnes,
  RegistroConsumoAgnes,
  ResumoCotaAgnes,
} from '@/comum/cota-agnes'
import { atualizarJson, escreverJsonAtomico, lerJsonSeguro } from '@/lib/base/json'
import { diretorioDadosApp } from '@/lib/storage/paths'

export const LIMITE_DIARIO_AGNES_PADRAO_SEG = 500
const SEGUNDOS_DO_DIA = 86_400
const LIMITE_MUITO_ALTO = 10_000
const VIDEOS_POR_DIA = { minimo: 1, maximo: 20, padrao: 2 }

const PADRAO: ConfiguracaoCotaAgnes = {
  limiteDiarioSeg: LIMITE_DIARIO_AGNES_PADRAO_SEG,
  videosPlanejados: VIDEOS_POR_DIA.padrao,
  fusoHorario: 'America/Sao_Paulo',
  atualizadoEm: '',
}

interface LedgerCotaAgnes {
  versao: 1
  registros: RegistroConsumoAgnes[]
}

const arquivoDaConfig = () => path.join(diretorioDadosApp(), 'agnes-cota-config.json')
const arquivoDoLedger = () => path.join(diretorioDadosApp(), 'agnes-cota-ledger.json')

/** The calendar day of this computer, as YYYY-MM-DD. */
export function diaDaCota(momento = new Date()): string {
  const dois = (valor: number) => String(valor).padStart(2, '0')
  return [momento.getFullYear(), dois(momento.getMonth() + 1), dois(momento.getDate())].join('-')
}

const contavel = (valor: number | null | undefined): number =>
  typeof valor === 'number' && Number.isFinite(valor) && valor > 0 ? valor : 0

export const consumoEstimado = (valores: (number | null | undefined)[]): number =>
  valores.reduce<number>((soma, valor) => soma + contavel(valor), 0)

/** The first record of each operation. */
function semRepetidos(registros: RegistroConsumoAgnes[]): RegistroConsumoAgnes[] {
  const vistos = new Set<string>()
  return registros.filter(({ idempotencyKey }) => !vistos.has(idempotencyKey) && vistos.add(idempotencyKey))
}

/** What stands of a day's seconds. */
export function resumirCota(
  registros: RegistroConsumoAgnes[],
  dia: string,
  limite = LIMITE_DIARIO_AGNES_PADRAO_SEG,
  origem = 'estimado_localmente',
): ResumoCotaAgnes {
  const doDia = semRepetidos(registros.filter(({ dataCota }) => dataCota === dia))
  const somar = (estado: RegistroConsumoAgnes['estado'], segundos: (r: RegistroConsumoAgnes) => number) =>
    consumoEstimado(doDia.filter((registro) => registro.estado === estado).map(segundos))
  const confirmados = somar('concluido', (r) => r.segundosConfirmados ?? r.duracaoCobravelSeg ?? r.duracaoSolicitadaSeg)
  const reservados = somar('reservado', (r) => r.segundosReservados ?? r.duracaoSolicitadaSeg)
  const incertos = somar('incerto', (r) => r.segundosIncertos ?? r.duracaoSolicitadaSeg)
  const disponiveis = Math.max(0, limite - confirmados - reservados - incertos)
  return { limite, confirmados, reservados, incertos, disponiveis, origem }
}

/** What each part of the program has taken, over all days. */
export function resumirConsumoPorOrigem(registros: RegistroConsumoAgnes[]): ConsumoPorOrigemAgnes[] {
  const grupos = new Map<string, ConsumoPorOrigemAgnes>()
  for (const registro of semRepetidos(registros)) {
    const { origem = 'desconhecida', estado, duracaoSolicitadaSeg } = registro
    const grupo = grupos.get(origem) ?? { origem, confirmadoSeg: 0, incertoSeg: 0, operacoes: 0 }
    grupo.operacoes++
    if (estado === 'concluido') grupo.confirmadoSeg += contavel(registro.segundosConfirmados ?? duracaoSolicitadaSeg)
    if (estado === 'incerto') grupo.incertoSeg += contavel(registro.segundosIncertos ?? duracaoSolicitadaSeg)
    grupos.set(origem, grupo)
  }
  return [...grupos.values()].sort((a, b) => a.origem.localeCompare(b.origem))
}

function completar(lido: Partial<LedgerCotaAgnes>): LedgerCotaAgnes {
  return { ...lido, versao: 1, registros: Array.isArray(lido.registros) ? lido.registros : [] }
}

export const carregarLedger = async (): Promise<LedgerCotaAgnes> =>
  completar(await lerJsonSeguro<Partial<LedgerCotaAgnes>>(arquivoDoLedger(), {}))

/** Writes what an operation takes, over what was written of it before: fields that are left out stay. */
export async function registrarConsumo(novo: RegistroConsumoAgnes): Promise<RegistroConsumoAgnes> {
  await atualizarJson<Partial<LedgerCotaAgnes>>(arquivoDoLedger(), {}, (lido) => {
    const { registros, ...resto } = completar(lido)
    const posicao = registros.findIndex(({ idempotencyKey }) => idempotencyKey === novo.idempotencyKey)
    return posicao < 0
      ? { ...resto, registros: [...registros, novo] }
      : { ...resto, registros: registros.with(posicao, { ...(registros[posicao] as RegistroConsumoAgnes), ...novo }) }
  })
  return novo
}

function validarLimite(limite: unknown, confirmado: boolean): number {
  if (typeof limite !== 'number' || !Number.isInteger(limite) || limite <= 0) {
    throw new Error('Informe um limite diário inteiro maior que zero.')
  }
  if (limite > SEGUNDOS_DO_DIA) throw new Error('O limite diário não pode ultrapassar 86.400 segundos.')
  if (limite > LIMITE_MUITO_ALTO && !confirmado) {
    throw new Error('Confirme explicitamente este limite diário muito alto.')
  }
  return limite
}

async function carregarConfiguracaoCota(): Promise<ConfiguracaoCotaAgnes> {
  const guardada = { ...PADRAO, ...(await lerJsonSeguro<Partial<ConfiguracaoCotaAgnes>>(arquivoDaConfig(), {})) }
  try {
    validarLimite(guardada.limiteDiarioSeg, true)
    return guardada
  } catch {
    return PADRAO
  }
}

/** What stands of a day, with the limit that holds and the records that it was counted from. */
export async function obterResumoCota(dia = diaDaCota()) {
  const [config, { registros }] = await Promise.all([carregarConfiguracaoCota(), carregarLedger()])
  const doDia = registros.filter(({ dataCota }) => dataCota === dia)
  return { config, resumo: resumirCota(registros, dia, config.limiteDiarioSeg), registros: doDia }
}

export async function salvarConfiguracaoCota(
  limite: unknown,
  videos: number = VIDEOS_POR_DIA.padrao,
  confirmarValorAlto = false,
): Promise<ConfiguracaoCotaAgnes> {
  const { minimo, maximo, padrao } = VIDEOS_POR_DIA
  const config = {
    limiteDiarioSeg: validarLimite(limite, confirmarValorAlto),
    videosPlanejados: Math.min(maximo, Math.max(minimo, Math.floor(Number.isNaN(videos) ? padrao : videos))),
    fusoHorario: PADRAO.fusoHorario,
    atualizadoEm: new Date().toISOString(),
  }
  await escreverJsonAtomico(arquivoDaConfig(), config)
  return config
}

export const restaurarConfiguracaoCota = (): Promise<ConfiguracaoCotaAgnes> =>
  salvarConfiguracaoCota(LIMITE_DIARIO_AGNES_PADRAO_SEG)
