import sharp from 'sharp'
import { criarAcaso } from './texto/acaso'

export interface Desenho {
  /** What the picture was asked to show; its first words are written into it. */
  texto: string
  /** Tells the picture apart: its scene, or which request it answers. */
  rotulo: string
  /** Pictures that follow each other differ in their colors. */
  ordem: number
  largura: number
  altura: number
}

const L = 1280
const A = 720

/** Sky above, sky at the horizon, light, far ground, near ground. */
const PALETAS = [
  ['#0b1d3a', '#3f6f9f', '#ffe2a8', '#1d3f5e', '#0c2236'],
  ['#2b1035', '#d9674b', '#ffd27a', '#5a2342', '#2a0f26'],
  ['#062b2e', '#4fa08b', '#f3f7c9', '#15534f', '#082c2d'],
  ['#101014', '#575b7a', '#f4f4ff', '#2c2e45', '#15161f'],
  ['#12324a', '#f0b37e', '#fff3d6', '#7a5a4c', '#38291f'],
  ['#1a2a10', '#a9b95c', '#fdf6b2', '#41602a', '#1d3012'],
  ['#3a0d12', '#b8503a', '#ffc48a', '#6b2424', '#2e0d10'],
  ['#0d1233', '#7d5fb2', '#ffd9f2', '#372a66', '#171136'],
] as const

type Acaso = () => number
const entre = (acaso: Acaso, de: number, ate: number) => Math.round(de + acaso() * (ate - de))

/** The outline of hills or waves, closed at the bottom of the picture. */
function relevo(acaso: Acaso, altura: number, variacao: number, passo: number, cor: string) {
  let caminho = `M0 ${A}V${altura}`
  for (let x = 0; x < L; x += passo) {
    const y = altura + entre(acaso, -variacao, variacao)
    caminho += `S${x + passo / 2} ${y} ${x + passo} ${altura + entre(acaso, -variacao, variacao) / 2}`
  }
  return `<path d="${caminho}V${A}Z" fill="${cor}"/>`
}

const repetir = (quantas: number, desenhar: (i: number) => string) =>
  Array.from({ length: quantas }, (_, i) => desenhar(i)).join('')

/** What stands in the landscape, by the words that call for it; the last one serves every other text. */
const MOTIVOS: [RegExp, (acaso: Acaso, luz: string, chao: string) => string][] = [
  [
    /\b(star|planet|moon|orbit|galax|space|comet)/i,
    (acaso, luz) =>
      repetir(
        90,
        () => `<circle cx="${entre(acaso, 0, L)}" cy="${entre(acaso, 0, 480)}" r="${1 + acaso() * 2}" fill="${luz}"/>`,
      ) +
      `<ellipse cx="900" cy="240" rx="230" ry="34" fill="none" stroke="${luz}" stroke-width="7" transform="rotate(${entre(acaso, -30, 30)} 900 240)"/>`,
  ],
  [
    /\b(ocean|sea\b|water|reef|wave|ship|submers|abyss|coral|river)/i,
    (acaso, luz) =>
      repetir(
        7,
        (i) =>
          `<path d="M0 ${430 + i * 44}Q160 ${405 + i * 44 + entre(acaso, -9, 9)} 320 ${430 + i * 44}T640 ${430 + i * 44}T960 ${430 + i * 44}T1280 ${430 + i * 44}" fill="none" stroke="${luz}" stroke-opacity="${0.1 + i * 0.06}" stroke-width="5"/>`,
      ) +
      repetir(
        24,
        () =>
          `<circle cx="${entre(acaso, 0, L)}" cy="${entre(acaso, 420, 700)}" r="${entre(acaso, 2, 9)}" fill="${luz}" fill-opacity=".3"/>`,
      ),
  ],
  [
    /\b(forest|tree|leaf|leaves|root|jungle|botan|meadow)/i,
    (acaso, _, chao) =>
      repetir(16, () => {
        const [x, y, alto] = [entre(acaso, 0, L), entre(acaso, 500, 640), entre(acaso, 120, 300)]
        return `<path d="M${x - alto / 4} ${y}L${x} ${y - alto}L${x + alto / 4} ${y}Z" fill="${chao}"/>`
      }),
  ],
  [
    /\b(city|tower|bank|street|shop|market|vault|coin|money|financ|trading|office)/i,
    (acaso, luz, chao) =>
      repetir(14, (i) => {
        const alto = entre(acaso, 130, 380)
        const janelas = repetir(
          6,
          (j) =>
            `<rect x="${i * 94 + 16}" y="${660 - alto + 20 + j * 34}" width="46" height="9" fill="${luz}" fill-opacity="${acaso() > 0.5 ? 0.7 : 0.08}"/>`,
        )
        return `<rect x="${i * 94}" y="${660 - alto}" width="${entre(acaso, 66, 92)}" height="${alto + 60}" fill="${chao}"/>${janelas}`
      }),
  ],
  [
    /\b(temple|stone|wall|ruin|column|gate|monast|pyramid|ancient|librar|museum)/i,
    (acaso, luz, chao) =>
      repetir(8, (i) => {
        const topo = entre(acaso, 290, 400)
        return `<path d="M${90 + i * 146} 640V${topo}h54V640Z M${76 + i * 146} ${topo}h82v-22h-82Z" fill="${chao}" stroke="${luz}" stroke-opacity=".25" stroke-width="3"/>`
      }),
  ],
  [
    /\b(maps?\b|book|page|notes|letter|document|paper|ledger|table|desk|blueprint|tool|gear|clock|watch|machine)/i,
    (acaso, luz, chao) =>
      repetir(
        5,
        (i) =>
          `<g transform="rotate(${entre(acaso, -16, 16)} ${200 + i * 220} 520)"><rect x="${110 + i * 220}" y="410" width="190" height="240" rx="8" fill="${chao}" stroke="${luz}" stroke-width="4"/>${repetir(6, (j) => `<path d="M${134 + i * 220} ${446 + j * 32}h${entre(acaso, 60, 140)}" stroke="${luz}" stroke-opacity=".5" stroke-width="5"/>`)}</g>`,
      ),
  ],
  [
    /(?:)/,
    (acaso, luz, chao) =>
      relevo(acaso, 470, 120, 160, chao) +
      repetir(
        5,
        () =>
          `<path d="M${entre(acaso, 100, 1100)} ${entre(acaso, 130, 300)}q16 -15 30 0q14 -15 30 0" fill="none" stroke="${luz}" stroke-width="4"/>`,
      ),
  ],
]

