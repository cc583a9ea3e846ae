/*
 * Describes three research requests, each as a struct with its action code, the fields it sends,
 * if any, and a nested Answer for what comes back.
 */
#pragma once

#include "net/http/GameNetwork.h"

#include <map>
#include <optional>
#include <string>

struct Get_All_Technology {
    static constexpr HttpProxyCode action{"GET_All_Technology_Data"};
    struct Answer {
        std::map<std::string, int> tech;  ///< levels
    };
};

struct Study_Technology {
    static constexpr HttpProxyCode action{"Study_Technology"};
    std::string build_idu;
    std::string tech_id;
    int tech_type = 0;
    int tech_lv = 1;  ///< to be reached
    Data fields() const;

    struct Answer {
        double end_time = 0;
    };
};

struct Study_Technology_At_Once {
    static constexpr HttpProxyCode action{"Immediately_Study_Technology"};
    std::string build_idu;
    std::string tech_id;
    int tech_type = 0;
    Data fields() const;

    // Carries no level, so HTechnologyCommand works out the new one itself.
    struct Answer {};
};
