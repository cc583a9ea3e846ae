/*
 * Keeps the player's record of invited friends and sends the requests around it. getFriendView
 * fetches the record and setRecord stores it, after which changed tells the listeners. A claimed
 * reward is booked in the stored record by take, without asking for the record again. The list of
 * friends, the mails and the inviter's code leave the record as it is.
 */
#include "game/gifts/newserver/Invitations.h"

#include "core/ServerClock.h"
#include "core/tables/ServerRecord.h"
#include "game/gifts/invitations/InvitationTables.h"
#include "game/gifts/newserver/NewServerActions.h"
#include "game/task/ScoreRewards.h"
#include "net/http/GrantedRequest.h"

#include <cmath>

template <>
Fields<InvitationRecord> fieldsOf() {
    using Record = InvitationRecord;
    return {{"invite_num", &Record::invite_num},           {"invite_num_state", &Record::invite_num_state},
            {"friend_lv_state", &Record::friend_lv_state}, {"can_get", &Record::can_get},
            {"already_got", &Record::already_got},         {"code_num", &Record::code_num},
            {"invite_code", &Record::invite_code},         {"last_time", &Record::last_time}};
}
template <>
Fields<InvitedFriend> fieldsOf() {
    return {{"name", &InvitedFriend::name},
            {"lv", &InvitedFriend::lv},
            {"s_id", &InvitedFriend::s_id},
            {"send_mail", &InvitedFriend::send_mail}};
}
template <>
Fields<InvitedFriends> fieldsOf() {
    return {{"f_arr", &InvitedFriends::f_arr}};
}

// The sum turns seconds left into a moment, so it must run just once for a record: 3600 at clock
// 1000000 becomes 1003600, and a second run would add the clock again.
void InvitationRecord::completed() { last_time += getServerTime(); }

namespace {

struct ViewInvitations {
    static constexpr auto action = "FriendAction.dimondView";
    using Answer = InvitationRecord;
};
struct ClaimInvitation {
    static constexpr auto action = "FriendAction.getFriendReward";
    InvitationReward type;
    int index;
    // A number of 0, the default that the rebate uses, is sent as an empty value and not as an
    // index.
    Data fields() const { return Data::map({{"type", type}, {"index", index > 0 ? Data(index) : Data()}}); }
    struct Answer {};
};
struct ViewInvitedFriends {
    static constexpr auto action = "FriendAction.checkFriend";
    Data fields() const { return Data::map({{"type", 1}}); }
    using Answer = InvitedFriends;
};
struct MailInvitedFriend {
    static constexpr auto action = "FriendAction.sendFriendMail";
    std::string uid;
    Data fields() const { return Data::map({{"fid_w", uid}}); }
    struct Answer {};
};

}  // namespace

void Invitations::setRecord(InvitationRecord record) {
    record_ = std::move(record);
    changed();
}

void Invitations::getFriendView(Scoped<> arrived) {
    requestGranted(scope_, ViewInvitations{}, [this, arrived](const InvitationRecord& record) {
        // The record is in place before the caller's callback, which can then read it through
        // record().
        setRecord(record);
        arrived();
    });
}

void Invitations::getInviteReward(InvitationReward kind, int number, Scoped<> taken) {
    requestGranted(scope_, ClaimInvitation{kind, number}, [this, kind, number, taken] {
        // Only a reward with something in it is queued, but the listeners and the caller are told
        // in either case.
        if (const auto reward = take(kind, number); !reward.empty()) queueScoreReward(reward);
        changed();
        taken();
    });
}

/// Notes that a reward is taken and returns it.
Amounts<double> Invitations::take(InvitationReward kind, int number) {
    if (kind == InvitationReward::Rebate) {
        if (!record_) return {};
        // Whole diamonds only: 12.7 pays 12, adds 12 to already_got and leaves can_get at 0.
        const double diamonds = std::floor(record_->can_get);
        record_->can_get = 0;
        record_->already_got += diamonds;
        return diamonds > 0 ? Amounts<double>{{"D", diamonds}} : Amounts<double>{};
    }
    const bool isForLevel = kind == InvitationReward::Level;
    // Operator [] adds the entry when the number has none yet.
    if (record_)
        (isForLevel ? record_->friend_lv_state : record_->invite_num_state)[number] = GiftState::Taken;
    const auto& rows = payment_friend_invite[isForLevel ? "2" : "1"];
    // Numbers start at 1 and rows at 0, so number 3 reads rows[2]; a number outside the table
    // gives an empty reward.
    return number >= 1 && number <= std::ssize(rows) ? rows[std::size_t(number - 1)].reward
                                                     : Amounts<double>{};
}

void Invitations::getCheckFriend(Scoped<const InvitedFriends&> arrived) {
    requestGranted(scope_, ViewInvitedFriends{}, arrived);
}

void Invitations::sendFriEmail(const std::string& uid, Scoped<> sent) {
    requestGranted(scope_, MailInvitedFriend{uid}, sent);
}

void Invitations::bindFriend(const std::string& code, Scoped<> bound) {
    requestGranted(scope_, ActivateCode{.code = code, .isOfInviter = true}, bound);
}
