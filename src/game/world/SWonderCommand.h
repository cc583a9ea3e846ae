/*
 * Declares the store of garrisons and the proxy that sends requests about them. Readers get the
 * map as const, so it changes through the pushes that the constructor subscribes to, or through
 * hurry().
 */
#pragma once

#include "game/world/marches/MarchRecords.h"
#include "net/gate/ProxyBase.h"
#include "net/gate/SCommandBase.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

/// The armies that stand at the wonders of the map.
class SWonderCommand : public SCommandBase {
public:
    struct Garrison {
        // Empty when the last full push named no leader, or while only updates have come.
        std::optional<MassPublisherDataStruct> publisher;  ///< who leads them
        std::vector<MassParticipantDataStruct> participant;
    };

    SWonderCommand();

    const std::map<int, Garrison>& wonderArmyData() const { return wonderArmyData_; }
    /// The marches of a player to wonders arrive earlier.
    void hurry(const std::string& uid, double endTime);

private:
    std::map<int, Garrison> wonderArmyData_;
};

class SWonderProxy : public ProxyBase<SWonderCommand> {
public:
    using ProxyBase::ProxyBase;

    void requestWonderArmyData(int kingdom, int wonderId) const;
    // The result of an order must be looked at, unlike the plain request for data above, which
    // returns nothing.
    [[nodiscard]] bool requestWonderRepatriateArmy(int kingdom, int wonderId, const std::string& uid) const;
    [[nodiscard]] bool requestWonderDissolution(int kingdom, int wonderId) const;
    [[nodiscard]] bool requestWonderWithdrawBySelf(int kingdom, int wonderId, const std::string& uid) const;
    [[nodiscard]] bool requestWonderChangeLeader(int kingdom, int wonderId) const;
};
