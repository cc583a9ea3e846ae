#pragma once

#include "game/city/BuildingCommand.h"
#include "game/city/CityRecords.h"
#include "net/http/HttpProxyBase.h"

#include <map>
#include <optional>
#include <string>

struct Prison_View_Data {
    static constexpr HttpProxyCode action{"Prison_View_Data"};
    struct Answer {
        std::optional<std::vector<PrisonCellDataStrcut>> jailList;
    };
    static Answer read(const Data& info);
};
struct Prison_Release_Lord {
    static constexpr HttpProxyCode action{"Prison_Release_Lord"};
    std::string uid;
    Data fields() const { return Data::map({{"uid", uid}}); }
    struct Answer {};
};
/// What a prisoner has to pay.
struct Prison_Set_Ransom {
    static constexpr HttpProxyCode action{"Prison_Set_Ransom"};
    std::string uid;
    double num = 0;
    Data fields() const { return Data::map({{"uid", uid}, {"num", num}}); }
    struct Answer {};
};
struct Prison_Executed {
    static constexpr HttpProxyCode action{"Prison_Executed"};
    std::string uid;
    Data fields() const { return Data::map({{"uid", uid}}); }
    struct Answer {};
};

/// Lords of other players whom the player holds.
class HPrisonCommand : public BuildingCommand {
public:
    struct Prison {
        std::map<std::string, PrisonCellDataStrcut> prisonViewData;  ///< by uid
        int prisonerNums = 0;
    };

    /// Bound: `refershPrisonerNums` is true when the count has been written.
    HPrisonCommand();

    const Prison& getData() const { return data_; }
    int getPrisonerNums() const { return data_.prisonerNums; }
    void setPrisonerNums(int num);

    /// Nothing for somebody whom the player doesn't hold.
    const PrisonCellDataStrcut* findPrisoner(const std::string& uid) const;
    /// What the player waits for is over for some prisoner. Asks how it goes on with all whose time is over,
    /// once for each state of each of them.
    void askAfterEnd();

    void handleMsg(const Reply<Prison_View_Data>& reply);
    void handleMsg(const Reply<Prison_Release_Lord>& reply);
    void handleMsg(const Reply<Prison_Set_Ransom>& reply);
    void handleMsg(const Reply<Prison_Executed>& reply);

private:
    Prison data_;
    std::map<std::string, double> askedEnds_;  ///< by uid
};

class HPrisonProxy : public HttpProxyBase<HPrisonCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void requestPrisonViewData() const;
    void requestPrisonReleaseLord(const std::string& uid) const;
    void requestPrisonSetRansom(const std::string& uid, double num) const;
    void requestPrisonExecuted(const std::string& uid) const;
};
