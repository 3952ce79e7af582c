import { useState } from 'react'
import { CartaoDeAcao } from '@/components/ui/CartaoDeAcao'
import { irParaInicio } from '@/pagina/estado/tela'
import { CompilarAnimacoes } from './CompilarAnimacoes'
import { EditarVideoPronto } from './EditarVideoPronto'

const FERRAMENTAS = [
  {
    icone: '🎞️',
    titulo: 'Compilar animações',
    convite:
      'Você já tem um projeto com imagens e animou cada cena numa IA externa. Junte os clipes ao projeto e compile com o padrão profissional.',
    explicacao:
      "Os clipes externos substituem só a camada visual — narração, música, legendas, marca-d'água e todo o resto continuam vindo do projeto original.",
    Painel: CompilarAnimacoes,
  },
  {
    icone: '🎬',
    titulo: 'Editar vídeo pronto',
    convite:
      "Você já tem um vídeo montado (MP4/MOV). Aplique marca-d'água, logo, música, legendas e outros efeitos sem mexer na montagem original.",
    explicacao:
      'Aplica o padrão profissional sem gerar imagens nem animações — a montagem original é preservada por padrão.',
    Painel: EditarVideoPronto,
  },
]

/** The tools for videos that exist already. They stand apart from the project in hand, and write nothing new. */
export function FinalizarVideo() {
  const [aberta, abrir] = useState<(typeof FERRAMENTAS)[number] | null>(null)
  const titulo = aberta?.titulo ?? 'Finalizar vídeo'
  const explicacao =
    aberta?.explicacao ??
    'Área separada dos fluxos de criação — nunca gera roteiro, narração ou imagens novas. Escolha o que você já tem:'
  return (
    <main className="mx-auto grid min-h-dvh max-w-4xl grid-cols-1 content-start gap-6 px-6 py-8">
      <div>
        <h1 className="font-semibold text-2xl">{titulo}</h1>
        <p className="mt-1 text-pretty text-suave">{explicacao}</p>
      </div>
      {aberta ? (
        <aberta.Painel />
      ) : (
        <div className="grid grid-cols-[repeat(auto-fit,minmax(280px,1fr))] gap-3">
          {FERRAMENTAS.map((ferramenta) => (
            <CartaoDeAcao
              key={ferramenta.titulo}
              titulo={`${ferramenta.icone} ${ferramenta.titulo}`}
              onClick={() => abrir(ferramenta)}
            >
              {ferramenta.convite}
            </CartaoDeAcao>
          ))}
        </div>
      )}
      <button
        type="button"
        className="botao botao-quieto justify-self-start"
        onClick={() => (aberta ? abrir(null) : irParaInicio())}
      >
        {aberta ? '← Voltar' : '← Voltar para a Home'}
      </button>
    </main>
  )
}
