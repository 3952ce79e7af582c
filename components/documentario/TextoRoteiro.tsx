import type { RevisaoHeuristicaRoteiro } from '@/comum/roteiro'
import { colarRoteiro } from '@/pagina/acoes/colar-roteiro'
import { editarRoteiro, useProjeto } from '@/pagina/estado/projeto'
import { useRevisaoRoteiro } from '@/pagina/estado/revisao-roteiro'
import { estaGerando, useTarefas } from '@/pagina/estado/tarefas'

const ESTADOS: Record<RevisaoHeuristicaRoteiro['estado'], [titulo: string, cor: string]> = {
  excelente: ['🌟 Checagem local do roteiro: Excelente', 'text-ok'],
  aprovado: ['✅ Checagem local do roteiro: Aprovado', 'text-ok'],
  aprovado_com_avisos: ['⚠️ Checagem local do roteiro: Aprovado com avisos', 'text-aviso'],
  precisa_revisao: ['🔎 Checagem local do roteiro: Precisa de revisão', 'text-aviso'],
}

function contarObservacoes(total: number): string {
  if (!total) return ''
  return ` — ${total} ${total === 1 ? 'observação' : 'observações'}`
}

function Revisao({ revisao }: { revisao: RevisaoHeuristicaRoteiro }) {
  const { estado, avisos, aviso, totalPalavras, duracaoEstimadaSeg } = revisao
  const [titulo, cor] = ESTADOS[estado]
  const minutos = Math.floor(duracaoEstimadaSeg / 60)
  return (
    <>
      <p className="text-sm text-suave">
        {totalPalavras} palavras · ~{minutos > 0 && `${minutos}min `}
        {duracaoEstimadaSeg % 60}s estimados
      </p>
      <details className="secao -my-2 text-sm">
        <summary>
          <span className={cor}>
            {titulo}
            {contarObservacoes(avisos.length)}
          </span>
        </summary>
        <ul className="grid gap-1 pb-2 pl-5 text-suave">
          {avisos.map(({ mensagem }) => (
            <li key={mensagem}>• {mensagem}</li>
          ))}
          <li className="text-fraco text-xs italic">{aviso}</li>
        </ul>
      </details>
    </>
  )
}

/** Where the script is pasted and edited. */
export function CampoDoRoteiro({ titulo, placeholder }: { titulo: string; placeholder: string }) {
  const roteiro = useProjeto((projeto) => projeto.roteiro)
  const gerando = useTarefas(estaGerando)
  return (
    <label className="grid grid-cols-1 gap-2 font-semibold">
      {titulo}
      <textarea
        className="campo resize-y font-normal leading-relaxed"
        rows={14}
        placeholder={placeholder}
        value={roteiro}
        readOnly={gerando}
        onChange={({ target }) => editarRoteiro(target.value)}
        onPaste={colarRoteiro}
      />
    </label>
  )
}

/** The script itself. What the review finds follows a moment after the last key. */
export function TextoRoteiro() {
  const revisao = useRevisaoRoteiro((estado) => estado.revisao)
  return (
    <div className="grid grid-cols-1 gap-3">
      <CampoDoRoteiro
        titulo="📝 Cole o roteiro completo"
        placeholder="Cole aqui o roteiro completo (em português)..."
      />
      {revisao && <Revisao revisao={revisao} />}
    </div>
  )
}
