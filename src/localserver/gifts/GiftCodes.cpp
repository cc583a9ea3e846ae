// The codes that a player types in: gift codes, each good once, and that of the lord who has invited him.

#include "localserver/gifts/GiftCodes.h"

#include "base/Digest.h"
#include "base/Text.h"
#include "localserver/gifts/Invitations.h"
#include "localserver/login/Accounts.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

#include <utility>

namespace localserver {

namespace {

constexpr const char* inviter = "inviter";  ///< in the record "invitation": his uid

/// The uid of the lord with this code; empty when nobody has it.
std::string ownerOf(Caller& caller, const std::string& code) {
    for (const std::string& uid : allLords(caller))
        if (invitationCodeOf(uid) == code) return uid;
    return "";
}

Answer bindInviter(Caller& caller, const std::string& code) {
    Data record = more(caller, "invitation");
    if (record.has(inviter)) return Answer::refusal("invitation_hasInviter");
    const std::string owner = ownerOf(caller, code);
    if (owner.empty()) return Answer::refusal("giftCode_unknown");
    const Account* player = accountOf(caller.world, owner);
    if (player && playerOf(*player) == playerOf(*caller.account))
        return Answer::refusal("invitation_ownCode");
    const Data uses = caller.world.tables.row("payment_friend_invite_general", "1")["code_use_num"];
    if (std::cmp_greater_equal(invitedBy(caller, owner).size(), uses.whole()))
        return Answer::refusal("invitation_usedUp");
    record.set(inviter, owner);
    return Data::map();
}

/// The table has a reward for each store; this is the server of Google's.
Answer exchange(Caller& caller, const std::string& code) {
    const Data batch = shared(caller)["giftCodes"][code];
    const Data reward = caller.world.tables.row("payment_activation_code", batch.text())["google"]["reward"];
    if (!reward) return Answer::refusal("giftCode_unknown");
    Data used = mapAt(more(caller, "giftCodes"), "batches");
    if (used.has(batch.text())) return Answer::refusal("giftCode_used");
    used.set(batch.text(), 1);
    Goods goods(caller);
    goods.addAll(reward);
    return goods.answerWithMoney(Data::map({{"item_list", reward.clone()}}));
}

const Action activate("FeedAction.activateSerialNumber", [](Caller& caller, const Data& fields) {
    constexpr std::int64_t ofInviter = 1;
    const std::string code = text::trimmed(fields["code"].text());
    return fields["type"].whole() == ofInviter ? bindInviter(caller, code) : exchange(caller, code);
});

}  // namespace

std::string invitationCodeOf(const std::string& uid) {
    constexpr std::size_t length = 8;
    return md5("invitation " + uid).substr(0, length);
}

}  // namespace localserver
