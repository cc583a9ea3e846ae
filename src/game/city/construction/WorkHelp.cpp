/*
 * Decides whether a building has something the guild can help with, and sends the request. Both
 * public functions go through workOf, which prefers the building's own construction and turns to
 * the running research only for the institute. The building's can_get_help flag and the guild's
 * list of requests already made together keep a work from being offered twice.
 */
#include "game/city/construction/WorkHelp.h"

#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/help/GuildHelpMessages.h"
#include "game/research/TechnologyMessages.h"
#include "ui/screens/NotificationCenter.h"

namespace {

/// The work in the terms of the guild's list; nothing when the guild can't help with what the building does.
std::optional<HasAskedForHelp> workOf(const Building& building) {
    if (building.isWorkedOn()) return HasAskedForHelp{G_H_Help::Building, text::of(building.build_idu)};
    if (building.build_id != building::institute) return {};
    // No answer and an empty answer are treated alike: no research is running.
    const std::string research = ask(RunningResearch{}).value_or("");
    if (research.empty()) return {};
    return HasAskedForHelp{G_H_Help::Technology, research};
}

void reloadHelp(bool accepted) {
    if (accepted) tell(RequestGuildHelpList{});
}

}  // namespace

bool canAskForHelp(const Building& building) {
    if (!isInGuild() && !functions::bolUnlockByLordLv("UNION")) return false;
    const auto work = workOf(building);
    // The list is asked as well as the flag, so a work that is already on it is refused even if
    // the flag is still set.
    return work && building.can_get_help && !ask(HasAskedForHelp{*work}).value_or(false);
}

void askForHelp(Building& building) {
    const auto work = workOf(building);
    if (!work) return;
    // The flag is cleared before anything is sent, so whoever redraws on the change below no
    // longer finds the request on offer.
    building.can_get_help = false;
    building.changed();
    if (isInGuild()) {
        tell(AskGroupHelp{building.build_idu, work->type, reloadHelp});
    } else {
        _GSN(SHOW_GUILD_LIST_VIEW{});
        gCityMgr->openView(GuildJoinGoods{});
    }
}
