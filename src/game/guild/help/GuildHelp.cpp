// What the guild's command knows of help, the goddess, gifts and the shop.

#include "core/ServerClock.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "core/tables/ItemTable.h"
#include "core/tables/ServerRecord.h"
#include "game/guild/GoddessTable.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/help/GuildHelpMessages.h"
#include "game/hud/HudMessages.h"
#include "game/items/HItemsCommand.h"
#include "game/items/UserItemMgr.h"
#include "game/task/DeedMessages.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <cmath>

namespace {

const HGuildProxy& proxy() { return *_GPHP<HGuildProxy>(); }

std::string ownUid() { return gUser->getModuleData("lordInfo")["uidk"].text(); }

void reloadHelp() {
    proxy().requestSelfInfo();
    proxy().requestGuildHelpList();
}

/// How often the goddess has helped with a request of the player's own. She begins at once, and comes again
/// every five minutes.
int helpsOfGoddess(const GuildHelpDataStruct& request, int godLv) {
    // Nothing is counted in the first five seconds. At 6 s, ceil(1 / 300) gives 1; at 305 s it is
    // still 1, and at 306 s it becomes 2. The clamp turns the early negative values into 0 and
    // stops at the number of helps that her level allows.
    constexpr double atOnce = 5, interval = 300;
    const double asked = std::ceil((getServerTime() - request.startTime - atOnce) / interval);
    return static_cast<int>(std::clamp(asked, 0.0, double(goddess[godLv].help_num)));
}

// Matches map entries by owner, type and idu together, since one member can have several requests.
// The three values are captured as copies, so the predicate doesn't depend on the caller's
// strings.
auto isFor(const std::string& userId, G_H_Help type, const std::string& idu) {
    return [=](const auto& entry) {
        const GuildHelpDataStruct& request = entry.second;
        return request.userId == userId && request.type == type && request.idu == idu;
    };
}

}  // namespace

template <>
Fields<Get_Guild_Help_List::Answer> fieldsOf() {
    using Answer = Get_Guild_Help_List::Answer;
    // The help list stays raw `Data` here, because it is nested by member; `setHelpList` takes it
    // apart.
    return {{"god_exp", &Answer::god_exp},
            {"god_lv", &Answer::god_lv},
            {"cd_time", &Answer::cd_time},
            {"help_list", &Answer::help_list}};
}
Raise_Goddess::Answer Raise_Goddess::read(const Data& info) {
    // One reply is read twice: the goddess's fields and the diamonds `D` lie side by side in it.
    // Without `D` the optional is empty and the player's count isn't touched.
    return {readServerRecord<Get_Guild_Help_List::Answer>(info), info["D"].asNumber()};
}
template <>
Fields<Open_Guild_Gift::Answer> fieldsOf() {
    return {{"reward_list", &Open_Guild_Gift::Answer::reward_list}};
}

// --- Help

void HGuildCommand::answerAboutHelp() {
    // Builds a request that has just the parts known from the question and looks for its id in the
    // list. The subject may be a slot or a technology, so it fills both `idu` and `tech_id`.
    gQuestions->answer<HasAskedForHelp>(scope(), [this](const HasAskedForHelp& work) {
        const GuildHelpDataStruct own{
            .userId = ownUid(), .type = work.type, .idu = work.subject, .tech_id = work.subject};
        return helpList_.contains(own.getId());
    });
    // Drops the player's own requests for this slot; the same slot number in another member's
    // request is no match, hence the test with `isOwn`.
    gQuestions->obey<ForgetHelpForBuilding>(scope(), [this](const ForgetHelpForBuilding& work) {
        std::erase_if(helpList_, [&](const auto& request) {
            return isOwn(request.second) && request.second.idu == text::of(work.build_idu);
        });
        changed();
    });
}

void HGuildCommand::tellHelp() const {
    changed();
    _GSN(UPDATE_GUILD_HELP_VIEW{});
}

// A request is the player's own if it carries either of the two ids in `lordInfo`; comparing with
// one alone would offer players their own requests to help.
bool HGuildCommand::isOwn(const GuildHelpDataStruct& request) const {
    const Data lord = gUser->getModuleData("lordInfo");
    return request.userId == lord["uidk"].text() || request.userId == lord["uid"].text();
}

int HGuildCommand::getHelpNums() const {
    return static_cast<int>(
        std::ranges::count_if(helpList_, [this](const auto& request) { return !isOwn(request.second); }));
}

// Counts one more help without a limit at the request's `max`; the cell copes with a surplus.
// Listeners are told even if no request matched.
void HGuildCommand::addHelp(const std::string& userId, G_H_Help type, const std::string& idu) {
    for (auto& entry : helpList_)
        if (isFor(userId, type, idu)(entry)) ++entry.second.beHelpedCount;
    tellHelp();
}
void HGuildCommand::deleteAssistHelpRecord(const std::string& userId, G_H_Help type, const std::string& idu) {
    std::erase_if(helpList_, isFor(userId, type, idu));
    tellHelp();
}

// The data is a map from member to that member's requests. Without data the held list stays as it
// is.
void HGuildCommand::setHelpList(const Data& help_list) {
    if (!help_list) return;
    helpList_.clear();
    help_list.each([&](std::string_view uid, const Data& requests) {
        for (auto& help : readServerRecords<GuildHelpDataStruct>(requests)) {
            // The record itself lacks its owner, who is just the outer key. It must be filled in
            // before `getId`, and the id must be taken before the record is moved away. Two
            // records with the same id leave the later one.
            help.userId = uid;
            const std::string id = help.getId();
            helpList_[id] = std::move(help);
        }
    });
    changed();
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::build});
    _GSN(UPDATE_QUEUE_VIEW{EnumQueue::tech});
}

