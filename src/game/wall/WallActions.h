/*
 * Describes the wall's requests to the server: each struct holds the name of its action and, as
 * Answer, what is read back. Those that send values of their own build them in fields(); the view
 * and the two cancellations send none. The keys of the answers are listed in the fieldsOf tables.
 */
#pragma once

#include "game/wall/WallRecords.h"
#include "net/http/GameNetwork.h"

#include <optional>
#include <string>

struct City_Wall_View_Data {
    static constexpr HttpProxyCode action{"City_Wall_View_Data"};
    struct Answer {
        Data wall_data;
    };
};

struct Train_Traps {
    static constexpr HttpProxyCode action{"Train_Traps"};
    std::string id;
    int num = 0;
    int quick = 0;  ///< 1: they are there at once
    Data fields() const { return Data::map({{"id", id}, {"num", num}, {"quick", quick}}); }
    struct Answer {
        Data traps_list;  ///< the stock, after `quick`
        TrapWork train_data;
    };
};

struct Recovery_Traps {
    static constexpr HttpProxyCode action{"Recovery_Traps"};
    TrapCounts traps_list;
    int quick = 0;
    Data fields() const;
    struct Answer {
        // Optional, unlike `train_data` of the training, so an answer without a repair can be told
        // from one with an empty repair.
        std::optional<TrapWork> repair_data;
    };
};

struct Destroy_Traps {
    static constexpr HttpProxyCode action{"Destroy_Traps"};
    std::string id;
    int num = 0;
    Data fields() const { return Data::map({{"id", id}, {"num", num}}); }
    struct Answer {};
};

struct Cancle_Train_Traps {
    static constexpr HttpProxyCode action{"Cancle_Train_Traps"};
    struct Answer {};
};
struct Cancle_Recovery_Traps {
    static constexpr HttpProxyCode action{"Cancle_Recovery_Traps"};
    struct Answer {};
};
