/*
 * Follows the guild's boss and sends the requests of its screens. Views, answers and pushes all
 * flow through merge, which updates the record, marks it as known and emits changed. Times are
 * kept as moments on the server's clock, so what is left can be worked out at any time without a
 * new message. When the player leaves the guild, the record is reset and counts as unknown again.
 */
#include "game/guild/boss/GuildBoss.h"

#include "core/ServerClock.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PushNoticeMessages.h"
#include "core/messages/Questions.h"
#include "core/player/NewDay.h"
#include "game/formation/PreWarMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/boss/GuildBossTables.h"
#include "game/task/DeedMessages.h"
#include "net/side/SocketBase.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <algorithm>

// Both specialisations have to stand before merge, whose readValue call relies on them; C++
// forbids declaring one after its first use.
template <>
Fields<GuildBossRecord::SummonTimes> fieldsOf() {
    using Times = GuildBossRecord::SummonTimes;
    return {{"summon", &Times::summon}, {"purchase", &Times::purchase}};
}
template <>
Fields<GuildBossRecord> fieldsOf() {
    using Boss = GuildBossRecord;
    // boss_time and revive_time are missing on purpose: they come as seconds left, and merge
    // converts them itself.
    return {{"boss_id", &Boss::boss_id},         {"boss_hp", &Boss::boss_hp},
            {"boss_hp_max", &Boss::boss_hp_max}, {"now_level", &Boss::now_level},
            {"max_level", &Boss::max_level},     {"inspire_num", &Boss::inspire_num},
            {"summon_time", &Boss::summon_time}, {"boss_form", &Boss::boss_form}};
}

void GuildBossRecord::merge(const Data& told) {
    Reading reading("the guild's boss", Reading::Fractions::Rounded);
    readValue(*this, told, reading);
    reading.logProblems();
    // With 90 seconds left at server time 1000 the boss stays until 1090. If the key is absent,
    // the earlier end is kept.
    if (const auto left = told["boss_time"].asNumber()) endTime = getServerTime() + *left;
    if (const auto left = told["revive_time"].asNumber()) reviveTime = getServerTime() + *left;
}

GuildBoss::GuildBoss() {
    // Worked out anew for each question, so the answer turns false when the time runs out, even
    // without a push.
    gQuestions->answer<IsGuildBossOn>(scope_, [this](const auto&) { return getBossTime() > 0; });
    gSocketClient->addEventListener(scope_, SOCKET_STP{"GUILD_BOSS"}, [this](const Data& message) {
        // A late push would otherwise fill the record again after the player has left the guild.
        if (_GPHC<HGuildCommand>()->hasGuild()) takePush(message["info"]);
    });
    gEvent->addTaskListener<NewDay>(scope_, [this](const auto&) {
        // Only the day's counts of used and bought summons start again; the boss itself stays.
        state_.summon_time = {};
        changed();
    });
    _GPHC<HGuildCommand>()->left.connect(scope_, [this] {
        state_ = {};
        isKnown_ = false;
        changed();
    });
}

// An end in the past gives 0, not a negative number, and so does the initial endTime of 0.
double GuildBoss::getBossTime() const { return std::max(0.0, state_.endTime - getServerTime()); }
double GuildBoss::getReviveTime() const { return std::max(0.0, state_.reviveTime - getServerTime()); }

void GuildBoss::merge(const Data& told) {
    state_.merge(told);
    isKnown_ = true;
    changed();
}

void GuildBoss::getGroupActivityView(GuildAnswered<Group_Boss_View> done) {
    requestOfGuild<Group_Boss_View>(scope_, {}, [this, done = std::move(done)](const auto& reply) {
        if (reply) {
            // merge keeps whatever the answer lacks, so the old record has to go first or parts of
            // an earlier boss would survive. The score is set before merge because merge emits
            // changed.
            state_ = {};
            groupScore_ = reply.answer["group_score"].number();
            merge(reply.answer["group_boss"]);
        }
        if (done) done(reply);
    });
}

