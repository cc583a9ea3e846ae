/*
 * Describes the requests about the king and the kingdom's thumbnail, one struct per request. Each
 * holds its `action`, and where it has parameters, `fields()` packs the members into a map under
 * the keys that are sent. The nested `Answer` is the type of the reply: empty for the orders, a
 * record for the requests that read. Two replies have a `read` of their own, since a table of
 * field names can't describe them.
 */
#pragma once

#include "game/world/WorldRecords.h"
#include "game/world/kingdom/KingdomRecords.h"
#include "net/http/GameNetwork.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

struct Get_King_View {
    static constexpr HttpProxyCode action{"Get_King_View_DATA"};
    std::optional<int> wonderId;
    std::optional<int> k;
    Data fields() const { return Data::map({{"wonderId", wonderId}, {"k", k}}); }
    using Answer = WonderViewDataStruct;
};
struct Read_King_Notice {
    static constexpr HttpProxyCode action{"Read_King_Notice"};
    std::optional<int> k;
    Data fields() const { return Data::map({{"k", k}}); }
    struct Answer {
        // May hold no text at all, which is not the same as an empty text, so test it before use.
        std::optional<std::string> message;
    };
};
struct Set_King_Notice {
    static constexpr HttpProxyCode action{"Set_King_Notice"};
    std::string msg;
    Data fields() const { return Data::map({{"msg", msg}}); }
    struct Answer {};
};

struct Read_King_Grant {
    static constexpr HttpProxyCode action{"Read_King_Grant"};
    std::optional<int> k;
    Data fields() const { return Data::map({{"k", k}}); }
    struct Answer {
        std::vector<KingdomGrantDataStruct> rewards;
    };
    // Needed because the grant ids are the keys of `rewards`, so no fixed field name could reach
    // them.
    static Answer read(const Data& info);
};
struct Set_King_Grant {
    static constexpr HttpProxyCode action{"Set_King_Grant"};
    // A number here, while titles and buffs are named by strings; `KingdomGrantView` converts its
    // row key before it asks.
    int id = 0;
    std::string uid;  ///< who gets it
    Data fields() const { return Data::map({{"id", id}, {"uid", uid}}); }
    struct Answer {};
};

struct Get_King_Title {
    static constexpr HttpProxyCode action{"Get_King_Title"};
    std::optional<int> k;
    Data fields() const { return Data::map({{"k", k}}); }
    struct Answer {
        std::vector<KingdomTitleDataStruct> titles;
    };
};
struct Set_King_Title {
    static constexpr HttpProxyCode action{"Set_King_Title"};
    std::string id;
    std::string uid;
    Data fields() const { return Data::map({{"id", id}, {"uid", uid}}); }
    struct Answer {};
};
struct Cancle_King_Title {
    // The spelling is part of the text that names the action, so it can't be corrected on this
    // side alone.
    static constexpr HttpProxyCode action{"Cancle_King_Title"};
    // No uid goes along: the title alone says what is taken back, whoever holds it.
    std::string id;
    Data fields() const { return Data::map({{"id", id}}); }
    struct Answer {};
};

struct Read_King_Enhance {
    static constexpr HttpProxyCode action{"Read_King_Enhance"};
    std::optional<int> k;
    Data fields() const { return Data::map({{"k", k}}); }
    struct Answer {
        std::optional<std::vector<KingEnchanceDataStruct>> enhance;
    };
};
struct Set_King_Enhance {
    static constexpr HttpProxyCode action{"Set_King_Enhance"};
    // Always carries a kingdom, unlike the request that reads the buffs, where it may be left out.
    int k = 0;
    std::string id;
    Data fields() const { return Data::map({{"k", k}, {"id", id}}); }
    struct Answer {};
};
struct King_Amnesty {
    static constexpr HttpProxyCode action{"King_Amnesty"};
    std::optional<int> k;
    Data fields() const { return Data::map({{"k", k}}); }
    struct Answer {};
};

/// Positions by what stands there.
using ThumbnailPlaces = std::map<std::string, std::vector<std::pair<int, MeshId>>>;
struct Thumbnail_Data {
    static constexpr HttpProxyCode action{"Thumbnail_Data"};
    struct Answer {
        double openTime = 0;
        int view = 0;  ///< 0 hides the guild's places
        ThumbnailPlaces pos;
    };
    static Answer read(const Data& info);
};
struct Thumbnail_Set_Guild_Data {
    static constexpr HttpProxyCode action{"Thumbnail_Set_Guild_Data"};
    int view = 0;
    Data fields() const { return Data::map({{"view", view}}); }
    struct Answer {};
};
