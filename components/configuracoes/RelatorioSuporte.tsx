/** One file for whoever helps the user. */
export function RelatorioSuporte() {
  return (
    <section className="grid grid-cols-1 gap-3 border-linha border-t py-5">
      <h3 className="font-semibold text-lg">🩺 Relatório de suporte</h3>
      <p className="text-suave">
        Gera um arquivo ZIP com versão, ambiente e status dos serviços — nunca inclui chaves, roteiros completos ou
        mídia pessoal. De cada chave, mostra só os 4 últimos caracteres.
      </p>
      <a href="/api/relatorio-suporte" download className="botao justify-self-start">
        Gerar relatório de suporte
      </a>
    </section>
  )
}
