import type { CenaExterna, ValidacaoPastaAnimacoes } from '@/comum/contratos/animacao'

/** Half a tenth counts upward, below zero too. */
const emSegundos = (ms: number | null) => Math.round((ms ?? 0) / 100) / 10

const STATUS: Record<CenaExterna['status'], (cena: CenaExterna) => string> = {
  ok: () => '✅',
  ausente: () => '❌ ausente',
  invalido: () => '❌ inválido',
  'duracao-diverge': ({ diferencaMs }) => `⚠️ duração diverge (${emSegundos(diferencaMs)}s)`,
}

/** What is said of files that no scene can use as they are. */
const ARQUIVOS: [Extract<keyof ValidacaoPastaAnimacoes, `arquivos${string}`>, (total: number) => string][] = [
  ['arquivosExtras', (total) => `⚠️ ${total} arquivo(s) extra sem cena correspondente`],
  ['arquivosDuplicados', () => '⚠️ Arquivos duplicados'],
  ['arquivosCorrompidos', () => '❌ Arquivo(s) corrompido(s)'],
  ['arquivosSemNumero', () => '⚠️ Sem uso, porque o nome não tem o número de uma cena'],
  ['arquivosDeOutroFormato', () => '⚠️ Sem uso, porque só vídeos MP4 e MOV são aceitos'],
]

function Cena({ cena }: { cena: CenaExterna }) {
  const { index, arquivoEncontrado, status, motivo } = cena
  return (
    <li className={`rounded-sm px-3 py-1.5 ${status === 'ok' ? '' : 'bg-elevado'}`}>
      <span className="flex gap-4">
        <span className="min-w-0 flex-1 truncate" title={arquivoEncontrado ?? undefined}>
          Cena {index + 1}: {arquivoEncontrado ?? 'sem vídeo'}
        </span>
        <span className="shrink-0">{STATUS[status](cena)}</span>
      </span>
      {motivo && <span className="block text-fraco text-xs">{motivo}</span>}
    </li>
  )
}

/** Which clips of the folder fit which scenes, which don't, and why. */
export function AssociacaoDosClipes({ validacao }: { validacao: ValidacaoPastaAnimacoes }) {
  const { cenas, totalCenasEsperadas, totalArquivosEncontrados } = validacao
  const corretas = cenas.filter(({ status }) => status === 'ok').length
  const comProblema = cenas.length - corretas
  return (
    <>
      <h2 className="font-semibold text-lg">Validação da associação</h2>
      <div className="flex flex-wrap gap-x-6 gap-y-1 text-suave">
        <span>Cenas esperadas: {totalCenasEsperadas}</span>
        <span>Vídeos encontrados: {totalArquivosEncontrados}</span>
        <b className={`font-semibold ${corretas === totalCenasEsperadas ? 'text-ok' : 'text-aviso'}`}>
          Associadas corretamente: {corretas}
        </b>
        <span className={comProblema ? 'text-erro' : ''}>Com problema: {comProblema}</span>
      </div>
      <div className="grid max-h-32 grid-cols-1 gap-1 overflow-y-auto text-aviso text-sm empty:hidden">
        {ARQUIVOS.map(([quais, dizer]) => {
          const arquivos = validacao[quais]
          return arquivos.length > 0 && <p key={quais}>{`${dizer(arquivos.length)}: ${arquivos.join(', ')}`}</p>
        })}
      </div>
      <ul className="grid max-h-[45dvh] grid-cols-1 gap-1 overflow-y-auto text-sm">
        {cenas.map((cena) => (
          <Cena key={cena.shotId} cena={cena} />
        ))}
      </ul>
    </>
  )
}
