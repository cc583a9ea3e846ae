/*
 * Turns orders for reminders into JSON messages for the phone. An order passes the player's switch
 * in check(), noticesOf() asks other modules for the times, and pushNoticeById() adds text and
 * type from the reminder table. Cancelling doesn't look at the switch, so a notice can still be
 * withdrawn after its kind was switched off.
 */
#include "game/settings/PushNoticeHelp.h"

#include "base/Json.h"
#include "base/Log.h"
#include "base/Text.h"
#include "core/ServerClock.h"
#include "core/SystemSetting.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/PushNoticeMessages.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/city/CityMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/hero/summon/SummonMessages.h"
#include "game/settings/ReminderTable.h"

#include <cmath>

namespace {

const SessionStart start("PushNoticeHelp", {[](const Scope&) { gUser->getModule<PushNoticeHelp>(); }});

constexpr int all = -1;

// The table is keyed by text, so the number of the id is written out first. The result is null for
// a kind without a row.
const ReminderRow* reminderOf(PN_ID id) { return reminders.find(text::of(int(id))); }

/// "S3" is 3.
int numberOf(std::string_view soldier) {
    // Without a whole number after the "S" is gone, the result is 0.
    return int(text::toWhole(text::replaced(soldier, "S", "")).value_or(0));
}

}  // namespace

void PushNoticeHelp::init() {
    gQuestions->obey<PushNotice>(scope(), [this](const auto& order) { check(order); });
    gQuestions->obey<CancelNotice>(scope(), [this](const auto& order) { cancelNoticeById(order); });
    gQuestions->obey<CancelAllNotices>(scope(), [this](const auto&) { cancelAllNotice(); });
}

void PushNoticeHelp::check(const PushNotice& order) const {
    if (!gSystemSetting->getPnStateById(order.id)) return;
    // Goes out before noticesOf() asks whether the boss is on, and only if the player wants this
    // kind.
    if (order.id == PN_ID::G_BOSS_S) gEvent->dispatchTaskEvent(ActivityStateChange{});
    for (const Notice& notice : noticesOf(order)) pushNoticeById(order.id, notice);
}

std::vector<PushNoticeHelp::Notice> PushNoticeHelp::noticesOf(const PushNotice& order) const {
    std::vector<Notice> notices;
    const auto at = [&](int tag, double time) {
        // A time of 0 means that nothing is running, so it makes no notice.
        if (time > 0) notices.push_back({.tag = tag, .time = time});
    };
    switch (order.id) {
        case PN_ID::BUILD_FREE:
            // Tag 0 in the order stands for all queues; with tag 2 only the end of queue 2 is
            // passed on.
            for (const auto& [queue, end] : ask(BuildQueueEnds{}).value_or(BuildQueueEnds::Answer{}))
                if (order.tag == 0 || order.tag == queue) at(queue, end);
            break;
        case PN_ID::SOLDIER_RECRUIT:
            // These times are what is left to run, not a moment, so the server's time is added: 60
            // left at 1000 gives 1060. The soldier's number becomes the tag, which keeps several
            // trainings apart.
            for (const auto& [id, time] : ask(TrainingSoldiers{}).value_or(TrainingSoldiers::Answer{}))
                notices.push_back({.tag = numberOf(id),
                                   .time = getServerTime() + time,
                                   .tips = _T(reminderOf(order.id)->key, _T("arms_name_" + id)).text});
            break;
        case PN_ID::G_BOSS_S:
            // An empty notice has tag 1, no time and no text of its own, so it is due now with the
            // text of its kind.
            if (ask(IsGuildBossOn{}).value_or(false)) notices.push_back({});
            break;
        case PN_ID::D_FACTORY_F:
            at(1, ask(DiamondFactoryEnd{}).value_or(0));
            break;
        case PN_ID::SUMMON_FREE: {
            const auto summons = ask(FreeSummonTimes{}).value_or(FreeSummonTimes::Answer{});
            at(1, summons.normal);
            at(2, summons.top);
            break;
        }
        default:  // the others can be switched on, but nothing tells their times
            break;
    }
    return notices;
}

void PushNoticeHelp::pushNoticeById(PN_ID id, const Notice& notice) const {
    const ReminderRow* row = reminderOf(id);
    // A notice without a time gets exactly `now` and so passes the test below, while one from the
    // past is dropped.
    const double now = getServerTime(), time = notice.time.value_or(now);
    if (!isOpen || !row || time < now) return;
    // The delay of the row is added after that test: a time of 1060.4 with a delay of 30 is sent
    // as 1090. A time already past is dropped even if the delay would reach into the future.
    engine().machine().phone.pushNotice(
        writeJson(Data::map({{"id", int(id)},
                             {"tag", notice.tag},
                             {"type", row->type},
                             {"tips", notice.tips.empty() ? _T(row->key).text : notice.tips},
                             {"tip_time", std::llround(time) + row->time}})));
    log::info("###SystemSettingMgr pushNotice:id:", int(id), " tag:", notice.tag,
              " time:", getTimeString(time, TimeForm::Moment));
}

void PushNoticeHelp::cancelNoticeById(const CancelNotice& order) const {
    if (!isOpen || !reminderOf(order.id)) return;
    // An order without a tag withdraws every notice of its kind, for which the phone gets -1.
    const int tag = order.tag == 0 ? all : order.tag;
    engine().machine().phone.cancelNotice(
        writeJson(Data::map({{"id", int(order.id)}, {"tag", tag}, {"mode", 0}})));
    log::info("###SystemSettingMgr cancelNotice:id:", int(order.id), " tag:", tag);
}

void PushNoticeHelp::cancelAllNotice() const {
    if (isOpen)
        engine().machine().phone.cancelNotice(writeJson(Data::map({{"id", all}, {"mode", 1}, {"tag", all}})));
}
