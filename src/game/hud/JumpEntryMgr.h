#pragma once

#include "base/Data.h"
#include "core/SceneId.h"
#include "core/player/ModuleBase.h"
#include "core/player/User.h"
#include "core/tables/CommonEnums.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

// Ways that need to know something, for callers in the code. Tables name them by their keys, too.

/// The tasks of a new player's first days.
struct SevenDayTask {
    int atvFlag = 1;  ///< the first or the second event
};
/// The barracks for soldiers of a kind.
struct ArmyRecruit {
    std::optional<SoldierType> soldier_type;
};
/// Into the city. In the city nothing happens, and nobody is called.
struct EnterMainCity {
    std::function<void()> callback;
};
/// Buys an item of which only some can be had a day.
struct BuyLimitedItem {
    std::string item;
    std::function<void(bool vipActive)> callback;  ///< in place of the usual dialog, when there are some left
};

/// The one way to every feature, from wherever the player stands. A closed feature says what it needs; what
/// stands in the city waits until he is there.
///
///     gJumpEntryMgr->goTo("guild");
///     gJumpEntryMgr->goTo(SevenDayTask{.atvFlag = 2});
class JumpEntryMgr : public ModuleBase {
public:
    void init() override;

    /// By a key of the config tables. An unknown one leads nowhere.
    void goTo(std::string_view key, const Data& params = {});
    void goTo(const SevenDayTask& way);
    void goTo(const ArmyRecruit& way);
    void goTo(const EnterMainCity& way);
    void goTo(const BuyLimitedItem& way);
    /// By a number of the item table, which tells where an item comes from.
    void accessRoute(int code, const BuyLimitedItem& wanted = {});

    /// As far as ways are concerned: a walk through the city whose files are missing counts as the city.
    SceneId getSceneId() const;

    /// Acts in the city. A newer wish for the same way takes the place of one that still waits.
    void inCity(const std::string& way, std::function<void()> act);
    /// Asks the server for the player's guild, then calls. Who has just been let in is welcomed there
    /// instead.
    void withFreshGuild(std::function<void()> show) const;

private:
    std::map<std::string, std::function<void()>> waiting_;
};

inline constexpr Module<JumpEntryMgr> gJumpEntryMgr;
