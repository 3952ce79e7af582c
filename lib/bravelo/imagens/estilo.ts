/** How every picture of a monologue is drawn. */
export const ESTILO_BRV =
  'flat 2D vector illustration, thick clean outlines, simple cel shading, solid muted warm colors, editorial cartoon style'