void HGuildCommand::takeGoddess(const Get_Guild_Help_List::Answer& answer) {
    god_.exp = answer.god_exp;
    god_.lv = answer.god_lv;
    // The server sends the seconds that remain, and here they become a moment on the server's
    // clock: 60 received at 1000 is kept as 1060.
    god_.cdTime = answer.cd_time + getServerTime();
}

// The goddess is taken first, because the helps added below depend on her level.
void HGuildCommand::take(const Reply<Get_Guild_Help_List>& reply) {
    if (!reply.hasInfo) return;
    takeGoddess(reply.answer);
    // `setHelpList` returns early when the reply has no list, so without this line the old
    // requests would remain.
    helpList_.clear();
    setHelpList(reply.answer.help_list);
    // The goddess's helps are worked out here and added to the count that came with the list. This
    // may run just once for a fresh list; a second pass over the same entries would count her
    // twice.
    for (auto& [id, request] : helpList_)
        if (isOwn(request)) request.beHelpedCount += helpsOfGoddess(request, god_.lv);
    tellHelp();
}
void HGuildCommand::take(const Reply<Raise_Goddess>& reply) {
    takeGoddess(reply.answer.goddess);
    // `D` is the number left after paying, not the price, so it replaces the count.
    if (reply.answer.D) _GPHC<HItemsCommand>()->updateItemNum({{"D", *reply.answer.D}});
    tellHelp();
}

/// The one place where the tasks hear of it.
void HGuildCommand::countHelps(int num) {
    // Helping nobody is no deed, so a zero isn't sent to the tasks.
    if (num > 0) gEvent->dispatchTaskEvent(HELP_ALLY{num});
}
void HGuildCommand::take(const Reply<Help_All>&) {
    // Must come before the erasing: afterwards no request of others is left and the count would be
    // 0.
    countHelps(getHelpNums());
    std::erase_if(helpList_, [this](const auto& request) { return !isOwn(request.second); });
    tellHelp();
}
// The request vanishes at once from the list held here, without waiting for a new one from the
// server.
void HGuildCommand::take(const Reply<Help_One>& reply) {
    countHelps(1);
    deleteAssistHelpRecord(reply.asked.fid, reply.asked.type, reply.asked.build_idu);
}
// `take` changes what is held here; `handleMsg` does the same and then asks the server for the
// present state.
void HGuildCommand::handleMsg(const Reply<Help_All>& reply) {
    take(reply);
    reloadHelp();
}
void HGuildCommand::handleMsg(const Reply<Help_One>& reply) {
    take(reply);
    reloadHelp();
}
/// The work may have come to its end meanwhile. Otherwise the request can be helped with again.
void HGuildCommand::handleRefusal(const Reply<Help_One>&) {
    // The list hasn't changed, but the help view builds its cells anew on this message, and with
    // them a button that can be pressed again.
    tellHelp();
    proxy().requestGuildHelpList();
}

// --- Shop and gifts

void HGuildCommand::take(const Reply<Buy_Guild_Item>& reply) {
    // An answer without `group_gold` leaves the guild's gold as it was.
    if (const auto gold = reply.answer["group_gold"].asNumber())
        edit([&](GuildRankDataStruct& guild) { guild.guildGold = *gold; });
    // The reward shown is made from what was asked for, the item and its number; `syncItem` just
    // decides whether it is shown.
    if (reply.answer["syncItem"])
        gSceneMgr->getScene().openView(GainReward{Data::map({{reply.asked.itemid, reply.asked.buy_num}})});
}

// The new list replaces the old one before anybody is told, so listeners read the new gifts.
void HGuildCommand::takeGifts(const std::vector<GuildGiftDataStruct>& gifts) {
    gifts_ = gifts;
    giftsListed();
    changed();
    _GSN(REFRESH_GUILD_GIFT_VIEW{});
}

void HGuildCommand::take(const Reply<Delete_Guild_Gift>& reply) {
    std::erase_if(gifts_, [&](const auto& gift) { return gift.giftId == reply.asked.index; });
    changed();
}
void HGuildCommand::take(const Reply<Delete_All_Guild_Gifts>&) {
    // Gifts that can still be claimed survive the clearing. The time is read once, so one moment
    // decides for the whole list.
    std::erase_if(gifts_, [now = getServerTime()](const auto& gift) { return !gift.isClaimable(now); });
    changed();
}
void HGuildCommand::handleMsg(const Reply<Delete_Guild_Gift>& reply) {
    take(reply);
    proxy().requestGuildGiftView();
}
void HGuildCommand::handleMsg(const Reply<Delete_All_Guild_Gifts>& reply) {
    take(reply);
    proxy().requestGuildGiftView();
}

/// Resources have been counted with the answer.
void HGuildCommand::take(const Reply<Open_Guild_Gift>& reply) {
    const Data& rewards = reply.answer.reward_list;
    // Currencies are skipped when adding items, or they would be counted twice; the reward view
    // still shows them.
    for (const auto& [code, count] : rewards.entries())
        if (!item::isCurrency(code)) gItemMgr->addItem(code, count.number());
    gSceneMgr->getScene().openView(GainReward{rewards});
}
void HGuildCommand::handleMsg(const Reply<Open_Guild_Gift>& reply) {
    take(reply);
    // The opened gift isn't changed in `gifts_` by `take`; its new state comes with the list
    // requested here.
    proxy().requestGuildGiftView();
}
