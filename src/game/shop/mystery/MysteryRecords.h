#pragma once

#include "base/Data.h"

#include <string>
#include <vector>

/// A good of the mystery shop, which is sold once.
struct MysteryGood {
    std::string item;
    double num = 1;
    double price = 0;
    std::string res_type = "D";  ///< what it is paid with
    int discount = 0;            ///< 1: it has a badge
    Data fn;                     ///< there, even as 0, once it is bought
    int index = 0;               ///< the server's number of its place, from 0

    bool isBought() const { return fn && fn != Data(false); }
};

struct MysteryStore {
    std::vector<MysteryGood> list;
    int ref_times = 0;  ///< refreshes left
    double next_price = 0;
    double end_time = 0;  ///< when the goods change by themselves; 0 in the answer to a refresh

    static MysteryStore read(const Data& info);
};
