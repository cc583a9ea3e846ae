#pragma once

#include "base/Data.h"
#include "core/tables/Cost.h"

#include <cstdint>
#include <optional>
#include <string>

/// The login's request again, by which the server counts a day that has begun in the open game.
struct CountLoginDay {
    static constexpr auto action = "IndexAction.run";
    using Answer = Data;
};

struct ClaimNoviceLogin {
    static constexpr auto action = "FeedAction.getNoobReward";
    int day = 0;
    Data fields() const { return Data::map({{"index", day}}); }
    struct Answer {};
};

/// A hero who comes with a gift: a new one, or soul stones for a player who has him.
struct GivenHero {
    std::string hero_idu, id;  ///< of a new one
    std::int64_t sword = 0;
    std::string hero;  ///< whose soul stones these are
    int num = 0;
};

/// Its items come as counts of the bag, like those of any answer.
struct ClaimTotalLogin {
    static constexpr auto action = "FeedAction.getAccuLoginReward";
    int row = 0;
    Data fields() const { return Data::map({{"index", row}}); }
    struct Answer {
        std::optional<GivenHero> h_list;
    };
};

struct ClaimFirstPayGift {
    static constexpr auto action = "FeedAction.getFirstPayReward";
    struct Answer {
        bool to_soul = false;  ///< the player had the hero
        std::int64_t sword = 0;
    };
};

struct ViewWeekPayment {
    static constexpr auto action = "FeedAction.viewWeekAccumulated";
    using Answer = Data;
};

struct ClaimWeekPayment {
    static constexpr auto action = "FeedAction.getWeekAccumulated";
    int index = 0;
    Data fields() const { return Data::map({{"index", index}}); }
    struct Answer {
        Amounts<double> item_list;
    };
};
