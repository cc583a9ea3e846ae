#pragma once

#include "core/player/User.h"
#include "game/gm/GmRecords.h"
#include "ui/scenes/MgrBase.h"

#include <functional>
#include <string>

/// The developers' requests to the game server. A refusal is shown, and nobody is called then.
class GmMgr : public MgrBase {
public:
    void getServerInfo(std::function<void(const ServerInfo&)> callback = {});

    // --- In developers' builds only, and for accounts that the server knows as a developer's
    /// Gives the player so much of an item or currency, and calls back when it is booked.
    void addProps(const std::string& item, double count, std::function<void()> added);
    void addSoldier(const std::string& soldier, double count, std::function<void()> added);
};

inline constexpr Module<GmMgr> gGmMgr;
