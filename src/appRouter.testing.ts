import { router } from '@/core/page/router'
import { routes } from './routes'

/** For tests: the router with all screens of the app, as the start leaves it. */
routes.forEach(route => router.addRoute(route))

export { router }
