import { FUNCTION_WORDS, hasPortugueseWords, sanitizeEnglishPrompt } from './prompt-hygiene'

const ENGLISH = /\b(?:the|of|and|with|in|on|at|over|under|from|into|through|beneath|above|is|are|by|to)\b/i
const PORTUGUESE = /[ãõáéíóúâêôàç]|\b(?:o|os|de|da|dos|das|em|um|uma|que|para|com)\b/i

/** A line that is already English, plain and bounded; empty for Portuguese, which image models misread. */
export function ifEnglish(text: string, max: number): string {
  const plain = sanitizeEnglishPrompt(text, max)
  return ENGLISH.test(text) && !PORTUGUESE.test(text) && !hasPortugueseWords(plain) ? plain : ''
}

/** Whether a whole prompt is in Portuguese. A name such as "Convento do Carmo" does not make it so. */
export function isPortuguese(prompt: string): boolean {
  const words = prompt.toLowerCase().split(/[^a-zà-ÿ]+/)
  const small = words.filter((word) => word !== 'no' && FUNCTION_WORDS.includes(word)) // English says "no" too
  return new Set(small).size > 2 && small.length / words.length > 0.15
}
