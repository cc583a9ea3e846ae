#pragma once

#include "net/http/HCommandBase.h"
#include "net/http/HttpProxyBase.h"

#include <functional>
#include <string>

/// City, soldiers and more in one answer.
struct Combien_GetMainCity {
    static constexpr HttpProxyCode action{"Combien_GetMainCity"};
    struct Answer {
        Data city_info;
        Data soldier_list;
        Data daily_task;
        Data lord_sword;
    };
};
struct Guide_AutoCollectRes {
    static constexpr HttpProxyCode action{"Guide_AutoCollectRes"};
    struct Answer {};
};
struct Chat_Translate {
    static constexpr HttpProxyCode action{"Chat_Translate"};
    std::string msgId;
    std::string content;
    std::string tolang;
    Data fields() const { return Data::map({{"msgId", msgId}, {"content", content}, {"tolang", tolang}}); }
    struct Answer {
        std::string msgId;
        std::string content;
    };
};
struct SetGuideStatistics {
    static constexpr HttpProxyCode action{"SetGuideStatistics"};
    Data data_json;
    Data fields() const { return Data::map({{"data_json", data_json}}); }
    struct Answer {};
};
struct GetGuideReward {
    static constexpr HttpProxyCode action{"GetGuideReward"};
    struct Answer {};
};
struct RequestNotice {
    static constexpr HttpProxyCode action{"RequestNotice"};
    static constexpr bool beforeLogin = true;
    std::string lang;
    bool isOpen = false;  ///< the player wants to read it now
    Data fields() const { return Data::map({{"lang", lang}}); }
    struct Answer {
        std::string content;
        double start_time = 0, end_time = 0;  ///< on the server's clock
    };
};

/// What belongs to no single feature: the record of the whole city, the notice at the login, translations,
/// and the first steps of new players.
class HManagerCommand : public HCommandBase {
public:
    /// Bound: `showNotice` is true while there is a notice.
    HManagerCommand();

    /// A battle answers with the city, too.
    void setCombienMainCityInBattleEnd(const Data& info, double time);

    void handleMsg(const Reply<Combien_GetMainCity>& reply);
    void handleMsg(const Reply<Guide_AutoCollectRes>&) {}
    void handleMsg(const Reply<Chat_Translate>& reply);
    void handleMsg(const Reply<SetGuideStatistics>&) {}
    void handleMsg(const Reply<GetGuideReward>&) {}
    void handleMsg(const Reply<RequestNotice>& reply);
    void handleRefusal(const Reply<Combien_GetMainCity>& reply);
};

class HManagerProxy : public HttpProxyBase<HManagerCommand> {
public:
    using HttpProxyBase::HttpProxyBase;

    void combieGetMainCity() const;
    void guideAutoCollectRes() const;
    void wordTranslate(const std::string& msgId, const std::string& content, const std::string& toLang) const;
    /// By a public service. Nothing comes back when it gives no translation.
    void wordTranslateByClient(const Scope& owner, const std::string& content, const std::string& toLang,
                               std::function<void(const Data& answer)> translated) const;
    void setGuideStatistics(const Data& record) const;
    void getGuideReward() const;
    void requestNotice(bool isOpen = false) const;
};
