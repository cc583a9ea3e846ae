#pragma once

#include "game/army/barracks/BarracksActions.h"
#include "game/city/CityRecords.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

/// The player's army at home: barracks, soldiers and what is being trained.
class HBarracksCommand : public HCommandBase {
public:
    struct Barracks {
        std::map<std::string, BarrackDataStruct> barracksData;  ///< by the ids of the buildings
        std::map<std::string, SoldierDataStruct> soldierData;   ///< by their kinds
        std::map<std::string, SoldierTrainQueueDataStruct> soldierTrainQueue;  ///< one for each kind
    };

    HBarracksCommand();

    const Barracks& getData() const { return data_; }
    const std::map<std::string, BarrackDataStruct>& getBarracksData() const { return data_.barracksData; }
    void addBarracksData(const std::string& idu, const std::string& build_id, int build_lv);
    void setBarrackLv(const std::string& build_id, int lv);

    /// Buildings and trainings, as the basic info lists them.
    void takeBuildings(const Data& building_list);
    /// Kinds that are not in the list keep their counts.
    void onReceiveSoldierData(const Data& soldier_list);
    /// So many more, without asking the server.
    void addSoldierNumById(const std::string& id, int num);
    /// From the gate: the counts of one kind have changed.
    void updateSoldier(const Data& record);
    /// Somebody has hurried the training of this building.
    void hurryTraining(const std::string& idu, double end_time);

    void handleMsg(const Reply<Train_Soldier>& reply);
    void handleMsg(const Reply<Finish_Training>& reply);
    void handleMsg(const Reply<Get_User_Soldier>& reply);
    void handleMsg(const Reply<Fire_Soldier>& reply);
    void handleMsg(const Reply<Train_Soldier_View>&) {}

private:
    Barracks data_;
};

class HBarracksProxy : public HttpProxyBase<HBarracksCommand> {
public:
    explicit HBarracksProxy(HBarracksCommand& command);

    void requestTrainSoldier(const std::string& build_idu, const std::string& soldier_id, int num_soldier,
                             bool quick) const;
    /// With `atOnce` a running training ends now; otherwise one whose time is over is collected.
    void requestTrainSoldierFinsh(const std::string& build_idu, bool atOnce) const;
    void requestSoldierInfo() const;
    void requestFireSoldier(const std::string& soldier_id, int num_soldier,
                            std::optional<int> type = {}) const;
    void requestBarracksViewData(const std::string& build_idu) const;
};
