/** A heading that no model overlooks. */
export const titulo = (texto: string): string => `=== ${texto} ===`
