#pragma once

#include "base/Registry.h"

class Scope;

struct SessionStartKind {
    void (*begin)(const Scope& session);
};
/// Registers a function that runs when a session begins, before anybody has signed in:
///
///     const SessionStart tracking("tracking", {[](const Scope& session) {
///         gQuestions->obey<StartUpApp>(session, …);
///     }});
using SessionStart = Registry<SessionStartKind>::Entry;
