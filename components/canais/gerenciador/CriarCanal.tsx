import { Campo } from '@/components/ui/Campo'
import { CAMPOS_DO_NOVO, type CamposDoNovoCanal, criarCanalEditorial } from '@/pagina/estado/canais-editoriais'
import { ligar, type Moldura, Vista } from './Vista'

const PIPELINES = [
  { id: 'quorvel', rotulo: '🔬 FLUX1 Premium (documentário sem humanos)' },
  { id: 'lunedra', rotulo: '🕯️ Iluminura Medieval (histórias longas)' },
  { id: 'standard', rotulo: '🎬 Padrão (viral, notícias, etc.)' },
] as const

interface Props {
  moldura: Moldura
  campos: CamposDoNovoCanal
  aoMudar: (campos: CamposDoNovoCanal) => void
}

export function CriarCanal({ campos, aoMudar, moldura }: Props) {
  const campo = ligar(campos, aoMudar)
  const { duracaoMin, duracaoMax, pipeline } = campos
  const criar = () => {
    criarCanalEditorial(campos)
    aoMudar({ ...CAMPOS_DO_NOVO, duracaoMin, duracaoMax, pipeline }) // the next channel is often made like this one
  }
  return (
    <Vista {...moldura} titulo="Criar Novo Canal" acao="✅ Criar canal" disabled={!campos.nome.trim()} fazer={criar}>
      <h3 className="font-semibold text-lg">Identidade do Canal</h3>
      <div className="grid grid-cols-2 gap-4">
        <Campo rotulo="Nome do canal *" placeholder="Ex: Tech Horizonte" {...campo('nome')} />
        <Campo rotulo="Ícone (emoji)" {...campo('icone')} />
        <Campo rotulo="Cor de identificação" type="color" {...campo('cor')} />
        <Campo rotulo="Categoria" placeholder="Ex: Tecnologia" {...campo('categoria')} />
      </div>
      <Campo rotulo="Descrição curta" placeholder="Uma linha sobre o canal" {...campo('descricao')} />
      <h3 className="mt-2 font-semibold text-lg">Público e Roteiro</h3>
      <div className="grid grid-cols-2 gap-4">
        <Campo rotulo="Nicho" placeholder="Ex: Documentários de tecnologia" {...campo('nicho')} />
        <Campo rotulo="Público-alvo" placeholder="Ex: Brasileiros 18-40 anos curiosos" {...campo('publico')} />
      </div>
      <Campo rotulo="Tom" placeholder="Ex: Fascinante, rigoroso, acessível" {...campo('tom')} />
      <div className="grid grid-cols-2 gap-4">
        <Campo rotulo="Duração mín (min)" type="number" min={1} {...campo('duracaoMin')} />
        <Campo rotulo="Duração máx (min)" type="number" min={1} {...campo('duracaoMax')} />
      </div>
      <h3 className="mt-2 font-semibold text-lg">Pipeline de Geração</h3>
      <fieldset className="grid grid-cols-1 gap-2" aria-label="Pipeline de Geração">
        {PIPELINES.map(({ id, rotulo }) => (
          <label key={id} className="flex items-start gap-3">
            <input
              type="radio"
              name="pipeline-do-canal"
              className="mt-0.5"
              checked={pipeline === id}
              onChange={() => aoMudar({ ...campos, pipeline: id })}
            />
            {rotulo}
          </label>
        ))}
      </fieldset>
    </Vista>
  )
}
