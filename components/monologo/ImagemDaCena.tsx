import { MotorDaTomada } from '@/components/images/MotorDaTomada'
import type { CenaIlustrada } from '@/comum/contratos/bravelo'
import { regenerarImagemBRV } from '@/pagina/acoes/monologo/imagens'
import { definirMotorImagemBRV } from '@/pagina/acoes/monologo/motores'
import { mudarMonologo, useMonologo } from '@/pagina/estado/monologo'
import { useMotorImagensBRV, usePrecoDaImagemBRV } from '@/pagina/estado/monologo-motores'
import { itemDoPlano } from '@/pagina/estado/motor-imagens'

const resumir = (texto: string, ate: number) => (texto.length > ate ? `${texto.slice(0, ate)}…` : texto)

function Edicao({ indice, texto }: { indice: number; texto: string }) {
  const refazendo = useMonologo((monologo) => monologo.refazendo !== null)
  const preco = usePrecoDaImagemBRV(indice)
  return (
    <div className="grid grid-cols-1 gap-2">
      <label className="grid grid-cols-1 gap-1 text-sm text-suave">
        Editar prompt{preco ? ` (~$${preco} pra regerar)` : ''}:
        <textarea
          className="campo text-sm text-texto"
          rows={4}
          value={texto}
          onChange={({ target }) => mudarMonologo({ edicao: { indice, texto: target.value } })}
        />
      </label>
      <div className="flex gap-2">
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={refazendo || !texto.trim()}
          onClick={() => regenerarImagemBRV(indice, texto)}
        >
          ↺ Gerar
        </button>
        <button
          type="button"
          className="botao botao-quieto botao-pequeno"
          onClick={() => mudarMonologo({ edicao: null })}
        >
          Cancelar
        </button>
      </div>
    </div>
  )
}

/** A gray card stands where a picture should be: why. */
function Ausencia({ imagem }: { imagem: CenaIlustrada }) {
  const { falhouGeracao, pausadoPorOrcamento, motivo } = imagem
  if (!falhouGeracao && !pausadoPorOrcamento) return null
  return (
    <p className="text-aviso text-sm">
      ⚠️ {pausadoPorOrcamento ? 'Imagem não gerada: o limite de custo foi atingido.' : 'A geração desta imagem falhou.'}{' '}
      {motivo}
    </p>
  )
}

function Foto({ imagem }: { imagem: CenaIlustrada }) {
  const { indice, prompt, imagemUrl, falhouGeracao } = imagem
  const refazendo = useMonologo((monologo) => monologo.refazendo)
  const esta = refazendo === indice
  return (
    <div className="relative">
      <div className="foto" data-estado={esta ? 'gerando' : falhouGeracao ? 'falhou' : 'pronta'}>
        {/* biome-ignore lint/performance/noImgElement: the local server's pictures need no optimiser */}
        <img src={imagemUrl} alt={`Cena ${indice + 1}`} loading="lazy" className={esta ? 'opacity-40' : ''} />
        {esta && <span className="giro relative" />}
      </div>
      <div className="absolute top-2 right-2 flex gap-1">
        <button
          type="button"
          className="botao botao-pequeno"
          title="Editar prompt"
          aria-label={`Editar prompt da cena ${indice + 1}`}
          disabled={refazendo !== null}
          onClick={() => mudarMonologo({ edicao: { indice, texto: prompt } })}
        >
          ✎
        </button>
        <button
          type="button"
          className="botao botao-pequeno"
          title="Tentar novamente (mesmo prompt, seed nova)"
          aria-label={`Tentar novamente a cena ${indice + 1}`}
          disabled={refazendo !== null}
          onClick={() => regenerarImagemBRV(indice)}
        >
          ↺
        </button>
      </div>
    </div>
  )
}

function Motor({ indice }: { indice: number }) {
  const { plano, credenciais } = useMotorImagensBRV()
  return (
    <MotorDaTomada
      item={itemDoPlano(plano, `${indice}`)}
      credenciais={credenciais}
      automatico="automático"
      aoEscolher={(motor) => definirMotorImagemBRV(indice, motor)}
    />
  )
}

/** The picture of a scene, the words that it was made from, and what can be done about either. */
export function ImagemDaCena({ imagem }: { imagem: CenaIlustrada }) {
  const { indice, texto, prompt } = imagem
  const edicao = useMonologo((monologo) => (monologo.edicao?.indice === indice ? monologo.edicao : null))
  const motorPorImagem = useMonologo((monologo) => monologo.motorPorImagem)
  return (
    <article className="grid grid-cols-1 content-start gap-2">
      <Foto imagem={imagem} />
      <Ausencia imagem={imagem} />
      <p className="text-sm">
        <b className="font-semibold">Cena {indice + 1}</b> <span className="text-suave">{texto.slice(0, 100)}</span>
      </p>
      {edicao ? <Edicao {...edicao} /> : <p className="text-fraco text-xs">{resumir(prompt, 220)}</p>}
      {motorPorImagem && <Motor indice={indice} />}
    </article>
  )
}
