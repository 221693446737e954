import { figure } from '../src/benchmark'
import './build.mjs'
import { landingSize, limit } from './landing-size.mjs'

figure('the way to the landing screen', { reached: () => landingSize(), floor: limit, limit: 1, unit: 'kB' })
