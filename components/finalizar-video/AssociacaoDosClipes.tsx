import type { CenaExterna, ValidacaoPastaAnimacoes } from '@/comum/contratos/animacao'

/** Half a tenth counts upward, below zero too. */
const emSegundos = (ms: number | null) => Math.round((ms ?? 0) / 100) / 10

const STATUS: Record<CenaExterna['status'], (cena: CenaExterna) => string> = {
  ok: () => '✅',
  ausente: () => '❌ ausente',
  invalido: () => '❌ inválido',
  'duracao-diverge': ({ diferencaMs }) => `⚠️ duração diverge (${emSegundos(diferencaMs)}s)`,
}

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
  const { arquivosExtras, arquivosDuplicados, arquivosCorrompidos } = validacao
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
      <div className="grid max-h-32 grid-cols-1 gap-1 overflow-y-auto text-sm empty:hidden">
        {arquivosExtras.length > 0 && (
          <p className="text-aviso">
            ⚠️ {arquivosExtras.length} arquivo(s) extra sem cena correspondente: {arquivosExtras.join(', ')}
          </p>
        )}
        {arquivosDuplicados.length > 0 && (
          <p className="text-aviso">⚠️ Arquivos duplicados: {arquivosDuplicados.join(', ')}</p>
        )}
        {arquivosCorrompidos.length > 0 && (
          <p className="text-erro">❌ Arquivo(s) corrompido(s): {arquivosCorrompidos.join(', ')}</p>
        )}
      </div>
      <ul className="grid max-h-[45dvh] grid-cols-1 gap-1 overflow-y-auto text-sm">
        {cenas.map((cena) => (
          <Cena key={cena.shotId} cena={cena} />
        ))}
      </ul>
    </>
  )
}
