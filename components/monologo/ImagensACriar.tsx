import { useMutation } from '@tanstack/react-query'
import { ListaLonga } from '@/components/ui/ListaLonga'
import { montarPromptsBRV } from '@/pagina/acoes/monologo/historia'
import { gerarImagensBRV } from '@/pagina/acoes/monologo/imagens'
import { mudarMonologo, useMonologo, useTrabalhoBRV } from '@/pagina/estado/monologo'
import { parteDaTogether, useMotorImagensBRV, usePrecoTogetherBRV } from '@/pagina/estado/monologo-motores'
import { BotaoDoPasso } from './BotaoDoPasso'
import { MotorImagens } from './MotorImagens'

/** What the pictures will cost by the engines that are picked; null where their model decides. */
function useCusto(total: number) {
  const { escolhido } = useMotorImagensBRV()
  const { preco, modelo } = usePrecoTogetherBRV()
  const parte = parteDaTogether(escolhido)
  const semPreco = preco === null || escolhido.modo === 'openrouter'
  const usd = semPreco ? null : (preco * total * parte).toFixed(3)
  return { escolhido, preco, modelo, parte, usd }
}

function NotaDeCusto({ total }: { total: number }) {
  const { escolhido, preco, modelo, parte, usd } = useCusto(total)
  const { modo } = escolhido
  if (modo === 'agnes') {
    return (
      <div className="nota" data-tom="ok">
        <b className="block font-semibold">🆓 Agnes selecionada — sem custo por imagem</b>
        {total} imagens com Agnes (grátis/BYOK).
      </div>
    )
  }
  return (
    <div className="nota" data-tom="aviso">
      <b className="block font-semibold">💰 Essa etapa pode ter custo real</b>
      {usd === null ? (
        <>
          Preço conforme o modelo {modo === 'openrouter' ? 'OpenRouter' : 'Together'} selecionado no catálogo. Se o
          preço estiver indisponível, a Lumora não inventa uma estimativa.
        </>
      ) : (
        <>
          {total} imagens{modo === 'hibrido' && ` (${Math.round(parte * 100)}% Together)`} × ${preco} ({modelo}) ={' '}
          <b className="font-semibold">~${usd} USD</b>
        </>
      )}
    </div>
  )
}

const ALTURA_PROMPT = 150

function mudarPrompt(indice: number, prompt: string): void {
  const { prompts } = useMonologo.getState()
  const mudados = prompts?.map((cena) => (cena.indice === indice ? { ...cena, prompt } : cena))
  if (mudados) mudarMonologo({ prompts: mudados, promptsMudados: true })
}

function rotuloAutorizar(modo: string, usd: string | null): string {
  if (modo === 'agnes') return '🎨 5. Autorizar e Gerar Imagens (grátis com Agnes)'
  return `🎨 5. Autorizar e Gerar Imagens (${usd === null ? 'ver preço do modelo' : `~$${usd}`})`
}

function Prompts({ total }: { total: number }) {
  const prompts = useMonologo((monologo) => monologo.prompts)
  const { confirmado } = useMotorImagensBRV()
  const { ocupado } = useTrabalhoBRV()
  const { escolhido, usd } = useCusto(total)
  const montagem = useMutation({ mutationFn: montarPromptsBRV })
  if (!prompts) {
    return (
      <BotaoDoPasso
        fazer={() => montagem.mutate()}
        fazendo={montagem.isPending && 'Montando prompts...'}
        disabled={ocupado}
        secundario={!confirmado}
      >
        👁️ Ver e Editar Prompts (sem custo)
      </BotaoDoPasso>
    )
  }
  return (
    <>
      <div className="grid grid-cols-1 gap-2">
        <p>Revise o prompt de cada cena abaixo — edite qualquer um antes de autorizar a geração:</p>
        <ListaLonga
          rotulo="Prompts das cenas"
          itens={prompts}
          porTrecho={4}
          altura={4 * ALTURA_PROMPT}
          className="grid-cols-1"
          caixa="max-h-112 overflow-y-auto rounded-md bg-fundo p-4"
        >
          {({ indice, texto, prompt }) => (
            <label key={indice} className="grid grid-cols-1 gap-1 text-sm">
              <b className="font-semibold">Cena {indice + 1}</b>
              <span className="text-suave">{texto.slice(0, 120)}</span>
              <textarea
                className="campo text-sm"
                rows={3}
                value={prompt}
                disabled={ocupado}
                onChange={({ target }) => mudarPrompt(indice, target.value)}
              />
            </label>
          )}
        </ListaLonga>
      </div>
      <BotaoDoPasso fazer={gerarImagensBRV} fazendo={ocupado && 'Gerando imagens...'} secundario={!confirmado}>
        {rotuloAutorizar(escolhido.modo, usd)}
      </BotaoDoPasso>
    </>
  )
}

/** By which engines, at which price and from which words the pictures are made. Nothing is bought before the last click. */
export function ImagensACriar() {
  const fase = useMonologo((monologo) => monologo.fase)
  const total = useMonologo((monologo) => monologo.totalCenas)
  if (fase !== 'cenas' || total === null) return null
  return (
    <>
      <NotaDeCusto total={total} />
      <MotorImagens total={total} />
      <Prompts total={total} />
    </>
  )
}
