#pragma once

#include "game/army/ArmyRecords.h"
#include "game/city/CityRecords.h"
#include "net/gate/ProxyBase.h"
#include "net/gate/SCommandBase.h"

#include <optional>

/// Who of other lords is in the player's city: the soldiers who reinforce it, and a force that is stationed
/// there.
class SEmbassyCommand : public SCommandBase {
public:
    /// Bound: `haveArmy` is true while there are soldiers of either kind.
    SEmbassyCommand();

    const FormationDataStruct& refinForceFormation() const { return refinForceFormation_; }
    const FormationDataStruct& stationFormation() const { return stationFormation_; }
    /// The lord whose force is stationed. He is still told after it has gone.
    const std::optional<StationedLordDataStruct>& stationLordData() const { return stationLordData_; }

    void cleanReinforceData() { refinForceFormation_ = {}; }
    void cleanStationData() { stationFormation_ = {}; }

private:
    FormationDataStruct refinForceFormation_, stationFormation_;
    std::optional<StationedLordDataStruct> stationLordData_;
};

class SEmbassyProxy : public ProxyBase<SEmbassyCommand> {
public:
    using ProxyBase::ProxyBase;
    enum Repatriate { Reinforcements = 1, StationedForce = 2 };

    void requestEmbassyData() const;
    /// Sends them home.
    [[nodiscard]] bool requestRepatriate(Repatriate type) const;
};
