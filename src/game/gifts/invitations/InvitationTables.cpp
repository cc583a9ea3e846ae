/*
 * Binds the invitation rewards, kept as lists under a key, and the general rules to their types.
 * The rewards can be read directly, the rules through a function.
 */
#include "game/gifts/invitations/InvitationTables.h"

template <>
Fields<InvitationRow> fieldsOf() {
    return {{"condition", &InvitationRow::condition},
            {"num", &InvitationRow::num, required},
            {"reward", &InvitationRow::reward, required}};
}
// None of these is marked as required; the header gives the numbers 0 as their default.
template <>
Fields<InvitationRules> fieldsOf() {
    return {{"code_use_num", &InvitationRules::code_use_num},
            {"feedback_rate", &InvitationRules::feedback_rate},
            {"feedback_limit", &InvitationRules::feedback_limit},
            {"week_limit", &InvitationRules::week_limit},
            {"lord_lv_limit", &InvitationRules::lord_lv_limit},
            {"be_invited_reward", &InvitationRules::be_invited_reward}};
}

const ConfigTable<std::vector<InvitationRow>> payment_friend_invite{"payment_friend_invite"};
static const ConfigTable<InvitationRules> rules{"payment_friend_invite_general"};

// The rules are the row numbered 1 of their table.
const InvitationRules& getInvitationRules() { return rules[1]; }
