/*
 * Answers calls with one set of map functions, whose layers and sources stay between calls.
 */
import { answerCalls } from '@/census/worker/answerCalls'
import { createMapCalls } from './mapCalls'

answerCalls(createMapCalls())
