/*
 * Describes the calls to the server for help, the goddess, the shop and gifts, one type for each
 * call. `action` names the call, the members and `fields()` are what is sent, and `Answer` is what
 * comes back. Answers that don't fit a plain table of fields have their own `read`. The guild's
 * command gets both sides in a `Reply`, as `asked` and `answer`, so it can still tell which
 * request or gift a reply is about.
 */
#pragma once

#include "game/guild/GuildRecords.h"
#include "net/http/GameNetwork.h"

#include <optional>
#include <string>
#include <vector>

// What a guild does for its members: help, the goddess, gifts and the shop.

struct Get_Guild_Help_List {
    static constexpr HttpProxyCode action{"GET_GUILD_HELP_LIST"};
    struct Answer {
        double god_exp = 1;
        int god_lv = 1;
        double cd_time = 0;  ///< seconds from now
        Data help_list;
    };
};
struct Help_All {
    static constexpr HttpProxyCode action{"Help_All"};
    struct Answer {};
};
// `fid` is the member who asked and `build_idu` the `idu` of the request. With the type they pick
// out one request, and the same three remove it from the list after success.
struct Help_One {
    static constexpr HttpProxyCode action{"Help_One"};
    std::string fid;
    G_H_Help type{};
    std::string build_idu;
    Data fields() const { return Data::map({{"fid", fid}, {"type", type}, {"build_idu", build_idu}}); }
    struct Answer {};
};
struct Ask_Guild_Help {
    static constexpr auto action = "GroupAction.askGroupHelp";
    G_H_Help type{};
    // A number here, while `Help_One` sends the `idu` of a listed request as text.
    int build_idu = 0;
    Data fields() const { return Data::map({{"type", type}, {"build_idu", build_idu}}); }
    struct Answer {};
};
struct All_Help_Log {
    static constexpr HttpProxyCode action{"All_Help_Log"};
    using Answer = Data;
};
struct Raise_Goddess {
    static constexpr HttpProxyCode action{"LV_UP_GODNESS"};
    struct Answer {
        Get_Guild_Help_List::Answer goddess;
        // Empty if the reply doesn't tell, which is different from 0 diamonds left.
        std::optional<double> D;  ///< the diamonds that are left
    };
    static Answer read(const Data& info);
};

struct Buy_Guild_Item {
    static constexpr HttpProxyCode action{"Buy_Guild_Item"};
    std::string itemid;
    int buy_num = 1;
    Data fields() const { return Data::map({{"itemid", itemid}, {"buy_num", buy_num}}); }
    using Answer = Data;
};

// --- Gifts, by their `giftId` and `type`

struct Guild_Gift_View {
    static constexpr HttpProxyCode action{"Guild_Gift_View"};
    using Answer = std::vector<GuildGiftDataStruct>;
    static Answer read(const Data& info) { return readGuildGifts(info["data"]); }
};
struct Delete_Guild_Gift {
    static constexpr HttpProxyCode action{"Delete_Guild_Gift_One"};
    // `index` is the gift's `giftId`, not a place in the list; after the reply the gift is removed
    // by it.
    std::string index, type;
    Data fields() const { return Data::map({{"index", index}, {"type", type}}); }
    struct Answer {};
};
struct Delete_All_Guild_Gifts {
    static constexpr HttpProxyCode action{"Delete_Guild_Gift_All"};
    struct Answer {};
};
struct Open_Guild_Gift {
    static constexpr HttpProxyCode action{"Open_Guild_Gift"};
    std::string index, type;
    Data fields() const { return Data::map({{"index", index}, {"type", type}}); }
    struct Answer {
        Data reward_list;  ///< counts by their codes
    };
};
// The answer has the form of `Guild_Gift_View`, a list of gifts under `data`, so a change to that
// reading applies here too.
struct Open_All_Guild_Gifts {
    static constexpr HttpProxyCode action{"Open_All_Guild_Gift"};
    using Answer = Guild_Gift_View::Answer;
    static Answer read(const Data& info) { return Guild_Gift_View::read(info); }
};
