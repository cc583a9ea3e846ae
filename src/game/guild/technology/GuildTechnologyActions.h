#pragma once

#include "net/http/GameNetwork.h"

#include <optional>
#include <string>
#include <vector>

// The guild's technologies, and the store for the honour that they bring.

struct GuildStoreRecord {
    Data item_list = Data::list();
    double refreshTime = 0;  ///< new goods come then, on the server's clock
    double honor_num = 0;
    double r_need_honor = 0;  ///< for new goods at once
    std::string rand_type;    ///< the kind of the present goods
};
struct Group_Store {
    static constexpr auto action = "GroupAction.groupStore";
    using Answer = GuildStoreRecord;
    static Answer read(const Data& info);
};
struct Refresh_Store {
    static constexpr auto action = "GroupAction.refreshStore";
    using Answer = GuildStoreRecord;
    static Answer read(const Data& info) { return Group_Store::read(info); }
};

struct GuildTech {
    std::string id;
    int lv = 0;
    double exp = 0;  ///< within the level
};
struct GuildTechView {
    std::vector<GuildTech> baseScience, battleScience, advanceScience;
    Data need_item = Data::map();  ///< what the next gift to each technology takes
    double honor = 0, score = 0, group_score = 0;
    double cool_time = 0;
    int cool_cd = 0;          ///< 1 while the player has to wait before he gives again
    double up_cool_time = 0;  ///< seconds, as the answer told
    std::string up_tech_id;

    /// Null when the guild doesn't have it.
    GuildTech* find(std::string_view id);
};
struct Tech_View {
    static constexpr auto action = "GroupAction.techView";
    using Answer = GuildTechView;
};
struct To_Donate {
    static constexpr auto action = "GroupAction.doDonate";
    std::string tech_id;
    int type = 1;
    Data fields() const { return Data::map({{"tech_id", tech_id}, {"type", type}}); }
    struct Answer {
        Data need_item;  ///< nothing when the player has to wait first
        double honor = 0, score = 0, group_score = 0;
        double cool_time = 0;
        std::string tech_id;
        double tech_exp = 0;
    };
};
struct Cancel_Donate_Time {
    static constexpr auto action = "GroupAction.cancelDonateTime";
    struct Answer {};
};
struct Tech_Upgrade {
    static constexpr auto action = "GroupAction.techUpgrade";
    std::string tech_id;
    Data fields() const { return Data::map({{"tech_id", tech_id}}); }
    struct Answer {
        double up_cool_time = 0;
        std::string up_tech_id;
        Data need_item;
    };
};

struct GuildDonor {
    std::string name;
    double num = 0;
};
struct GuildDonateRank {
    static constexpr auto action = "GroupAction.donateRank";
    enum Type { Now = 1, History = 2 } type = Now;
    Data fields() const { return Data::map({{"type", type}}); }
    using Answer = std::vector<GuildDonor>;  ///< the most generous first
    static Answer read(const Data& info);
};
struct GuildDonateRanking {
    static constexpr auto action = "GroupAction.donateRanking";
    int type = 1;
    Data fields() const { return Data::map({{"type", type}}); }
    using Answer = Data;
    static Data read(const Data& info) { return info["donate_rank"]; }
};
