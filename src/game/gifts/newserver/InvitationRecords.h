#pragma once

#include "core/tables/Cost.h"
#include "game/gifts/newserver/NewServerRecords.h"

#include <map>
#include <string>

/// What the player has for the friends who have joined by his code. The terms stand in
/// `payment_friend_invite` and `getInvitationRules`.
struct InvitationRecord {
    int invite_num = 0;                         ///< friends who have joined
    std::map<int, GiftState> invite_num_state;  ///< of the rewards for their number, from 1
    std::map<int, GiftState> friend_lv_state;   ///< of those for their levels, from 1
    double can_get = 0, already_got = 0;        ///< his share of the diamonds that they have bought
    int code_num = 0;                           ///< players who have used his code
    std::string invite_code;                    ///< his own, finished text
    double last_time = 0;                       ///< the end of the week, on the server's clock

    void completed();  ///< the server sends the seconds until then
};

struct InvitedFriend {
    std::string name;  ///< finished text
    int lv = 1;
    std::string s_id;        ///< his server
    bool send_mail = false;  ///< he can be sent one today
};
struct InvitedFriends {
    std::map<std::string, InvitedFriend> f_arr;  ///< by uid
};

enum class InvitationReward { Number = 1, Level, Rebate };
