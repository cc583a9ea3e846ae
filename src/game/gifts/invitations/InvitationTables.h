#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <vector>

/// A reward for inviting friends.
struct InvitationRow {
    int condition = 0;  ///< the level that the friends' lords have to reach; 0: it is enough that they play
    int num = 0;        ///< so many friends
    Amounts<double> reward;
};
/// 1: for their number, 2: for their levels.
extern const ConfigTable<std::vector<InvitationRow>> payment_friend_invite;

struct InvitationRules {
    int code_use_num = 0;       ///< players who may use one code
    double feedback_rate = 0;   ///< the share of the friends' diamonds that the player gets
    double feedback_limit = 0;  ///< at most so many in all
    double week_limit = 0;      ///< … and in a week
    int lord_lv_limit = 0;
    Amounts<double> be_invited_reward;
};
const InvitationRules& getInvitationRules();
