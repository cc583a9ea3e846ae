#pragma once

#include "game/activity/ActivityRecords.h"

#include <optional>
#include <string_view>
#include <vector>

/// The timed events, by the keys of the server and of the function table.
namespace activity {
inline constexpr std::string_view arena = "ARENA", dungeon = "DUNGEON", crossArena = "CROSS_ARENA",
                                  expedition = "EXPEDITION_A", worldBoss = "WORLDBOSS",
                                  guildBoss = "UNIONBARRIER", personalPoints = "PERSONAL_ACTIVITY";
}

/// Who looks at the events.
struct ActivityViewer {
    int lordLv = 0;
    bool isGuildMember = false;
    double now = 0;  ///< on the server's clock
};

/// What the hub shows of an event. Times are on the server's clock.
struct ActivityCard {
    enum class State { Locked, Idle, Ready, Closed };

    State state = State::Closed;
    int lv = 0;                     ///< from which a locked one opens
    std::optional<double> end;      ///< of the present phase
    bool isBossThere = false;       ///< a boss can be fought until then; else he comes then
    std::optional<double> revival;  ///< when the player may fight the guild's boss again

    /// `since` is when the server has sent the row.
    ActivityCard(const ActivityRow& row, double since, const ActivityViewer& viewer);
};

/// The events that this edition has, the open ones first, then by their weights.
std::vector<const ActivityRow*> sortedActivities(const ActivityRows& rows);
