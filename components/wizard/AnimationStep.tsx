import { useQuery } from '@tanstack/react-query'
import { SonsDasCenas } from '@/components/animacao/SonsDasCenas'
import { BannerVideoNoForno } from '@/components/ui/BannerVideoNoForno'
import { animarCenasLocais } from '@/pagina/acoes/animacao-local'
import { consultaAnimacoesLocais } from '@/pagina/api/animacao'
import { useProjeto } from '@/pagina/estado/projeto'
import { useTarefa } from '@/pagina/estado/tarefas'
import { mostrarSucesso } from '@/pagina/estado/tela'
import { BotaoContinuar, type Navegacao, PainelEtapa } from './PainelEtapa'

export function AnimationStep({ onContinuar, onVoltar }: Navegacao) {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const { data: resumo } = useQuery(consultaAnimacoesLocais(slug))
  const { total, concluidas, completo, cenas } = resumo ?? { total: 0, concluidas: 0, completo: false, cenas: [] }
  const animando = useTarefa('animacao') !== undefined
  const comErro = cenas.filter(({ erro }) => erro)

  const animar = async () => {
    if (await animarCenasLocais()) mostrarSucesso('Todas as cenas já estão animadas.')
  }
  return (
    <PainelEtapa
      onVoltar={onVoltar}
      acoes={
        <BotaoContinuar falta={completo ? undefined : 'Anime todas as cenas antes de continuar.'} onClick={onContinuar}>
          Continuar para edição →
        </BotaoContinuar>
      }
    >
      <BannerVideoNoForno />
      <section className="cartao grid grid-cols-1 gap-5 p-8">
        <p className="text-pretty text-suave">
          Estilo de animação padrão (Ken Burns) — movimento suave e seguro, sem configuração extra.
        </p>
        <button
          type="button"
          className={`botao justify-self-start ${completo ? '' : 'botao-principal'}`}
          disabled={animando}
          aria-busy={animando}
          onClick={animar}
        >
          {animando ? '⏳ Animando…' : completo ? '🔁 Animar de novo' : '🎬 Animar imagens'}
        </button>
        {total > 0 && (
          <div className="grid grid-cols-1 gap-2">
            <p className="text-suave">
              <b className="font-semibold text-texto text-xl">
                {concluidas} de {total}
              </b>{' '}
              cenas animadas
            </p>
            {!animando && <progress className="barra" aria-label="Cenas animadas" max={total} value={concluidas} />}
          </div>
        )}
        <SonsDasCenas />
        {comErro.length > 0 && (
          <div className="grid grid-cols-1 gap-1 text-sm" role="alert">
            <p className="text-erro">⚠ {comErro.length} cena(s) com erro</p>
            <ul className="wrap-anywhere max-h-40 overflow-y-auto text-suave">
              {comErro.map(({ numeroCena, erro }) => (
                <li key={numeroCena}>
                  Cena {numeroCena}: {erro}
                </li>
              ))}
            </ul>
          </div>
        )}
      </section>
    </PainelEtapa>
  )
}
