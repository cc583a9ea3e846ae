/*
 * Tells whose a thing on the map is and finds the player's army that stays on a cell. Both read
 * the present state at each call.
 */
#include "game/world/cells/Holders.h"

#include "core/messages/Questions.h"
#include "game/guild/GuildMessages.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWorldCommand.h"
#include "net/ProxyManager.h"

Holder holderOf(const std::string& uid, const std::string& guildId) {
    if (uid.empty() || uid == "0") return Holder::Nobody;
    if (uid == _GPHC<HWorldCommand>()->getUserUidk()) return Holder::Own;
    // Having no guild gives empty text, which must not match owners without one; they remain
    // strangers.
    const std::string guild = ask(OwnGuildId{}).value_or("");
    return guildId == guild && !guild.empty() ? Holder::Guild : Holder::Stranger;
}

std::optional<MarchQueueDataStruct> ownArmyAt(MeshId cell) {
    // The march is copied, so the result outlives changes to the queue.
    if (const SWorldCommand* world = _GPSC<SWorldCommand>())
        for (const auto& [id, march] : world->marchQueueData())
            if (march->state == March_State::Stay && march->endMeshId() == cell) return *march;
    return {};
}
