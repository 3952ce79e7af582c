import { SeletorProvedorNarracao } from '@/components/narracao/SeletorProvedorNarracao'
import { SeletorVozDocumentario } from '@/components/narracao/SeletorVozDocumentario'
import { estaGerando, useTarefas } from '@/pagina/estado/tarefas'

/** Who is to narrate next: the service, and one of its voices. */
export function EscolhaNarrador({ titulo, cor }: { titulo: string; cor: string }) {
  const gerando = useTarefas(estaGerando)
  return (
    <section className="grid grid-cols-1 gap-3">
      <h3 className="font-semibold">{titulo}</h3>
      <SeletorProvedorNarracao disabled={gerando} />
      <SeletorVozDocumentario disabled={gerando} cor={cor} />
    </section>
  )
}
