#pragma once

#include "base/Log.h"

#include <map>
#include <stdexcept>

/// Things that config tables, the tutorial or the server name by a text. Each enters itself from its own
/// source file, so nobody keeps a list:
///
///     using Actions = Registry<std::function<Data(const Fields&)>>;      // Actions.h
///     const Actions::Entry takeReward("MailAction.takeReward", [] … );   // MailActions.cpp
///
///     if (const auto* action = Actions::find(name)) …
template <class Thing>
class Registry {
public:
    struct Entry {
        /// A name that is taken stops the start of the program.
        Entry(const std::string& name, Thing thing) {
            if (!things().try_emplace(name, std::move(thing)).second)
                throw std::logic_error("two entries are called \"" + name + "\"");
        }
    };

    /// An unknown name is an error in the log.
    static const Thing* find(std::string_view name) {
        const auto found = things().find(name);
        if (found != things().end()) return &found->second;
        log::error("nothing is called \"", name, "\"");
        return nullptr;
    }

    /// For names that may be unknown: the thing of the other name then.
    static const Thing* findOr(std::string_view name, std::string_view usual) {
        return has(name) ? find(name) : find(usual);
    }

    static bool has(std::string_view name) { return things().contains(name); }
    static const auto& all() { return things(); }

private:
    static std::map<std::string, Thing, std::less<>>& things() {
        static std::map<std::string, Thing, std::less<>> things;
        return things;
    }
};
