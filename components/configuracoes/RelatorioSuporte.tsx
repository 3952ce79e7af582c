/** One file for whoever helps the user. */
export function RelatorioSuporte() {
  return (
    <section className="grid grid-cols-1 gap-3 border-linha border-t py-5">
      <h3 className="font-semibold text-lg">🩺 Relatório de suporte</h3>
      <p className="text-suave">
        Gera um arquivo ZIP com versão, ambiente e status dos serviços — nunca inclui chaves completas (só os 4 últimos
        caracteres de cada uma), roteiros completos ou mídia pessoal.
      </p>
      <a href="/api/relatorio-suporte" download className="botao justify-self-start">
        Gerar relatório de suporte
      </a>
    </section>
  )
}
