/*
 * Describes the requests of the diamond factory, one struct for each. action names the server's
 * call, fields() gives the parameters where there are some, and read() turns the raw reply into an
 * Answer. DiamondFactoryMgr sends them and stores what comes back.
 */
#pragma once

#include "base/Data.h"
#include "core/tables/Cost.h"
#include "game/cityfunctions/factory/FactoryRecords.h"

#include <map>
#include <set>
#include <string>

struct ViewFactory {
    static constexpr auto action = "FriendAction.giftView";
    struct Answer {
        std::map<std::string, int> my_gift;
        std::map<std::string, FactoryGift> gift_list;
        FactoryFriends friends_list;
        Composition composition;
    };
    static Answer read(const Data& info);
};

// The empty Answer says nothing of the new composition, so DiamondFactoryMgr fetches the whole
// state after it.
struct CombineDiamond {
    static constexpr auto action = "FriendAction.combineDiamond";
    int type = 0;  ///< the number of the recipe
    Data fields() const { return Data::map({{"type", type}}); }
    struct Answer {};
};

/// The answer carries no `money`: the client adds the diamonds.
struct GetCombineDiamond {
    static constexpr auto action = "FriendAction.getCombineDiamond";
    struct Answer {
        int type = 0;
    };
    // The recipe's number is enough, since the client looks up the diamonds in factoryRecipes.
    static Answer read(const Data& info) { return {static_cast<int>(info["type"].whole())}; }
};

struct GetFriendGift {
    static constexpr auto action = "FriendAction.getGift";
    struct Answer {
        Amounts<double> item_list;
    };
    static Answer read(const Data& info);
};

struct SendFriendGift {
    static constexpr auto action = "FriendAction.sendGift";
    std::set<std::string> friends;
    Data fields() const;
    struct Answer {};
};
