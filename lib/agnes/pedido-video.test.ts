import { expect, test } from 'vitest'
import {
  montarPayloadAgnesVideo,
  montarUrlConsultaAgnesVideo,
  parametrosAgnesVideoPorDuracao,
  sanitizarRespostaProvedor,
} from './pedido-video'

test.each([
  [3.375, 81, 3],
  [3.38, 121, 5],
  [5.05, 241, 10],
  [10.05, 441, 18],
  [25, 441, 18],
])('a scene of %d s gets a clip of %d frames', (segundos, numFrames, duracaoSolicitadaSeg) => {
  expect(parametrosAgnesVideoPorDuracao(segundos)).toEqual({ numFrames, duracaoSolicitadaSeg, frameRate: 24 })
})

test('what the service would refuse is never sent', () => {
  for (const segundos of [0, -1, Number.NaN]) {
    expect(() => montarPayloadAgnesVideo('https://a.example/b.jpg', 'p', segundos)).toThrow('duração da timeline')
  }
  expect(() => montarPayloadAgnesVideo('http://a.example/b.jpg', 'p', 0)).toThrow('URL HTTPS temporária')
})

test('the state of a clip is asked for under the origin alone', () => {
  expect(montarUrlConsultaAgnesVideo('abc 1', 'https://agnes.example/v1')).toBe(
    'https://agnes.example/agnesapi?video_id=abc+1&model_name=agnes-video-v2.0',
  )
})

test('answers are kept without what gives access', () => {
  const texto = `{"api_key": "a,b c", "url": "https://x.example/a?sig=1", token=abc, "note": "Bearer ab.c"}`
  expect(sanitizarRespostaProvedor(texto)).toBe(
    `{"api_key=[oculto], "url": "[URL ocultada]", token=[oculto], "note": "Bearer [oculto]"}`,
  )
  expect(sanitizarRespostaProvedor(' \n')).toBe('Resposta sem corpo.')
  expect(sanitizarRespostaProvedor('a'.repeat(2000))).toHaveLength(500)
})
