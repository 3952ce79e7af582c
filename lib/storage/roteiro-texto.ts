import type { Episodio } from '@/comum/episodio'

/** An episode as a text that can be read and printed. */
export const roteiroParaTexto = ({ titulo, personagem, cenas }: Episodio): string =>
  [
    titulo,
    '',
    `Personagem: ${personagem.nome} — ${personagem.descricaoVisual}`,
    '',
    ...cenas.map((cena) => `Cena ${cena.numero} (${cena.inicioSeg}s–${cena.fimSeg}s): ${cena.narracao}`),
  ].join('\n')
