'use client'

export { TelaQuebrada as default } from '@/components/ui/TelaQuebrada'
