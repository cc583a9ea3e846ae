/*
 * Runs the call and turns whatever it throws into a log line and a false result.
 */
#include "base/Guard.h"

#include "base/Log.h"

#include <exception>

bool callGuarded(std::string_view what, void (*call)(void*), void* body) {
    try {
        call(body);
        return true;
    } catch (const std::exception& error) {
        log::error(what, ": ", error.what());
    } catch (...) {
        log::error(what, ": unknown error");
    }
    return false;
}
