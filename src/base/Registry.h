#pragma once

#include "base/Log.h"

#include <map>
#include <memory>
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

/// Classes of one family that are made by name, each with sample arguments for the test that makes them all.
///
///     using Dialogs = Family<Dialog, DialogOrder>;                       // Dialogs.h
///     const Dialogs::Member<VipDialog> vip("VipDialog", {.level = 3});       // VipDialog.cpp
///
///     auto dialog = Dialogs::make("VipDialog", order);
template <class Base, class Arguments>
class Family {
public:
    struct Kind {
        std::unique_ptr<Base> (*make)(const Arguments& arguments);
        Arguments sample;
    };

    template <class Class>
    struct Member : Registry<Kind>::Entry {
        explicit Member(const std::string& name, Arguments sample = {})
            : Registry<Kind>::Entry(name, {makeOne<Class>, std::move(sample)}) {}
    };

    /// Nothing for an unknown name.
    static std::unique_ptr<Base> make(std::string_view name, const Arguments& arguments) {
        const Kind* kind = Registry<Kind>::find(name);
        return kind ? kind->make(arguments) : nullptr;
    }

    static const auto& all() { return Registry<Kind>::all(); }

private:
    template <class Class>
    static std::unique_ptr<Base> makeOne(const Arguments& arguments) {
        return std::make_unique<Class>(arguments);
    }
};
