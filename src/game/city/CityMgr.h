#pragma once

#include "core/player/User.h"
#include "game/city/BuildingNum.h"
#include "game/city/CityBuildings.h"
#include "game/city/CityRequests.h"
#include "game/city/construction/BuildOrders.h"
#include "game/city/construction/BuildQueues.h"
#include "game/city/harvest/ExpPool.h"
#include "game/city/harvest/HarvestQueue.h"
#include "ui/scenes/MgrBase.h"

/// The player's city, from the login on and in every scene. Its rooms:
class CityMgr : public MgrBase {
public:
    CityBuildings buildings;           ///< what stands where
    BuildQueues queues{buildings};     ///< what is being built
    CityRequests requests{buildings};  ///< what the player does there
    BuildOrders orders{requests, buildings, queues};
    HarvestQueue harvests{requests};
    ExpPool expPool{requests};

    void init() override;
    void onLogin(const LoginData& login, Done done) override;

    /// The city scene has entered. Everybody hears of it once, when the city stands.
    void enter();
    /// The record of the login serves once; later ones are asked for.
    void initData(bool noEnterEvent = false);
    /// It has been built at least once.
    bool inited() const { return inited_; }
    Signal<> built;  ///< emitted each time the city is built from a record
    /// Emitted in every scene when buildings have come or gone, or have another slot or level …
    Signal<> changed;
    /// … and after that for a record of the whole city. Its buildings tell of their trainings, cures and
    /// research.
    Signal<> renewed;
    /// The record alone, which builds the city anew.
    void getMainCity();

    int getCastleLv() const { return buildings.getBuildLvByIdu(1); }
    /// How many of each building the castle still allows.
    BuildingNum getBuildingNums() const;
    /// Everything but the costs is there for the next level.
    bool canUpgrade(const Building& building) const;
    /// So much of a resource is safe, with a warehouse or without.
    double getStoreLimit(const std::string& code) const;
    /// What the highest building of this id gives, with what the running game adds.
    Data getEffect(const std::string& build_id) const;
    /// What the running game adds there: "extra" of the warehouse, by the codes of resources, or
    /// "add_exp_speed_union" of the altar.
    void setBuildingExtra(const std::string& build_id, const std::string& name, const Data& value);
    /// An hour's production of each resource, and how much of it the producers can hold.
    struct Production {
        std::map<std::string, double> product, limit_product;
    };
    Production getResouceSpeed() const;
    /// How many wounded soldiers all hospitals together can take.
    int getHospitalTotalSoldierNum() const;
    /// What it costs to move a building.
    int getMoveNeedDiamond() const { return moveNeed_; }

private:
    void takeCity(const Data& city, double time);
    void enterCity(bool noEnterEvent);
    void tellEntered(bool noEnterEvent);
    void onWorkEnded(const Building& building);
    void markAskedHelp();
    void awaitBoostsEnd();

    int moveNeed_ = 0;
    Data extras_ = Data::map();  ///< to the effects of buildings, by their ids
    bool isRecordFresh_ = false;
    bool isAwaited_ = false;  ///< the player stands in the city, whose record has been asked for
    bool isEntryTold_ = false;
    bool hasEntered_ = false;
    bool inited_ = false;
    bool isGrowthChecked_ = false;
};

inline constexpr Module<CityMgr> gCityMgr;