void GuildBoss::summonGroupBoss(int level, GuildAnswered<Summon_Group_Boss> done) {
    requestOfGuild<Summon_Group_Boss>(scope_, {level}, [this, done = std::move(done)](const auto& reply) {
        if (reply) {
            state_ = {};
            merge(reply.answer);
            gEvent->dispatchTaskEvent(EVENT_SUMMON_GROUP_BOSS{});
            getGroupActivityView();  // the guild has paid with its score
        }
        if (done) done(reply);
    });
}

void GuildBoss::addSummonBoss(GuildAnswered<Add_Summon_Boss> done) {
    requestOfGuild<Add_Summon_Boss>(scope_, {}, [this, done = std::move(done)](const auto& reply) {
        // merge marks the record as known. Without this check the purchase alone would do so, and
        // chanllengeGuildBoss would no longer fetch the view.
        if (reply && isKnown_) {
            merge(reply.answer);
            getGroupActivityView();  // it has brought the guild score, too
        }
        if (done) done(reply);
    });
}
/// The price is booked with the answer.
void GuildBoss::GroupBossInspire() {
    requestOfGuild<Group_Boss_Inspire>(
        scope_, {}, [this](const auto& reply) { merge(reply.answer); }, OnRefusal::Show);
}
void GuildBoss::clearReviveTime() {
    requestOfGuild<Clear_Revive_Time>(
        scope_, {},
        [this](const auto&) {
            // The answer has no fields, so a record is made up here: 0 seconds left sets
            // reviveTime to now, and the rest is kept.
            merge(Data::map({{"revive_time", 0}}));
        },
        OnRefusal::Show);
}
void GuildBoss::checkBossHarmRank(GuildAnswered<GroupBossOutputRank> done) const {
    requestOfGuild<GroupBossOutputRank>(scope_, {}, std::move(done), OnRefusal::Show);
}

void GuildBoss::takePush(const Data& info) {
    merge(info);
    if (getBossTime() <= 0) return;
    // Full health is taken as a new boss and allows the notice again. Later pushes with less
    // health find the flag set and stay silent.
    if (state_.boss_hp == state_.boss_hp_max) isNoticeSent_ = false;
    if (!std::exchange(isNoticeSent_, true)) tell(PushNotice{PN_ID::G_BOSS_S});
}

void GuildBoss::chanllengeGuildBoss() {
    // Fetches the view first and then calls itself again. It can't go round in circles, because a
    // successful view has set isKnown_ before the callback runs; a refusal ends the attempt.
    if (!isKnown_)
        return getGroupActivityView([this](const auto& reply) {
            if (reply) chanllengeGuildBoss();
        });
    if (getBossTime() <= 0) return showMsg("msg_code_237");
    gSceneMgr->getScene().openViewEx(FormationPreWar{{.battleType = battle::BATTLE_TYPE::PVE_BOSS}});
}

int GuildBoss::getSummonsLeft() const {
    const auto& [summoned, bought] = state_.summon_time;
    // With 2 free summons, 1 bought and 2 used, 2 + 1 - 2 leaves 1.
    return guildBossRules::getFreeTime() + bought - summoned;
}
bool GuildBoss::canBuySummon() const {
    return state_.summon_time.purchase < guildBossRules::getPurchaseNum();
}

void GuildBoss::inspire() {
    constexpr int most = 4;
    // At 3 the request still goes out, at 4 the player only gets a message. The count comes from
    // the server's record and isn't raised here.
    if (state_.inspire_num >= most) return showMsg("msg_code_255");
    GroupBossInspire();
}

std::optional<Words> GuildBoss::whyNoSummon() const {
    // The grade is checked before the score, so an ordinary member is told about the grade even
    // when the score is too low as well. A score equal to the need is enough.
    if (!_GPHC<HGuildCommand>()->isLeading()) return "union_boss_tips6";
    if (groupScore_ < guildBossRules::getNeedScore()) return "msg_code_235";
    return {};
}

// A known now_level of 4 gives 5. The default record already has level 1, so without the check an
// unknown boss would give 2.
int GuildBoss::getGBossLv() const { return isKnown_ ? state_.now_level + 1 : 1; }
GuildBoss::Match GuildBoss::bolGBossLvMatch(int need, std::optional<int> level) const {
    // A level passed in replaces the guild's own. With need 3 and nothing known, the result is not
    // reached, at level 1.
    const int reached = level.value_or(getGBossLv());
    return {need <= reached, reached};
}
