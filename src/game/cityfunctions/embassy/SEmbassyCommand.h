#pragma once

#include "game/army/ArmyRecords.h"
#include "game/city/CityRecords.h"
#include "net/gate/ProxyBase.h"
#include "net/gate/SCommandBase.h"

#include <optional>

/// Soldiers of others who help in the player's city, and his own who help elsewhere.
class SEmbassyCommand : public SCommandBase {
public:
    /// Bound: `haveArmy` is true while there are soldiers of either kind.
    SEmbassyCommand();

    const FormationDataStruct& refinForceFormation() const { return refinForceFormation_; }
    const FormationDataStruct& stationFormation() const { return stationFormation_; }
    /// Where the player's lord is; nothing while he is at home.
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
    enum Repatriate { SendHome = 1, CallBack = 2 };  ///< those of others, and the player's own

    void requestEmbassyData() const;
    void requestRepatriate(Repatriate type) const;
};
