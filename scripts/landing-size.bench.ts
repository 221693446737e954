import { figure } from '../src/benchmark.testing'
import './build.mjs'
import { landingSize, limit } from './landing-size.mjs'

figure('the way to the landing screen', { reached: () => landingSize(), floor: limit, limit: 1, unit: 'kB' })
