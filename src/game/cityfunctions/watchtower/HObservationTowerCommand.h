#pragma once

#include "game/city/BuildingCommand.h"
#include "game/city/CityRecords.h"
#include "net/http/HttpProxyBase.h"

#include <optional>
#include <set>
#include <string>
#include <utility>
#include <vector>

struct Get_Observation_Tower {
    static constexpr HttpProxyCode action{"GET_All_ObservationTower_Data"};
    struct Answer {
        std::optional<std::vector<ObservationTowerDataStruct>> log;
    };
};

/// What the watchtower sees coming.
class HObservationTowerCommand : public BuildingCommand {
public:
    struct Tower {
        std::vector<ObservationTowerDataStruct> info;
    };
    /// The sign on the main screen.
    struct Prompt {
        double promptTime = 0;  ///< until then it stands, on the server's clock
        ObservationTower_Type type{};
    };

    HObservationTowerCommand();

    const Tower& getData() const { return data_; }
    const Prompt& getPromptData() const { return prompt_; }
    void setPromptData(ObservationTower_Type type, double time);

    /// The time of some march is over. Asks what has become of all that have arrived, once for each, though
    /// the server may go on listing it.
    void askAfterArrival();

    void handleMsg(const Reply<Get_Observation_Tower>& reply);

private:
    Tower data_;
    std::set<std::pair<std::string, double>> arrived_;  ///< those asked after
    Prompt prompt_;
};

class HObservationTowerProxy : public HttpProxyBase<HObservationTowerCommand> {
public:
    using HttpProxyBase::HttpProxyBase;
    void requestAllData() const;
};
