#pragma once

#include "game/city/BuildingCommand.h"
#include "net/http/HttpProxyBase.h"

#include <map>
#include <optional>
#include <string>

/// Who hides.
struct ShelteredArmy {
    int lord = 0;  ///< 0 when he stays out
    std::map<std::string, int> soldier;
};

struct Shelter_Soldiers {
    static constexpr HttpProxyCode action{"Shelter_Soldiers"};
    int time_id = 0;  ///< row of the sanctuary's table with the duration
    ShelteredArmy formation;
    Data fields() const;
    struct Answer {
        double end_time = 0;
    };
};
struct Shelter_Soldiers_GoBack {
    static constexpr HttpProxyCode action{"Shelter_Soldiers_GoBack"};
    struct Answer {};
};

/// The sanctuary, where lord and soldiers are safe for a while.
class HSanctuaryCommand : public BuildingCommand {
public:
    struct Shelter {
        double endTime = 0;  ///< on the server's clock
        ShelteredArmy formation;
        int time_id = 0;
    };

    HSanctuaryCommand();

    /// Nothing while nobody hides.
    const std::optional<Shelter>& getData() const { return sanctuaryData_; }
    /// As the basic info has it; without a record nobody hides.
    void setShelterSoldiersData(const Data& record);

    void handleMsg(const Reply<Shelter_Soldiers>& reply);
    void handleMsg(const Reply<Shelter_Soldiers_GoBack>& reply);

private:
    /// At the end of their time they are called like by the player, which also holds for a time that has
    /// ended between two logins.
    void callAtEnd();

    std::optional<Shelter> sanctuaryData_;
};

class HSanctuaryProxy : public HttpProxyBase<HSanctuaryCommand> {
public:
    using HttpProxyBase::HttpProxyBase;
    void requestShelterSoldiers(int time_id, const ShelteredArmy& formation) const;
    void requestShelterSoldiersGoBack(RequestOptions options = {}) const;
};
