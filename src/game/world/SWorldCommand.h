#pragma once

#include "game/world/marches/MarchRecords.h"
#include "net/gate/SCommandBase.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct Ack_Mass_Accelerate;
struct Ack_Synchro_Self_Soldier_Num;
struct Ack_Synchronize_Map_Data_Recv;

/// The shared world as the gate tells it: the cells in view, the marches on the map, the player's own marches
/// and the rallies of his guild.
class SWorldCommand : public SCommandBase {
public:
    /// By their ids. Screens may keep an entry, which goes on showing the present state.
    template <class Record>
    using ById = std::map<std::string, std::shared_ptr<Record>>;
    using Cells = std::map<std::string, MapDataStruct>;  ///< by the keys of their places

    SWorldCommand();

    const Cells& mapData() const { return mapData_; }
    /// What stands there; nothing on open land.
    std::optional<MapDataStruct> cellAt(MeshId place) const;
    const ById<MarchDataStruct>& marchData() const { return marchData_; }
    const ById<MarchQueueDataStruct>& marchQueueData() const { return marchQueueData_; }
    const ById<MassDataStruct>& massData() const { return massData_; }

    // --- What the map still has to show; it takes each thing once
    std::vector<MeshId> takeRemovedCells() { return std::exchange(removeMapData_, {}); }
    /// Cities that have come or gone.
    std::vector<MeshId> takeDeliveries();
    ById<MarchDataStruct> takeRemovedMarches() { return std::exchange(removeMarchData_, {}); }

    /// The map is no longer on the screen.
    void cleanData();
    /// The rally that has set out as this march is over.
    void updateMassData(const std::string& marchId);
    /// Own marches that have ended are forgotten. How many are left.
    int countMarches();

private:
    void listenToMap();
    void listenToMarches();
    void listenToRallies();
    void answerOthers();

    void onRecvSynchronizeMapData(const Ack_Synchronize_Map_Data_Recv& push);
    void onRecvCastlePointData(MeshId meshId);
    void onRecvMapMarch(const std::vector<MarchDataStruct>& marches);
    void onRecvSynchroMapMarch(const std::vector<MarchDataStruct>& marches);
    static void onRecvSynchroSelfSoldierNum(const Ack_Synchro_Self_Soldier_Num& troops);
    void onRecvMassAccelerate(const Ack_Mass_Accelerate& push);
    void takeOwnMarch(const MarchQueueDataStruct& march);

    Cells mapData_;
    std::vector<MeshId> removeMapData_;
    std::map<std::string, MeshId> deliveryMeshIdData_;
    ById<MarchDataStruct> marchData_, removeMarchData_;
    ById<MarchQueueDataStruct> marchQueueData_;
    ById<MassDataStruct> massData_;
};
