/*
 * Gives the game one typed method for each request to the gate about the world, so that callers
 * need not know message names or fields. Methods that return `bool` are orders whose result must
 * be looked at; the `void` ones only ask for data.
 */
#pragma once

#include "game/world/SWorldCommand.h"
#include "game/world/marches/MarchRecords.h"
#include "net/gate/ProxyBase.h"

#include <string>

/// Requests about the map, marches and rallies.
class SWorldProxy : public ProxyBase<SWorldCommand> {
public:
    explicit SWorldProxy(SWorldCommand& command);

    // Orders tell whether they have left: see `sendOrder`.

    // --- The map
    /// The cells around this one.
    void requestMapData(int f, int k, MeshId meshId) const;
    void requestMeshDetailedData(int k, int x, int y) const;
    void requestMapMeshDetailedData(int k, MeshId meshId) const;
    // The place is named without a kingdom, unlike the requests that take `k`.
    [[nodiscard]] bool requestDeliveryDesignPos(MeshId meshId, const std::string& itemId) const;
    [[nodiscard]] bool requestDeliveryRandPos() const;

    // --- Marches
    [[nodiscard]] bool requestLaunchMarch(const MarchOrder& order) const;
    // The caller picks the item that is spent, whereas `requestMarchRecall` always names the same
    // one.
    [[nodiscard]] bool requestMarchAccelerate(const std::string& mId, const std::string& itemId) const;
    [[nodiscard]] bool requestMarchRecall(const std::string& mId) const;
    [[nodiscard]] bool goBackCollectRes(int k, int x, int y) const;
    [[nodiscard]] bool goBackStationed(int k, int x, int y) const;
    [[nodiscard]] bool goBackReinforce(int k, int x, int y) const;
    [[nodiscard]] bool goBackCamp(int k, int x, int y) const;
    void requestGuildMemberReinforceData(int k, int x, int y) const;

    // --- Rallies
    void requestMassData() const;
    [[nodiscard]] bool requestCancleMass(const std::string& massId) const;
    // Needs both ids: the rally, and the participant in it who is meant.
    [[nodiscard]] bool requestPublisherRepatriate(const std::string& massId, const std::string& uid) const;
};
