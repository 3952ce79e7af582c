import { useQuery } from '@tanstack/react-query'
import { AbaDocumentario } from '@/components/documentario/AbaDocumentario'
import { AbaFila } from '@/components/fila/AbaFila'
import { AbaBRV } from '@/components/monologo/AbaBRV'
import { BannerVideoNoForno } from '@/components/ui/BannerVideoNoForno'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import { Segmentos } from '@/components/ui/Segmentos'
import { sairParaHome } from '@/pagina/acoes/abrir-projeto'
import { configurarRoteiro } from '@/pagina/acoes/erro-roteiro'
import { consultaChaves, consultaMotoresRoteiro, consultaTemChaveTexto } from '@/pagina/api/chaves'
import { mudarPreferencias, usePreferencias } from '@/pagina/estado/preferencias'
import { useProjeto } from '@/pagina/estado/projeto'
import { useNumeroDoProjeto } from '@/pagina/estado/projeto-aberto'
import { abrirSobreposicao, irParaArea, useTela } from '@/pagina/estado/tela'
import { cabeNoWizard } from '@/pagina/estado/tela-ativa'
import { BarraEtapasAvancada } from './BarraEtapasAvancada'

const ABAS = [
  { valor: 'documentario', rotulo: '🏭 Lumora' },
  { valor: 'bravelo', rotulo: '👤 Bravelo' },
  { valor: 'fila', rotulo: '🗂️ Fila' },
] as const

const ICONE = 'botao botao-quieto botao-icone shrink-0'

/** What every new project begins with. */
const SOBREPOSICOES = [
  {
    qual: 'meus-padroes',
    icone: '🎛️',
    nome: 'Meus padrões',
    dica: "Meus padrões — marca-d'água, voz, legenda, música e intensidade padrão pra projetos novos",
  },
  {
    qual: 'meus-canais',
    icone: '🏷️',
    nome: 'Meus canais',
    dica: "Meus canais — identidade, marca-d'água, logo, voz, edição e música por canal (opcional)",
  },
] as const

function Cabecalho() {
  const area = useTela((tela) => tela.area)
  const tipoConteudo = usePreferencias((preferencias) => preferencias.tipoConteudo)
  const modoDesenvolvedor = usePreferencias((preferencias) => preferencias.modoDesenvolvedor)
  return (
    // Whatever stands at the sides, the tabs keep their place under the pointer.
    <header className="flex h-16 grid-cols-[1fr_auto_1fr] items-center gap-2 border-linha border-b px-4 md:grid">
      <button
        type="button"
        className="flex items-center gap-3 justify-self-start rounded-md py-1 pr-3 text-left"
        title="Voltar para a Home"
        onClick={sairParaHome}
      >
        <span className="text-xl">🎬</span>
        <span>
          <b className="block text-base/5 tracking-wide">LUMORA</b>
          <span className="block text-fraco text-xs">roteiro → narração → imagens → vídeo</span>
        </span>
      </button>
      <nav className="hidden md:block">
        <Segmentos rotulo="Área" opcoes={ABAS} valor={area} aoEscolher={irParaArea} />
      </nav>
      <div className="ml-auto flex items-center gap-2">
        <button
          type="button"
          className={`${ICONE} aria-pressed:bg-realce`}
          aria-pressed={modoDesenvolvedor}
          aria-label="Modo desenvolvedor"
          title={
            modoDesenvolvedor
              ? 'Modo desenvolvedor ligado — clique para esconder ferramentas técnicas'
              : 'Modo desenvolvedor — mostra ferramentas técnicas de diagnóstico e reparo'
          }
          onClick={() => mudarPreferencias({ modoDesenvolvedor: !modoDesenvolvedor })}
        >
          🛠️
        </button>
        {SOBREPOSICOES.map(({ qual, icone, nome, dica }) => (
          <button
            key={qual}
            type="button"
            className={ICONE}
            title={dica}
            aria-label={nome}
            onClick={() => abrirSobreposicao(qual)}
          >
            {icone}
          </button>
        ))}
        <button
          type="button"
          className={ICONE}
          title="Configurações de APIs"
          aria-label="Configurações de APIs"
          onClick={() => abrirSobreposicao('configuracoes')}
        >
          ⚙️
        </button>
        {area === 'documentario' && cabeNoWizard(tipoConteudo) && (
          <button
            type="button"
            className="botao botao-quieto whitespace-nowrap"
            title="Voltar pro assistente guiado por etapas"
            onClick={() => mudarPreferencias({ modoSimples: true })}
          >
            ✨ Modo simples
          </button>
        )}
      </div>
    </header>
  )
}

/** Nothing can be written without a text service; while it is not known whether there is one, nothing is said. */
function AvisoSemChave() {
  const { data: temChaveTexto } = useQuery(consultaTemChaveTexto)
  if (temChaveTexto !== false) return null
  return (
    <div className="mb-4">
      <NotaComBotao tom="aviso" rotulo="Abrir configurações" onClick={configurarRoteiro}>
        ⚠️ Configure uma chave de API antes de gerar seu primeiro vídeo.
      </NotaComBotao>
    </div>
  )
}

/** Every tool of the production at once, around the same project that the wizard leads through. */
export function TelaAvancada() {
  const numero = useNumeroDoProjeto()
  const nome = useProjeto((projeto) => projeto.nomeProjeto)
  const area = useTela((tela) => tela.area)
  // What is missing among them is said above, and what they offer there: coming later, it would move what is being clicked.
  const { isFetched: comChaves } = useQuery(consultaChaves)
  const { isFetched: comMotores } = useQuery(consultaMotoresRoteiro)
  const titulos = { documentario: nome || 'Novo projeto', bravelo: 'Bravelo', fila: 'Fila' }
  return (
    <div className="min-h-dvh">
      <Cabecalho />
      <main className="mx-auto max-w-[1320px] px-6 pb-6">
        <h1 className="sr-only">{titulos[area]}</h1>
        {area === 'documentario' ? <BarraEtapasAvancada /> : <div className="h-6" />}
        <div className="mb-4 empty:hidden">
          <BannerVideoNoForno />
        </div>
        <AvisoSemChave />
        {comChaves && comMotores && (
          <>
            {area === 'documentario' && <AbaDocumentario key={numero} />}
            {area === 'bravelo' && <AbaBRV />}
            {area === 'fila' && <AbaFila />}
          </>
        )}
      </main>
    </div>
  )
}
