import { type Acao, Desfecho } from '@/components/ui/Desfecho'
import { DetalhesTecnicos } from '@/components/ui/DetalhesTecnicos'
import { RepararVideo } from '@/components/ui/RepararVideo'
import type { EtapaTesteRapido, ResultadoTesteRapido } from '@/comum/ambiente'

const descreverEtapa = ({ ok, titulo, detalheTecnico }: EtapaTesteRapido): string =>
  [`${ok ? 'OK' : 'FALHOU'} — ${titulo}`, detalheTecnico].filter(Boolean).join('\n')

interface Props {
  resultado: ResultadoTesteRapido | undefined
  testando: boolean
  testar: () => void
  reparo: Acao
}

/** A short video made on this computer, for free: only then is it known that it can. */
export function TesteRapido({ resultado, testando, testar, reparo }: Props) {
  return (
    <>
      <p className="text-suave">
        Vamos gerar uma imagem simples, um áudio curto e um clipe localmente, sem nenhum custo, só pra confirmar que o
        FFmpeg está funcionando nesta máquina.
      </p>
      <button
        type="button"
        className={`botao justify-self-start ${resultado?.ok ? '' : 'botao-principal'}`}
        disabled={testando}
        aria-busy={testando}
        onClick={testar}
      >
        {testando && <span className="giro" />}
        {testando ? 'Testando...' : 'Rodar teste local'}
      </button>
      {resultado?.ok && (
        <p className="text-ok" role="status">
          ✅ FFmpeg e a montagem de vídeo estão funcionando nesta máquina.
        </p>
      )}
      {resultado && !resultado.ok && (
        <div className="nota grid grid-cols-1 gap-3" data-tom="erro">
          <p className="text-erro" role="alert">
            ❌ Não foi possível concluir o teste de vídeo.
          </p>
          <div className="flex flex-wrap gap-2">
            <button type="button" className="botao botao-pequeno" disabled={testando} onClick={testar}>
              Tentar novamente
            </button>
            <RepararVideo acao={reparo} rotulo="Reparar componentes de vídeo" className="botao botao-pequeno" />
            <DetalhesTecnicos texto={resultado.etapas.map(descreverEtapa).join('\n\n')} />
          </div>
          <Desfecho de={reparo.desfecho} />
          <p className="text-sm text-suave">
            Este teste é obrigatório pra confirmar que os vídeos vão ser gerados corretamente — "Concluir" fica
            disponível só depois que ele passar. Você ainda pode pular por agora.
          </p>
        </div>
      )}
      <p className="text-fraco text-sm">
        Testes de voz e imagem com um serviço real (que podem ter custo pequeno) ficam disponíveis dentro de cada
        projeto, depois que você configurar um serviço na etapa anterior.
      </p>
    </>
  )
}
