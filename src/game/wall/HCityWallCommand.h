#pragma once

#include "game/city/BuildingCommand.h"
#include "game/city/CityRecords.h"
#include "game/wall/WallActions.h"
#include "net/http/HttpProxyBase.h"

#include <array>
#include <utility>

/// The city wall: how much it can still bear, whether it burns, and its traps.
class HCityWallCommand : public BuildingCommand {
public:
    /// Times are seconds on the server's clock.
    struct State {
        double hp = 0;     ///< as the server has told it
        double useHp = 0;  ///< now
        double max_hp = 0;
        double wall_def = 0;
        int fire_type = 0;           ///< 2: it burns until `fire_end_time`
        double fire_begin_time = 0;  ///< when the player first heard of this fire
        double fire_end_time = 0;
        double recovery_end_time = 0;  ///< when it can bear all again
    };
    struct Wall {
        State stateData;
        Data formation;  ///< of its defenders
        std::map<std::string, TrapsDataStruct> haveTraps;
        std::optional<TrapWork> trainData;     ///< traps that are being built
        std::optional<TrapWork> recoveryData;  ///< … and repaired
    };

    HCityWallCommand();

    /// The state as it is now.
    const State& getStateData();
    const Wall& getData() const { return data_; }
    bool isBurning() const;

    /// With the part "wall_data", as answer or basic info bring it.
    void setCityWallData(const Data& info);
    /// Something has been hurried: the wall by its id, a "repair" or "train" of traps. Anything else isn't
    /// meant for the wall.
    void hurry(const std::string& object, double end_time);
    void dropEndedTraining();

    void handleMsg(const Reply<City_Wall_View_Data>& reply);
    void handleMsg(const Reply<Train_Traps>& reply);
    void handleMsg(const Reply<Recovery_Traps>& reply);
    void handleMsg(const Reply<Destroy_Traps>& reply);
    void handleMsg(const Reply<Cancle_Train_Traps>& reply);
    void handleMsg(const Reply<Cancle_Recovery_Traps>& reply);

private:
    void takeState(const Data& wall_info);
    void takeTraps(const Data& traps_list);
    /// The training and the repair of traps, by the names under which items hurry them.
    using Works = std::array<std::pair<const char*, std::optional<TrapWork>&>, 2>;
    Works works();
    /// Asks for the traps when a work ends, on whatever screen the player is.
    void awaitWorks();

    Wall data_;
};

class HCityWallProxy : public HttpProxyBase<HCityWallCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void requestCityWallData(RequestOptions options = {}) const;
    void requestTrainTraps(const std::string& id, int num, bool quick) const;
    void requestRecoveryTraps(const TrapCounts& traps_list, bool quick) const;
    void requestDestoryTraps(const std::string& id, int num) const;
    void requestCancleTrainTraps() const;
    void requestCancleRecoveryTraps() const;
};
