#pragma once

#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <string>

struct MainCity_Increase {
    static constexpr HttpProxyCode action{"MainCity_Increase"};
    struct Answer {
        Data buff_info;
        Data soldierCave;
    };
};
struct MainCity_UseBuff {
    static constexpr HttpProxyCode action{"MainCity_UseBuff"};
    std::string buffId;
    Data fields() const { return Data::map({{"buffId", buffId}}); }
    struct Answer {
        Data buff_info;
    };
};
struct MainCity_Info {
    static constexpr HttpProxyCode action{"MainCity_Info"};
    using Answer = Data;
};

/// The boosts that run in the city, among them the shield that keeps attackers away.
class HCityIncreaseCommand : public HCommandBase {
public:
    struct Increase {
        Data buff_info = Data::map();  ///< records with an `endTime`, by the items that have begun them
        Data soldierCave = 0;          ///< {"time_id", "end_time", "soldier"} while somebody hides
    };

    HCityIncreaseCommand();

    const Increase& getData() const { return data_; }
    bool checkHaveShield() const;
    /// The player gives it up.
    void cleanShieldData();

    void handleMsg(const Reply<MainCity_Increase>& reply);
    void handleMsg(const Reply<MainCity_UseBuff>& reply);
    void handleMsg(const Reply<MainCity_Info>& reply);
    void handleRefusal(const Reply<MainCity_Increase>& reply);

private:
    void take(const Increase& told, double time);
    /// For the badge; again when the next boost ends.
    void countRunning();

    Increase data_;
    double toldAt_ = 0;  ///< on the server's clock
};

class HCityIncreaseProxy : public HttpProxyBase<HCityIncreaseCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void requestCityIncreaseData(RequestOptions options = {}) const;
    void requestUseIncreaseItem(const std::string& buffId) const;
    void requestCityInfo() const;
};
