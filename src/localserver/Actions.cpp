/*
 * Keeps the registers of actions, commands and idle names that the constructors of Action, Command
 * and Idle fill. Those objects are meant to be constants in the files of the areas, so the
 * registers fill up before main runs, and the clerk then looks handlers up by name.
 */
#include "localserver/Actions.h"

#include <set>
#include <stdexcept>
#include <utility>

namespace localserver {

namespace {

template <class Handler>
std::map<std::string, Entered<Handler>>& all() {
    // Made at the first call, so it exists however early another file's constant enters something.
    // Actions and commands have different handler types and so get separate maps.
    static std::map<std::string, Entered<Handler>> entered;
    return entered;
}

template <class Handler>
void enter(const char* name, Handler handler, Login login) {
    // emplace leaves an earlier entry alone and reports false, so a second handler for a name
    // throws instead of replacing the first.
    if (!all<Handler>().emplace(name, Entered<Handler>{std::move(handler), login}).second)
        throw std::logic_error(std::string("answered twice: ") + name);
}

template <class Handler>
const Entered<Handler>* find(const std::string& name) {
    const auto found = all<Handler>().find(name);
    return found == all<Handler>().end() ? nullptr : &found->second;
}

std::set<std::string>& idle() {
    static std::set<std::string> names;
    return names;
}

}  // namespace

Action::Action(const char* name, Handler handler, Login login) { enter(name, std::move(handler), login); }
Command::Command(const char* name, Handler handler, Login login) { enter(name, std::move(handler), login); }

Idle::Idle(const char* name) { idle().insert(name); }
bool isIdle(const std::string& name) { return idle().contains(name); }

const Entered<Action::Handler>* findAction(const std::string& name) { return find<Action::Handler>(name); }
const Entered<Command::Handler>* findCommand(const std::string& name) { return find<Command::Handler>(name); }

}  // namespace localserver
