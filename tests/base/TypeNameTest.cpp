/*
 * Compiling is the whole test: a wrong name stops the build.
 */
#include "base/TypeName.h"

struct SHOW_TEST_VIEW {};
static_assert(typeName<SHOW_TEST_VIEW>() == "SHOW_TEST_VIEW");
static_assert(typeName<int>() == "int");
