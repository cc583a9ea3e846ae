#pragma once

#include "base/Data.h"
#include "core/LocalData.h"

#include <optional>
#include <string>

/// 1 when a player from the QQ space has logged in on this device.
inline constexpr LocalNumber hasBoundQQ{"QQ_SPACE_HAS_BIND", 0};

/// Who wants to play, and how he has signed in.
struct LoginAccount {
    std::string uid;
    std::string name;  ///< of the lord to create
    std::string pw;
    std::optional<int> reg;        ///< 1 for an account that may be new
    std::optional<int> qvreg = 1;  ///< the same for accounts of the game's own
    int device = 2;
    std::string pf_access_token;  ///< of the service that he signed in with
    std::string uid_code;
    int world = 0;                       ///< the server to play on; 0: whichever the game chooses
    bool loginByBindSDKAccount = false;  ///< through another service that the account was bound to
};

/// Sent by POST, or by GET for accounts of the VK network.
struct LoginRequest {
    static constexpr auto action = "login";
    enum class Way { Own, VK };

    LoginAccount account;
    Way way = Way::Own;
    Data fields() const;

    struct Answer {
        std::string access_token;
        int up_reward_type = 0;
        std::string host;  ///< the game server from now on; empty: the present one
        std::string ab;    ///< the test group
        std::string uid_w;
        std::string appsid;
        int have_lord = 0;
    };
    static Answer read(const Data& info);
};

/// Of an account of a partner's shop: the edition names the fields.
struct PartnerLoginRequest {
    static constexpr auto action = "login";
    Data given;
    Data fields() const;

    using Answer = LoginRequest::Answer;
    static Answer read(const Data& info) { return LoginRequest::read(info); }
};

/// Everything that the game must know of the player before the city opens.
struct BasicInfoRequest {
    static constexpr auto action = "IndexAction.run";
    std::string lord;  ///< just chosen by a new player
    Data fields() const;

    struct Answer {
        Data info;
    };
    static Answer read(const Data& info) { return {info}; }
};
