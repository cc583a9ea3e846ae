#pragma once

#include "game/army/ArmyRecords.h"
#include "net/http/GameNetwork.h"

#include <map>
#include <optional>
#include <string>

struct Train_Soldier {
    static constexpr HttpProxyCode action{"TRAIN_SOLDIER"};
    std::string build_idu;
    std::string soldier_id;
    int num_soldier = 0;
    int quick = 0;  ///< 1: they are there at once
    Data fields() const;

    struct Answer {
        double end_time = 0;
    };
};

struct Finish_Training {
    static constexpr HttpProxyCode action{"TRAIN_SOLDIER_FINSH"};
    std::string build_idu;
    int type = 0;  ///< 1: before the time is over
    Data fields() const;

    struct Answer {
        std::string soldier_id;
        int num = 0;
    };
};

struct Get_User_Soldier {
    static constexpr HttpProxyCode action{"GET_USER_SOLDIER"};
    struct Answer {
        std::optional<std::map<std::string, SoldierDataStruct>> soldier_list;
    };
    static Answer read(const Data& info);
};

struct Fire_Soldier {
    static constexpr HttpProxyCode action{"FIRE_SOLDIER"};
    std::string soldier_id;
    int num_soldier = 0;
    std::optional<int> type;
    Data fields() const;
    struct Answer {};
};

struct Train_Soldier_View {
    static constexpr HttpProxyCode action{"TRAIN_SOLDIERVIEW"};
    std::string build_idu;
    Data fields() const { return Data::map({{"build_idu", build_idu}}); }
    struct Answer {};
};
