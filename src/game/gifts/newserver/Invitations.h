#pragma once

#include "base/Scope.h"
#include "base/Scoped.h"
#include "base/Signal.h"
#include "game/gifts/newserver/InvitationRecords.h"

#include <optional>
#include <string>

/// The friends whom the player has invited to the game, and what they bring him. Refusals are shown.
///
///     gNewServerActivityMgr->invitations.getFriendView({scope(), [this] { build(); }});
class Invitations {
public:
    /// Nothing until the first answer.
    const std::optional<InvitationRecord>& record() const { return record_; }
    void setRecord(InvitationRecord record);
    Signal<> changed;

    void getFriendView(Scoped<> arrived = {});
    /// Books the reward and shows it. `number` is that of the row in its table; the rebate has none.
    void getInviteReward(InvitationReward kind, int number = 0, Scoped<> taken = {});

    void getCheckFriend(Scoped<const InvitedFriends&> arrived);
    void sendFriEmail(const std::string& uid, Scoped<> sent);
    /// Names the lord who has invited the player.
    void bindFriend(const std::string& code, Scoped<> bound = {});

private:
    Amounts<double> take(InvitationReward kind, int number);

    std::optional<InvitationRecord> record_;
    Scope scope_;
};
