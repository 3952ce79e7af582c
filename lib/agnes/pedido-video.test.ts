import { expect, test } from 'vitest'
import { parametrosAgnesVideoPorDuracao } from '@/comum/clipes-agnes'
import { montarPayloadAgnesVideo, montarUrlConsultaAgnesVideo, sanitizarRespostaProvedor } from './pedido-video'

test.each([
  [3.375, 81, 3],
  [3.38, 121, 5],
  [5.05, 241, 10],
  [10.05, 441, 18],
  [25, 441, 18],
])('a scene of %d s gets a clip of %d frames', (segundos, numFrames, duracaoSolicitadaSeg) => {
  expect(parametrosAgnesVideoPorDuracao(segundos)).toMatchObject({ numFrames, duracaoSolicitadaSeg })
})

test.each([
  [2.1, '4'],
  [5, '5'],
  [5.02, '5'],
  [5.1, '6'],
  [14, '12'],
])('of the newer model a scene of %d s gets %s whole seconds, and no field that it refuses', (segundos, seconds) => {
  const { prompt, ...pedido } = montarPayloadAgnesVideo('https://a.example/b.jpg', 'waves', segundos, 'agnes-video-2.5')
  expect(pedido).toEqual({
    model: 'agnes-video-2.5',
    mode: 'keyframe',
    first_frame: 'https://a.example/b.jpg',
    seconds,
    size: '720P',
    aspect_ratio: '16:9',
  })
  expect(prompt).toMatch(/^waves\nAvoid: .*watermark/)
})

test('what the service would refuse is never sent', () => {
  for (const segundos of [0, -1, Number.NaN]) {
    expect(() => montarPayloadAgnesVideo('https://a.example/b.jpg', 'p', segundos)).toThrow('duração da timeline')
  }
  expect(() => montarPayloadAgnesVideo('http://a.example/b.jpg', 'p', 0)).toThrow('URL HTTPS temporária')
})

test('the state of a clip is asked for under the origin alone', () => {
  expect(montarUrlConsultaAgnesVideo('abc 1', undefined, 'https://agnes.example/v1')).toBe(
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
