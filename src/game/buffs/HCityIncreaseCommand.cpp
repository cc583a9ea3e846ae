/*
 * Holds the city's boosts as the server last told them and follows their ends. Answers with boosts
 * go through take(), which drops outdated ones, stores the rest, informs the screen and calls
 * countRunning(). That sets one timer for the nearest end and runs again when it is reached, so an
 * ending is noticed without a new answer.
 */
#include "game/buffs/HCityIncreaseCommand.h"

#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "core/player/LoginStep.h"
#include "engine/Engine.h"
#include "game/buffs/BuffMessages.h"
#include "game/city/CityMessages.h"
#include "game/redtips/RedTipChecks.h"
#include "game/world/WorldMessages.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

const HttpRow<HCityIncreaseCommand, HCityIncreaseProxy> row{15};
const LoginStep step{LoginOrder::CityIncrease, "boosts",
                     [](const Data&) { _GPHP<HCityIncreaseProxy>()->requestCityIncreaseData(); }};

constexpr const char* shields[] = {"SHIELD_1", "SHIELD_2", "SHIELD_3", "SHIELD_4", "SHIELD_5"};

}  // namespace

template <>
Fields<MainCity_Increase::Answer> fieldsOf() {
    return {{"buff_info", &MainCity_Increase::Answer::buff_info},
            {"soldierCave", &MainCity_Increase::Answer::soldierCave}};
}

template <>
Fields<MainCity_UseBuff::Answer> fieldsOf() {
    return {{"buff_info", &MainCity_UseBuff::Answer::buff_info}};
}

HCityIncreaseCommand::HCityIncreaseCommand() {
    gQuestions->answer<CityBuffEnds>(scope(), [this](const auto&) {
        CityBuffEnds::Answer ends;
        // Ends already past are handed out as well, so whoever asks has to compare them with the
        // server's time.
        data_.buff_info.each(
            [&](std::string_view id, const Data& buff) { ends.emplace(id, buff["endTime"].number()); });
        return ends;
    });
}

bool HCityIncreaseCommand::checkHaveShield() const {
    return std::any_of(std::begin(shields), std::end(shields), [&](const char* shield) {
        return data_.buff_info[shield]["endTime"].number() > getServerTime();
    });
}

void HCityIncreaseCommand::cleanShieldData() {
    // Only shields that are present are emptied, so no new entries arise. The count afterwards
    // keeps the timer from waiting for a shield that is gone.
    for (const char* shield : shields)
        if (data_.buff_info.has(shield)) data_.buff_info.set(shield, {});
    countRunning();
}

void HCityIncreaseCommand::countRunning() {
    constexpr const char* nextEnd = "CITY_BOOST_END";
    checkIncreaseBuff();
    const double now = getServerTime();
    double left = Timer::forever;
    data_.buff_info.each([&](std::string_view, const Data& buff) {
        // At time 1000, ends at 900, 1300 and 1600 leave 300: the first is past and the second is
        // the nearest.
        if (const double end = buff["endTime"].number(); end > now) left = std::min(left, end - now);
    });
    // The old timer is stopped even if nothing runs any more, since it may stand for an end that
    // no longer holds.
    gTimer->stop(nextEnd);
    if (left == Timer::forever) return;
    gTimer->start(nextEnd, {.count = left, .endsAtZero = true}, scope(), [this](const Timer::Tick& tick) {
        if (tick.counts == 0) countRunning();
    });
}

void HCityIncreaseCommand::take(const Increase& told, double time) {
    // After an answer from time 60, one from 50 is dropped, while another from 60 is still taken.
    if (time < toldAt_) return;  // a newer answer has overtaken it
    toldAt_ = time;
    // Stored before the message goes out, so that a screen that redraws on it finds the new
    // boosts.
    data_ = told;
    _GSN(UPDATE_CITYINCREASEVIEW{});
    countRunning();
}

void HCityIncreaseCommand::handleMsg(const Reply<MainCity_Increase>& reply) {
    if (reply.hasInfo) take({reply.answer.buff_info, reply.answer.soldierCave}, reply.time);
}

/// Nobody may count on a shield that a march has ended.
void HCityIncreaseCommand::handleRefusal(const Reply<MainCity_Increase>& reply) {
    constexpr float pause = 30;
    // Only a refusal without a message is followed by another request. If that is refused in the
    // same way, it comes back here and the pause starts again.
    if (!reply.msg.empty()) return;
    engine().after(scope(), pause,
                   [] { _GPHP<HCityIncreaseProxy>()->requestCityIncreaseData({.isWaitedFor = false}); });
}

void HCityIncreaseCommand::handleMsg(const Reply<MainCity_UseBuff>& reply) {
    if (!reply.hasInfo) return;
    // This answer says nothing of soldierCave, so the value already held is passed along;
    // otherwise take() would overwrite it.
    take({reply.answer.buff_info, data_.soldierCave}, reply.time);
    _GSN(PLAY_LVUP_MUSIC{});
}

void HCityIncreaseCommand::handleMsg(const Reply<MainCity_Info>& reply) {
    if (reply.hasInfo) _GSN(SHOW_CASTLE_INFO_VIEW{reply.answer});
}

void HCityIncreaseProxy::requestCityIncreaseData(RequestOptions options) const {
    sendMsg(MainCity_Increase{}, options);
}
void HCityIncreaseProxy::requestUseIncreaseItem(const std::string& buffId) const {
    sendMsg(MainCity_UseBuff{buffId});
}
void HCityIncreaseProxy::requestCityInfo() const { sendMsg(MainCity_Info{}); }
