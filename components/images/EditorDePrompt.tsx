import { useEffect, useRef } from 'react'
import { gerarComPrompt } from '@/pagina/acoes/imagens/gerar-imagem'
import { useImagens } from '@/pagina/estado/imagens'
import { PrecoDaImagem } from './TentarNovamente'

/** Another picture by another prompt; its price stands beside the button. */
export function EditorDePrompt({ chave, texto }: { chave: string; texto: string }) {
  const editor = useRef<HTMLDivElement>(null)
  useEffect(() => {
    editor.current?.querySelector('textarea')?.focus({ preventScroll: true })
    editor.current?.scrollIntoView({ block: 'nearest' })
  }, [])
  const fechar = () => useImagens.setState({ edicao: null })
  return (
    <div ref={editor} className="grid scroll-mb-6 grid-cols-1 gap-2">
      <label className="grid grid-cols-1 gap-1 text-sm text-suave">
        Editar prompt:
        <textarea
          className="campo text-sm text-texto"
          rows={4}
          value={texto}
          onChange={({ target }) => useImagens.setState({ edicao: { chave, texto: target.value } })}
        />
      </label>
      <div className="flex flex-wrap items-center gap-2">
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={!texto.trim()}
          onClick={() => {
            fechar()
            gerarComPrompt(chave, texto)
          }}
        >
          ↺ Gerar
        </button>
        <button type="button" className="botao botao-quieto botao-pequeno" onClick={fechar}>
          Cancelar
        </button>
        <PrecoDaImagem chave={chave} />
      </div>
    </div>
  )
}
