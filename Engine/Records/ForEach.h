#pragma once

// ENGINE_FOR_EACH(macro, context, a, b, c) expands to macro(context, a) macro(context, b) macro(context, c),
// for up to some 250 arguments.
#define ENGINE_PARENTHESES ()
#define ENGINE_EXPAND(...) ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(__VA_ARGS__))))
#define ENGINE_EXPAND4(...) ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(__VA_ARGS__))))
#define ENGINE_EXPAND3(...) ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__))))
#define ENGINE_EXPAND2(...) ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__))))
#define ENGINE_EXPAND1(...) __VA_ARGS__

#define ENGINE_FOR_EACH(macro, context, ...) \
  __VA_OPT__(ENGINE_EXPAND(ENGINE_FOR_EACH_STEP(macro, context, __VA_ARGS__)))
#define ENGINE_FOR_EACH_STEP(macro, context, first, ...) \
  macro(context, first) __VA_OPT__(ENGINE_FOR_EACH_AGAIN ENGINE_PARENTHESES(macro, context, __VA_ARGS__))
#define ENGINE_FOR_EACH_AGAIN() ENGINE_FOR_EACH_STEP
