/*
 * Describes the requests about training and soldiers, each as an action code with the fields to
 * send and the shape of the answer. Answers are filled through `fieldsOf` or through a static
 * `read` where one is declared.
 */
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
    // A number rather than a bool, as it is sent this way; a bool given to it becomes 0 or 1.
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
        // Keyed by a string for each soldier record; unset when the reply brings no list.
        std::optional<std::map<std::string, SoldierDataStruct>> soldier_list;
    };
    static Answer read(const Data& info);
};

struct Fire_Soldier {
    static constexpr HttpProxyCode action{"FIRE_SOLDIER"};
    std::string soldier_id;
    int num_soldier = 0;
    std::optional<int> type;  ///< unset: they stand by
    static constexpr int ofTheWounded = 1;
    Data fields() const;

    struct Answer {
        double curetime_cd = 0;  ///< seconds that the hospital still needs
    };
    // Reads the one field directly, so it can be used on the data of a refusal as well.
    static Answer read(const Data& info) { return {info["curetime_cd"].number()}; }
};
/// Also a refusal tells how long the hospital heals.
template <>
struct Reply<Fire_Soldier> {
    // The request is kept with its reply, so a handler can see which soldiers and what `type` were
    // asked for. This specialization must be declared before the first use of
    // `Reply<Fire_Soldier>`.
    Fire_Soldier asked;
    std::string action, msg;
    double time = 0;
    bool hasInfo = false;
    Fire_Soldier::Answer answer{};

    // Tells whether data came, not whether the request was accepted; for that, `action` and `msg`
    // are there.
    explicit operator bool() const { return hasInfo; }
};

struct Train_Soldier_View {
    static constexpr HttpProxyCode action{"TRAIN_SOLDIERVIEW"};
    std::string build_idu;
    Data fields() const { return Data::map({{"build_idu", build_idu}}); }
    struct Answer {};
};
