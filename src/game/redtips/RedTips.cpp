/*
 * Feeds the counts behind the badges from three sources: the basic info at login, the server's
 * Ack_Red_Tips pushes, and two lord counts that are mirrored into the enhance hub. At login the
 * count keys that features have registered are added first, then the lord flag is set, and only
 * then are the guild counts taken. Pushes go through a table from server key to count, and numbers
 * from the server pass through countOf before they are stored.
 */
#include "game/redtips/RedTips.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/LoginStep.h"
#include "core/player/SessionStart.h"
#include "game/campaign/CampaignMessages.h"
#include "net/gate/GatePush.h"

#include <algorithm>
#include <utility>

namespace {

/// By the names that the server has for them.
struct PushedTip {
    std::string_view k;
    // The lambdas below spell out RedTip& because a deduced return type would be a copy, which
    // doesn't fit this pointer.
    RedTip& (*of)(RedTips& tips);
};
constexpr PushedTip pushedTips[] = {
    {"1", [](RedTips& tips) -> RedTip& { return tips.achievementNums; }},
    {"2", [](RedTips& tips) -> RedTip& { return tips.lord.talentData; }},
    {"3", [](RedTips& tips) -> RedTip& { return tips.mail.systemNums; }},
    {"4", [](RedTips& tips) -> RedTip& { return tips.mail.personNums; }},
    {"5", [](RedTips& tips) -> RedTip& { return tips.mail.battleNums; }},
    {"6", [](RedTips& tips) -> RedTip& { return tips.guild.helpNums; }},
    {"7", [](RedTips& tips) -> RedTip& { return tips.guild.giftNums; }},
    {"8", [](RedTips& tips) -> RedTip& { return tips.guild.applyNums; }},
    {"9", [](RedTips& tips) -> RedTip& { return tips.guild.msgNums; }},
};

int countOf(const Data& value) { return int(std::clamp(value.number(), 0.0, 1e6)); }

const LoginStep step{LoginOrder::RedTips, "redTips", [](const Data& info) {
                         gRedTips->setHasLord(info["lord"].size() > 0);
                         // Has to follow setHasLord, since counts stay 0 until the flag is set.
                         if (const Data counts = info["group"]["tipNum"])
                             gRedTips->setGuildTipsOnLogin(counts);
                     }};

struct Ack_Red_Tips {
    static constexpr STPCODE code{"Ack_Red_Tips"};
    Data redTip;
};
const SessionStart pushes("redTips", {[](const Scope& session) {
                              onPush<Ack_Red_Tips>(session, [](const Ack_Red_Tips& push) {
                                  gRedTips->onRecvRedTips(push.redTip);
                              });
                          }});

}  // namespace

template <>
Fields<Ack_Red_Tips> fieldsOf() {
    return {{"redTip", &Ack_Red_Tips::redTip}};
}

RedTips::RedTips() {
    lord.gemData.bind(scope_, [this](int count) { enhance.gemNums.set(count); });
    lord.suitData.bind(scope_, [this](int count) { enhance.suitNums.set(count); });
    gEvent->addTaskListener<EnterCity>(scope_, [this](const EnterCity&) {
        // The exchange returns the old flag, so CheckAllChapterRewards goes out on the first
        // EnterCity only.
        if (!std::exchange(hasCheckedCampaign_, true)) tell(CheckAllChapterRewards{});
    });
}

void RedTips::setHasLord(bool has) {
    for (const auto& [name, addKeys] : Registry<void (*)(RedTips&)>::all()) addKeys(*this);
    hasLord_ = has;
}

void RedTips::onRecvRedTips(const Data& list) {
    // The key must be text: {"k": "6", "v": 3} sets guild.helpNums to 3, while a number 6 or an
    // unlisted key changes nothing.
    for (const Data& record : list.values())
        for (const PushedTip& tip : pushedTips)
            if (record["k"].isText() && record["k"].text() == tip.k) tip.of(*this).set(countOf(record["v"]));
}

void RedTips::setGuildTipsOnLogin(const Data& tipNum) {
    guild.helpNums.set(countOf(tipNum["help"]));
    guild.applyNums.set(countOf(tipNum["join"]));
    guild.giftNums.set(countOf(tipNum["gift"]));
    guild.msgNums.set(countOf(tipNum["message"]));
}

void RedTips::cleanGuildRedTip() {
    // The total is set as well, after its parts.
    for (RedTip* tip : {&guild.massDefense, &guild.massAttack, &guild.helpNums, &guild.applyNums,
                        &guild.giftNums, &guild.msgNums, &guild.totalNums})
        tip->set(0);
}
