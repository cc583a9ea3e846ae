#pragma once

#include "base/Registry.h"

class Scope;

struct SessionStartKind {
    void (*begin)(const Scope& session);
};
/// What a feature does for every session from its first moment on, before anybody has signed in:
///
///     const SessionStart tracking("tracking", {[](const Scope& session) {
///         gQuestions->obey<StartUpApp>(session, …);
///     }});
using SessionStart = Registry<SessionStartKind>::Entry;
