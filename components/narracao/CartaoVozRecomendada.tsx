import { useQuery } from '@tanstack/react-query'
import { Falha } from '@/components/ui/Falha'
import type { VozClassificada } from '@/comum/vozes'
import { textoDoErro } from '@/pagina/api/cliente'
import { consultaPreviaPremium } from '@/pagina/api/vozes'

/** What is known of how a voice sounds. */
function tracos({ genero, idioma, idade, energia, sotaque, estilo, tags }: VozClassificada): string[] {
  const energiaDita = energia && `energia ${energia}`
  const sotaqueDito = sotaque === 'neutro' ? 'sotaque neutro' : ''
  return [...new Set([genero, idioma, idade, energiaDita, sotaqueDito, ...estilo, ...tags])].filter(Boolean)
}

const tomDaPontuacao = (pontos: number) => (pontos >= 70 ? 'ok' : pontos >= 40 ? 'aviso' : undefined)

interface Props {
  voz: VozClassificada
  escolhida: boolean
  onUsar: () => void
  onTocar: (endereco: string) => void
}

export function CartaoVozRecomendada({ voz, escolhida, onUsar, onTocar }: Props) {
  const previa = useQuery(consultaPreviaPremium(voz.id))
  const ouvir = async () => {
    const endereco = previa.data ?? (await previa.refetch()).data
    if (endereco) onTocar(endereco)
  }
  return (
    <li
      className={`flex flex-wrap items-start gap-4 rounded-md bg-fundo p-4 ${escolhida ? 'ring-1 ring-acento ring-inset' : ''}`}
    >
      <div className="grid min-w-64 flex-1 grid-cols-1 gap-1.5">
        <p className="flex flex-wrap items-center gap-2">
          <b className="font-semibold">{voz.nome}</b>
          {escolhida && <span className="selo">Padrão LN</span>}
          <span className="selo" data-tom={tomDaPontuacao(voz.pontuacao)}>
            {voz.pontuacao} pts
          </span>
        </p>
        <p className="text-sm text-suave">{voz.descricao}</p>
        <p className="flex flex-wrap gap-1">
          {tracos(voz).map((traco) => (
            <span key={traco} className="selo">
              {traco}
            </span>
          ))}
        </p>
        <p className="text-pretty text-fraco text-xs">{voz.motivos.join(' · ')}</p>
        {voz.metadadosLimitados && (
          <p className="text-aviso text-sm">⚠️ Metadata limitada — ouça a prévia antes de definir como padrão</p>
        )}
        <Falha className="text-sm">
          {previa.error && !previa.isFetching && `✕ ${textoDoErro(previa.error, 'Erro ao gerar prévia')}`}
        </Falha>
      </div>
      <div className="flex gap-2">
        <button type="button" className="botao botao-pequeno" disabled={previa.isFetching} onClick={ouvir}>
          {previa.isFetching ? '⏳ ~30s…' : previa.data ? '▶ Tocar' : '🎧 Prévia'}
        </button>
        <button type="button" className="botao botao-pequeno" aria-pressed={escolhida} onClick={onUsar}>
          {escolhida ? '✓ Padrão' : 'Usar'}
        </button>
      </div>
    </li>
  )
}
