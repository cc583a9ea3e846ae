#pragma once

#include <string_view>
#include <type_traits>

bool callGuarded(std::string_view what, void (*call)(void* body), void* body);

/// Runs `body`. An error in it goes to the log under the name of `what`, and the caller goes on; false then.
///
///     guarded("building " + id, [&] { building->init(); });
template <class Body>
bool guarded(std::string_view what, Body&& body) {
    using Plain = std::remove_reference_t<Body>;
    return callGuarded(
        what, [](void* body) { (*static_cast<Plain*>(body))(); }, &body);
}
