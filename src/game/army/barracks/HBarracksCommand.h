#pragma once

#include "base/Signal.h"
#include "base/Undo.h"
#include "game/army/barracks/BarracksActions.h"
#include "game/city/CityRecords.h"
#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <functional>
#include <set>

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
    /// Emitted when a training begins or ends, or is being collected, and when soldiers are counted anew.
    Signal<> changed;

    // --- Trainings
    /// What these barracks train, or have trained and still hold; null for idle ones.
    const SoldierTrainQueueDataStruct* getTrainInfo(const std::string& idu) const;
    /// The timer that runs, in every scene, while these barracks train.
    std::string getTimerID(const std::string& idu) const;
    /// Somebody has hurried the training of this building.
    void hurryTraining(const std::string& idu, double end_time);
    /// Whether the request that ends this training is under way.
    bool isCollecting(const std::string& idu) const { return collecting_.contains(idu); }
    /// It is, as long as the request's callback holds the result.
    Undo markCollecting(const std::string& idu);

    // --- Soldiers
    bool hasHurtSoldier() const;
    /// Kinds that are not in the list keep their counts.
    void onReceiveSoldierData(const Data& soldier_list);
    /// So many more, without asking the server.
    void addSoldierNumById(const std::string& id, int num);
    /// From the gate: the counts of one kind have changed.
    void updateSoldier(const Data& record);

    void handleMsg(const Reply<Train_Soldier>& reply);
    void handleMsg(const Reply<Finish_Training>& reply);
    void handleMsg(const Reply<Get_User_Soldier>& reply);
    void handleMsg(const Reply<Train_Soldier_View>&) {}

private:
    /// The barracks as they stand now. A training moves with its barracks, and ends with it.
    void followBarracks();
    /// Those of a fresh city record replace the known ones.
    void takeTrainings();
    void beginTraining(const SoldierTrainQueueDataStruct& training);

    Barracks data_;
    std::set<std::string> collecting_;
};

class HBarracksProxy : public HttpProxyBase<HBarracksCommand> {
public:
    explicit HBarracksProxy(HBarracksCommand& command);

    void requestTrainSoldier(const std::string& build_idu, const std::string& soldier_id, int num_soldier,
                             bool quick) const;
    /// With `atOnce` a running training ends now; otherwise one whose time is over is collected.
    void requestTrainSoldierFinsh(const std::string& build_idu, bool atOnce) const;
    void requestSoldierInfo() const;
    /// Hears how many are left of those from whom the dismissal took.
    using Fired = std::function<void(const std::string& soldier_id, int left)>;
    void requestFireSoldier(const std::string& soldier_id, int num_soldier, std::optional<int> type = {},
                            Fired fired = {}) const;
    void requestBarracksViewData(const std::string& build_idu) const;
};
