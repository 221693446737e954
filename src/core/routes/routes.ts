/*
 * Names two routes by path; their components render nothing.
 */
import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  { path: '/', name: 'app_index', component: { render: () => null } },
  { path: '/home', name: 'app_home', component: { render: () => null } },
]
