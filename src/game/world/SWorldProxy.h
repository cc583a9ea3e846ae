#pragma once

#include "game/world/SWorldCommand.h"
#include "game/world/marches/MarchRecords.h"
#include "net/gate/ProxyBase.h"

#include <string>

/// Requests about the map, marches and rallies.
class SWorldProxy : public ProxyBase<SWorldCommand> {
public:
    explicit SWorldProxy(SWorldCommand& command);

    // --- The map
    /// The cells around this one.
    void requestMapData(int f, int k, MeshId meshId) const;
    void requestMeshDetailedData(int k, int x, int y) const;
    void requestMapMeshDetailedData(int k, MeshId meshId) const;
    void requestDeliveryDesignPos(MeshId meshId, const std::string& itemId) const;
    void requestDeliveryRandPos() const;

    // --- Marches
    void requestLaunchMarch(const MarchOrder& order) const;
    void requestMarchAccelerate(const std::string& mId, const std::string& itemId) const;
    void requestMarchRecall(const std::string& mId) const;
    void goBackCollectRes(int k, int x, int y) const;
    void goBackStationed(int k, int x, int y) const;
    void goBackReinforce(int k, int x, int y) const;
    void goBackCamp(int k, int x, int y) const;
    void requestGuildMemberReinforceData(int k, int x, int y) const;

    // --- Rallies
    void requestMassData() const;
    void requestCancleMass(const std::string& massId) const;
    void requestPublisherRepatriate(const std::string& massId, const std::string& uid) const;
};
