/*
 * Answers the calls that reach this worker from one set of datasets.
 */
import { answerCalls } from '@/census/worker/answerCalls'
import { createCensusCalls } from './censusCalls'

answerCalls(createCensusCalls())
