#pragma once

#include "base/Text.h"
#include "base/TypeName.h"
#include "core/messages/Questions.h"
#include "ui/screens/NotificationCenter.h"

#include <string>
#include <string_view>
#include <utility>

/// Notes the names of notifications and orders as they come:
///
///     game.hear<SHOW_GUILD_VIEW, REMOVE_GUILD_VIEW>();
///     game.tap("btnGuild");
///     EXPECT_EQ(game.heard(), "SHOW_GUILD_VIEW");
class HeardNames {
public:
    template <class... Codes>
    void hear() {
        (gNotificationCenter->addEventListener<Codes>(scope,
                                                      [this](const Codes&) { note(typeName<Codes>()); }),
         ...);
    }
    template <class... Orders>
    void obey() {
        (gQuestions->obey<Orders>(scope, [this](const Orders&) { note(typeName<Orders>()); }), ...);
    }
    void note(std::string_view what) { heard_ += text::of(heard_.empty() ? "" : " ", what); }
    /// Since it was last asked.
    std::string heard() { return std::exchange(heard_, {}); }

    Scope scope;

private:
    std::string heard_;
};
