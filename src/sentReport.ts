// The screen of one report knows no form either.
import './reportKinds'

export { default } from '@/reports/sent/Report.vue'
