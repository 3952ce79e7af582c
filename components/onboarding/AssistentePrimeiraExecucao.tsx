import { useMutation, useQuery } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'
import { useAcao } from '@/components/ui/Desfecho'
import { concluirPreparacao, testarVideo } from '@/pagina/acoes/preparacao'
import { consultaAmbiente } from '@/pagina/api/ambiente'
import { Servicos, useServicos } from './Servicos'
import { TesteRapido } from './TesteRapido'
import { VerificacaoComputador } from './VerificacaoComputador'

const TITULOS = ['Verificação do computador', 'Serviços', 'Teste rápido']
const ULTIMA = TITULOS.length

/** Prepares a new installation in three steps. Each can be left undone, and all of them at any time. */
export function AssistentePrimeiraExecucao() {
  const [etapa, setEtapa] = useState(1)
  const reparo = useAcao()
  const teste = useMutation({ mutationFn: testarVideo })
  const conclusao = useMutation({ mutationFn: concluirPreparacao })
  const { data: itens, isPending: verificando } = useQuery(consultaAmbiente)
  const semVideo = itens?.some(({ id, status }) => id === 'ffmpeg' && status === 'falha')
  const servicos = useServicos()
  /** The next thing to do lies on the step itself, or is not known yet. */
  const pendente = etapa === 1 ? verificando || semVideo : !servicos || servicos.necessarios > 0
  const resultado = teste.isPending ? undefined : teste.data

  // A step that leaves takes the focus with it: the next thing to do gets it, so that Enter alone leads through.
  const tela = useRef<HTMLElement>(null)
  useEffect(() => {
    if (document.activeElement !== document.body) return
    tela.current?.querySelector<HTMLElement>('.botao-principal:enabled')?.focus({ preventScroll: true })
  })
  return (
    <main ref={tela} className="mx-auto flex min-h-dvh w-full max-w-3xl flex-col gap-6 px-6 pt-10">
      <header>
        <h1 className="font-semibold text-2xl">Vamos preparar o seu ambiente</h1>
        <p className="mt-1 text-lg text-suave">
          Etapa {etapa} de {ULTIMA} — você pode pular a qualquer momento.
        </p>
      </header>
      <section key={etapa} className="cartao grid grid-cols-1 gap-4" aria-labelledby="etapa">
        <h2 id="etapa" className="font-semibold text-xl">
          {TITULOS[etapa - 1]}
        </h2>
        {etapa === 1 && <VerificacaoComputador reparo={reparo} />}
        {etapa === 2 && <Servicos />}
        {etapa === 3 && (
          <TesteRapido resultado={resultado} testando={teste.isPending} testar={teste.mutate} reparo={reparo} />
        )}
      </section>
      <footer className="sticky bottom-0 mt-auto flex flex-wrap items-center justify-end gap-3 border-linha border-t bg-fundo py-4">
        <button
          type="button"
          className="botao botao-quieto mr-auto -ml-3.5"
          disabled={conclusao.isPending}
          onClick={() => conclusao.mutate()}
        >
          Pular por agora
        </button>
        {etapa > 1 && (
          <button type="button" className="botao min-h-11" onClick={() => setEtapa(etapa - 1)}>
            Voltar
          </button>
        )}
        {etapa < ULTIMA ? (
          <button
            key={etapa}
            type="button"
            className={`botao min-h-11 ${pendente ? '' : 'botao-principal'}`}
            onClick={() => setEtapa(etapa + 1)}
          >
            Continuar
          </button>
        ) : (
          <button
            type="button"
            className={`botao min-h-11 ${resultado?.ok ? 'botao-principal' : ''}`}
            disabled={!resultado?.ok || conclusao.isPending}
            title={
              resultado?.ok ? undefined : "Rode o teste local com sucesso pra concluir — ou use 'Pular por agora'."
            }
            onClick={() => conclusao.mutate()}
          >
            Concluir
          </button>
        )}
      </footer>
    </main>
  )
}
