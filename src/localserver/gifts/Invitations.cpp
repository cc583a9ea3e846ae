// Friends whom the player has invited: the players who have bound his code, and lords of the start data in a
// grown city, whose record "friends" also tells the diamonds that those have bought.

#include "localserver/gifts/Invitations.h"

#include "localserver/gifts/GiftCodes.h"
#include "localserver/login/Accounts.h"
#include "localserver/lord/Lord.h"
#include "localserver/mail/MailBox.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"

#include <algorithm>
#include <cmath>

namespace localserver {

namespace {

// These numbers go to the client as they are: 0, 1 and 2.
enum State { notReached, claimable, taken };
// 1 and 2 are also the keys of the rows in "payment_friend_invite", so they must match the table.
// 3 has its own path in the claim.
enum Kind { forNumber = 1, forLevels, rebate };

/// `taken` has the rewards by kind and row, `rebate` the diamonds taken, `rebates` those of each week,
/// `mails` the day of the last one to each friend, `inviter` who has invited the player himself.
Data recordOf(const Caller& caller) { return more(caller, "invitation"); }

std::string ownUid(const Caller& caller) { return caller.account->state["uid"].text(); }

// The link is stored with the invited player alone, so finding an inviter's players means going
// through all accounts.
std::vector<Account*> playersInvitedBy(Caller& caller, const std::string& uid) {
    std::vector<Account*> players;
    for (auto& [token, account] : caller.world.accounts)
        if (account.state["more"]["invitation"]["inviter"].text() == uid) players.push_back(&account);
    return players;
}

Data friendsOf(Caller& caller) { return invitedBy(caller, ownUid(caller)); }

std::int64_t friendsFrom(Caller& caller, std::int64_t level) {
    return std::ranges::count_if(friendsOf(caller).values(),
                                 [=](const Data& one) { return one["lv"].whole() >= level; });
}

// With a condition of level 10 and a number of 3, friends at levels 9, 10 and 12 count as two, so
// the reward is not reached; one more at 11 makes it claimable. A row that the table lacks is
// never reached, which also makes the claim refuse it.
State stateOf(Caller& caller, Kind kind, const std::string& row) {
    const Data reward = caller.world.tables.row("payment_friend_invite", std::to_string(kind))[row];
    if (!reward || friendsFrom(caller, reward["condition"].whole()) < reward["num"].whole())
        return notReached;
    return mapAt(mapAt(recordOf(caller), "taken"), std::to_string(kind)).has(row) ? taken : claimable;
}

Data statesOf(Caller& caller, Kind kind) {
    Data states = Data::map();
    for (const auto& [row, reward] :
         caller.world.tables.row("payment_friend_invite", std::to_string(kind)).entries())
        states.set(row, stateOf(caller, kind, row));
    return states;
}

constexpr std::int64_t weekDays = 7;

// Day 20000 lies in week 2857, which has the days 19999 to 20005. The number is also the key under
// "rebates", so a new week starts with nothing taken.
std::int64_t weekOf(const Caller& caller) { return dayOf(caller.now) / weekDays; }

std::int64_t secondsLeftThisWeek(const Caller& caller) {
    // On day 20000 this counts to the start of day 20006.
    return startOfDay((weekOf(caller) + 1) * weekDays) - std::int64_t(caller.now);
}

/// His share of what his friends have bought, within the limits of this week and of all time.
std::int64_t rebateLeft(Caller& caller) {
    // Two sources add up: a fixed sum for the lords of the start data, and what invited players
    // have really bought so far.
    double bought = caller.account->state["more"]["friends"]["bought"].number();
    for (Account* player : playersInvitedBy(caller, ownUid(caller)))
        bought += double(deedsEver(callerFor(caller, *player), deed::diamondsBought));
    const Data rules = caller.world.tables.row("payment_friend_invite_general", "1"),
               record = recordOf(caller);
    const double taken = record["rebate"].number();
    // Say 1000 were bought at a rate of 0.1, with 60 taken in all and 20 this week, and limits of
    // 500 in all and 50 a week. That leaves the least of 40, 440 and 30, so 30.
    const double left =
        std::min({bought * rules["feedback_rate"].number() - taken, rules["feedback_limit"].number() - taken,
                  rules["week_limit"].number() - record["rebates"][weekOf(caller)].number()});
    // The fraction is not lost: only whole diamonds are booked as taken, so it counts again next
    // time. Where more was taken than a limit now allows, the result is 0.
    return std::max<std::int64_t>(0, std::int64_t(std::floor(left)));
}

const Action view("FriendAction.dimondView", [](Caller& caller, const Data&) -> Answer {
    const std::size_t friends = friendsOf(caller).size();
    return Data::map({{"invite_num", friends},
                      {"invite_num_state", statesOf(caller, forNumber)},
                      {"friend_lv_state", statesOf(caller, forLevels)},
                      {"already_got", recordOf(caller)["rebate"].whole()},
                      {"can_get", rebateLeft(caller)},
                      {"last_time", secondsLeftThisWeek(caller)},
                      {"code_num", friends},
                      {"invite_code", invitationCodeOf(ownUid(caller))}});
});

/// The client knows the rewards by itself; the answer has the money.
const Action claim("FriendAction.getFriendReward", [](Caller& caller, const Data& fields) -> Answer {
    const auto kind = static_cast<Kind>(fields["type"].whole());
    Goods goods(caller);
    if (kind == rebate) {
        // Worked out anew at the claim, so the amount never comes from the client.
        const std::int64_t diamonds = rebateLeft(caller);
        if (diamonds <= 0) return notAllowed();
        goods.add("D", double(diamonds));
        // rebateLeft subtracts both the sum of all time and that of the week, so both must grow by
        // what was paid, or the same diamonds could be claimed again.
        Data record = recordOf(caller), ofWeeks = mapAt(record, "rebates");
        record.set("rebate", record["rebate"].whole() + diamonds);
        ofWeeks.set(weekOf(caller), ofWeeks[weekOf(caller)].whole() + diamonds);
        return goods.answerWithMoney();
    }
    const std::string row = fields["index"].text();
    if ((kind != forNumber && kind != forLevels) || stateOf(caller, kind, row) != claimable)
        return notAllowed();
    // stateOf has just gone through mapAt for "taken", so the map is there to be written to.
    // Marking the row makes a second claim find it taken.
    mapAt(recordOf(caller)["taken"], std::to_string(kind)).set(row, 1);
    goods.addAll(caller.world.tables.row("payment_friend_invite", std::to_string(kind))[row]["reward"]);
    return goods.answerWithMoney();
});

bool canMail(const Caller& caller, const std::string& uid) {
    // Compares day numbers, not hours: a mail sent late in the evening allows the next one as soon
    // as the day changes.
    return mapAt(recordOf(caller), "mails")[uid].whole() != dayOf(caller.now);
}

const Action list("FriendAction.checkFriend", [](Caller& caller, const Data&) -> Answer {
    const Data friends = friendsOf(caller);
    // The list was built for this request by invitedBy, so the flag goes into the answer and not
    // into any player's state.
    for (const auto& [uid, one] : friends.entries()) Data(one).set("send_mail", int(canMail(caller, uid)));
    return Data::map({{"f_arr", friends}});
});

const Action encourage("FriendAction.sendFriendMail", [](Caller& caller, const Data& fields) -> Answer {
    const std::string uid = fields["fid_w"].text();
    if (!friendsOf(caller).has(uid) || !canMail(caller, uid)) return notAllowed();
    // canMail has already gone through mapAt for "mails", which this line counts on.
    recordOf(caller)["mails"].set(uid, dayOf(caller.now));
    sendSystemMailTo(caller, uid,
                     {.from = "Invitation_tips13",
                      .title = "invitation_mail_title",
                      .text = "invitation_mail_text",
                      .names = {caller.account->state["lord"]["name"]}});
    return Data::map();
});

}  // namespace

Data invitedBy(Caller& caller, const std::string& uid) {
    Data friends = Data::map();
    const auto add = [&](const Data& friendUid, const Data& lord) {
        friends.set(friendUid.text(), Data::map({{"name", lord["name"]}, {"lv", lord["lv"]}, {"s_id", 1}}));
    };
    // The uid may be another lord's, as when a code is bound and its uses are counted. Without an
    // account for it, the lords of the start data are skipped.
    if (const Account* inviter = accountOf(caller.world, uid))
        for (const Data& known : inviter->state["more"]["friends"]["lords"].values())
            add(known, lordRecordOf(caller, known.text()));
    // Entries are keyed by uid, so a friend found in both sources counts once. Names and levels
    // are read at each call and follow the friends' progress.
    for (const Account* player : playersInvitedBy(caller, uid))
        add(player->state["lord"]["uid"], player->state["lord"]);
    return friends;
}

}  // namespace localserver
