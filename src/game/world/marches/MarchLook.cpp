/*
 * Decides the colour of a march's line, whether the player's side has a part in it, and which
 * figure walks along it. MarchLook::of compares the march with the player first and then with his
 * guild, and the first match settles the colour. The figure comes from the march's type or, for
 * types without a figure of their own, from the army's size in the player's queue.
 */
#include "game/world/marches/MarchLook.h"

#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWorldCommand.h"
#include "net/ProxyManager.h"

namespace {

using enum March_Type;

/// From so many soldiers on, an army of the player looks the part.
constexpr int seniorArmy = 5000;

March_Line_Type colourOfOwn(const MarchDataStruct& march) {
    // The way back outranks the type, so even a returning scout is Wathet.
    if (march.state == March_State::Back) return March_Line_Type::Wathet;
    if (march.type == MARCH_TP_RALLY_ATK) return March_Line_Type::Orange;
    return march.type == MARCH_TP_SCOUT ? March_Line_Type::Orange_2 : March_Line_Type::Green;
}

MarchFigure figureOf(const MarchDataStruct& march) {
    switch (march.type) {
        case MARCH_TP_TRANSPORT:
            return MarchFigure::Truck;
        case MARCH_TP_SCOUT:
            return MarchFigure::Investigation;
        case MARCH_TP_NPC:
            return MarchFigure::CreepMarch;
        case MARCH_TP_LORD_BACK:
            return MarchFigure::LordGoHome;
        case MARCH_TP_RALLY_ATK:
            return MarchFigure::MassWalkAction;
        default:
            break;
    }
    // A march that isn't in this queue is Ordinary whatever its size; one in it is Senior at 5000
    // but not at 4999.
    const auto& own = _GPSC<SWorldCommand>()->marchQueueData();
    const auto found = own.find(march.marchId);
    return found != own.end() && found->second->legionScale >= seniorArmy ? MarchFigure::Senior
                                                                          : MarchFigure::Ordinary;
}

}  // namespace

MarchLook MarchLook::of(const MarchDataStruct& march) {
    const std::string& self = _GPHC<HWorldCommand>()->getUserUidk();
    const std::string guild = ask(OwnGuildId{}).value_or("");
    const MarchFigure figure = figureOf(march);
    if (march.uid == self) return {colourOfOwn(march), true, figure};
    if (march.dstUid == self && !self.empty()) return {March_Line_Type::Red, true, figure};
    // A player without a guild has an empty id here, which would otherwise match marches that have
    // no guild either.
    const bool isGuilds = !guild.empty() && march.guildId == guild;
    if (march.type == MARCH_TP_RALLY_ATK) return {March_Line_Type::Orange, isGuilds, figure};
    return {isGuilds ? March_Line_Type::Blue : March_Line_Type::White, isGuilds, figure};
}
