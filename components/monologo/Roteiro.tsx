import type { AvaliacaoRoteiroBRV } from '@/comum/bravelo'
import { useMonologo } from '@/pagina/estado/monologo'

const sinal = (sim: boolean) => (sim ? '✓' : '✕')
const corDaNota = (nota: number, boa: number) => (nota >= boa ? 'text-ok' : 'text-aviso')

function Avaliacao({ avaliacao }: { avaliacao: AvaliacaoRoteiroBRV }) {
  const { notaHook, notaHumor, notaCarisma, temLoopsAbertosEFechados, temCallback, fatosUsados } = avaliacao
  return (
    <p className="text-sm text-suave">
      <span className={corDaNota(notaHook, 7)}>QC — hook: {notaHook}/10</span> ·{' '}
      <span className={corDaNota(notaHumor, 6)}>humor: {notaHumor}/10</span> ·{' '}
      <span className={corDaNota(notaCarisma, 6)}>carisma: {notaCarisma}/10</span> · loops:{' '}
      {sinal(temLoopsAbertosEFechados)} · callback: {sinal(temCallback)} · fatos usados: {fatosUsados}
    </p>
  )
}

/** The written script, stage by stage. */
export function Roteiro() {
  const episodio = useMonologo((monologo) => monologo.episodio)
  const avaliacao = useMonologo((monologo) => monologo.avaliacao)
  if (!episodio) return null
  const { papel_identificado, estagios } = episodio
  return (
    <section className="grid grid-cols-1 gap-2">
      <h3 className="font-semibold">
        📝 Roteiro — {papel_identificado} ({estagios.length} estágios)
      </h3>
      {avaliacao && <Avaliacao avaliacao={avaliacao} />}
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls, by the keyboard too */}
      <div className="grid max-h-72 gap-3 overflow-y-auto rounded-md bg-fundo p-4 text-suave" tabIndex={0}>
        {estagios.map(({ id, nome_estagio, texto_narracao }) => (
          <p key={id} className="whitespace-pre-line">
            <b className="font-semibold text-texto">{nome_estagio}:</b> {texto_narracao}
          </p>
        ))}
      </div>
    </section>
  )
}