const escapar = (texto: string) => texto.replace(/[<>&"]/g, (sinal) => `&#${sinal.charCodeAt(0)};`)

/** The first words of a text in at most three lines. */
function linhas(texto: string): string[] {
  const saida = ['']
  for (const palavra of texto.replace(/\s+/g, ' ').trim().split(' ')) {
    const atual = saida.at(-1) ?? ''
    if (atual.length + palavra.length < 44) saida[saida.length - 1] = `${atual} ${palavra}`.trim()
    else if (saida.length < 3) saida.push(palavra.slice(0, 44))
    else {
      saida[2] += ' …'
      break
    }
  }
  return saida
}

function comoSvg({ texto, rotulo, ordem, largura, altura }: Desenho): string {
  const acaso = criarAcaso(texto + rotulo)
  const [alto, horizonte, luz, longe, perto] = PALETAS[ordem % PALETAS.length] ?? PALETAS[0]
  const motivo = MOTIVOS.find(([sinais]) => sinais.test(texto))?.[1]
  const escritas = linhas(texto).map(
    (linha, i) => `<text x="120" y="${286 + i * 50}" font-size="38">${escapar(linha)}</text>`,
  )
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${largura}" height="${altura}" viewBox="0 0 ${L} ${A}" preserveAspectRatio="xMidYMid slice">
<linearGradient id="ceu" x2="0" y2="1"><stop stop-color="${alto}"/><stop offset=".8" stop-color="${horizonte}"/></linearGradient>
<rect width="${L}" height="${A}" fill="url(#ceu)"/>
<circle cx="${entre(acaso, 700, 1100)}" cy="${entre(acaso, 120, 380)}" r="${entre(acaso, 46, 120)}" fill="${luz}"/>
${relevo(acaso, 500, 70, 320, longe)}${motivo?.(acaso, luz, perto)}${relevo(acaso, 650, 30, 213, perto)}
<g font-family="DejaVu Sans, Arial, sans-serif" font-weight="bold" fill="#fff" stroke="#000" stroke-opacity=".55" stroke-width="7" paint-order="stroke">
<text x="120" y="216" font-size="84">${escapar(rotulo)}</text>${escritas.join('')}</g></svg>`
}

export function desenhar(desenho: Desenho, formato: 'jpeg' | 'png' = 'jpeg'): Promise<Buffer> {
  const imagem = sharp(Buffer.from(comoSvg(desenho)))
  if (formato === 'png') return imagem.png({ compressionLevel: 2 }).toBuffer()
  return imagem.jpeg({ quality: 88 }).toBuffer()
}

let feitas = 0

/** The picture that a request asks for. A seed tells its scene and shot: 1000 + 10 × scene + shot. */
export function desenhoPara(texto: unknown, { semente, largura, altura }: Record<string, unknown> = {}): Desenho {
  const numero = Number(semente) - 1000
  const daCena = Number.isInteger(numero) && numero >= 10 && numero < 20_000
  feitas += 1
  return {
    texto: String(texto ?? ''),
    rotulo: daCena ? `Cena ${Math.floor(numero / 10)} · ${'abcdefghij'[numero % 10]}` : `Imagem ${feitas}`,
    ordem: daCena ? Math.floor(numero / 10) + 3 * (numero % 10) : feitas,
    largura: Number(largura) || L,
    altura: Number(altura) || A,
  }
}
