import { defineStore } from 'pinia'
import { shallowRef } from 'vue'
import { DefaultAccess } from './defaultAccess'
import { Rules } from './posts'
import { Access, AllAccess, user_available } from './rights'
import { Official, rule_types, RuleKeys } from './roles'

/** Who is what: posts, the roles that they give and the rights that go with them. None of it ever changes. */
export const useRuleStore = defineStore('rule', () => ({
  Rules: shallowRef(Rules),
  Access: shallowRef(Access),
  AllAccess: shallowRef(AllAccess),
  DefaultAccess: shallowRef(DefaultAccess),
  Official: shallowRef(Official),
  RuleKeys: shallowRef(RuleKeys),
  rule_types,
  user_available,
}))
