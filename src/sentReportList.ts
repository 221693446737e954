// The list knows no form: the kinds of report come from up here.
import './reportKinds'

export { default } from '@/reports/sent/Reports.vue'
