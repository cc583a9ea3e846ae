/*
 * Describes each request about fashion and mounts as a struct: its action code, its own members as
 * the question and Answer as the reply. Where there is something to send, fields() turns the
 * members into data.
 */
#pragma once

#include "game/lord/LordRecords.h"
#include "net/http/GameNetwork.h"

#include <optional>
#include <string>
#include <vector>

/// Ids of pieces.
using FashionPieces = std::vector<std::string>;

struct Save_Fashion {
    static constexpr HttpProxyCode action{"Save"};
    FashionPieces fashion_json;
    Data fields() const;
    struct Answer {
        Data dressOn;
    };
};
struct Buy_Fashion {
    static constexpr HttpProxyCode action{"Buy"};
    FashionPieces fashion_json;
    Data fields() const;
    struct Answer {
        Data dress;
    };
};

struct View_Mounts {
    static constexpr HttpProxyCode action{"LordMount"};
    using Answer = LordMountDataStruct;
};
struct Ride_Mount {
    static constexpr HttpProxyCode action{"NowLordMount"};
    // The numbers are sent as they are. nowLordMountMassage() takes Graded and GetOff as the
    // bounds of what it lets through, so they must stay the lowest and the highest.
    enum Type { Graded = 1, Special = 2, GetOff = 3 };
    int type = GetOff;
    std::string mount_id;
    Data fields() const;
    struct Answer {};
};
struct Advance_Mount {
    static constexpr HttpProxyCode action{"Order"};
    struct Answer {
        std::string on = "0";
        int grade = 0;
    };
};
struct Exchange_Mount {
    static constexpr HttpProxyCode action{"Exchange"};
    std::string mount_id;
    Data fields() const { return Data::map({{"mount_id", mount_id}}); }
    struct Answer {
        std::optional<std::string> itemId;  ///< what it was exchanged for
    };
    // The item is read from the second entry of the list. With no itemId the handler changes
    // nothing.
    static Answer read(const Data& info) { return {info["syncItem"][1]["itemId"].asText()}; }
};
