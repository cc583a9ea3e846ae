/*
 * Sends requests for the city, translations, guide records and the notice, and passes the answers
 * on. HManagerProxy does the sending; HManagerCommand has a handleMsg() for each kind of answer it
 * uses and spreads the contents with tell(). City data arrives by request or at the end of a
 * battle, and both ways meet in takeCity(). Whether there is a notice is kept in bindData_, and
 * when it was last shown in the device's store.
 */
#include "game/general/HManagerCommand.h"

#include "base/Log.h"
#include "core/Edition.h"
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "engine/Engine.h"
#include "engine/device/LocalStore.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/chat/ChatMessages.h"
#include "game/city/CityMessages.h"
#include "game/notices/NoticeMessages.h"
#include "game/task/TaskMessages.h"
#include "game/world/WorldMessages.h"
#include "net/CommandRows.h"
#include "net/http/RestartPrompts.h"
#include "ui/prompts/QVLoading.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <cmath>

namespace {

const HttpRow<HManagerCommand, HManagerProxy> row{23};

constexpr const char* showNotice = "showNotice";
constexpr const char* lastEditTime = "LastNoticeEditTime";
constexpr const char* lastShowTime = "LastShowTime";
constexpr double day = 86400;

void takeCity(const Combien_GetMainCity::Answer& info, double time, bool afterBattle) {
    // Without the city nothing else of the answer is used, not even the soldiers.
    if (!info.city_info) {
        log::info("CANNOT RECEIVE DATA");
        tell(ForgetMainCity{});
        constexpr int level = 5;
        return gNetwork->sendErrorMsgToServer("not recv Combien_GetMainCity info", level);
    }
    tell(TakeMainCity{info.city_info, time, afterBattle});
    tell(TakeSoldiers{info.soldier_list});
    if (info.daily_task) tell(SetDailyTaskView{info.daily_task});
    // The sword goes only into a lord record that exists already; none is made for it.
    if (info.lord_sword)
        if (Data lord = gUser->getModuleData("lordInfo")) lord.set("sword", info.lord_sword);
}

/// One that is new opens by itself once, a known one once a day.
bool isDue(const RequestNotice::Answer& notice, double now) {
    const LocalStore& store = engine().machine().store;
    // A key that was never stored counts as 0, so on a new device any other start_time makes the
    // notice new.
    const auto stored = [&](const char* key) { return static_cast<double>(store.whole(key).value_or(0)); };
    // A different start_time is enough by itself. For a known notice last shown at 50000, the next
    // showing is due after 50000 + 86400 = 136400, provided that it hasn't ended and has content.
    return notice.start_time != stored(lastEditTime) ||
           (stored(lastShowTime) + day < now && now < notice.end_time && !notice.content.empty());
}

void open(const RequestNotice::Answer& notice, double now) {
    // Needs a scene to open in, and doesn't put a second notice over one that is open.
    if (!gSceneMgr->hasScene() || gSceneMgr->getScene().getView<LoginNotice>()) return;
    if (!gSceneMgr->getScene().openView(LoginNotice{notice.content})) return;
    // Written only after the view has opened. A notice that couldn't open stays due and gets its
    // chance with the next answer.
    LocalStore& store = engine().machine().store;
    store.set(lastShowTime, static_cast<std::int64_t>(now));
    store.set(lastEditTime, static_cast<std::int64_t>(notice.start_time));
}

}  // namespace

template <>
Fields<Combien_GetMainCity::Answer> fieldsOf() {
    using Answer = Combien_GetMainCity::Answer;
    // Ties the names in the server's record to the members of the answer.
    return {{"city_info", &Answer::city_info},
            {"soldier_list", &Answer::soldier_list},
            {"daily_task", &Answer::daily_task},
            {"lord_sword", &Answer::lord_sword}};
}
template <>
Fields<Chat_Translate::Answer> fieldsOf() {
    return {{"msgId", &Chat_Translate::Answer::msgId}, {"content", &Chat_Translate::Answer::content}};
}
template <>
Fields<RequestNotice::Answer> fieldsOf() {
    using Answer = RequestNotice::Answer;
    return {
        {"content", &Answer::content}, {"start_time", &Answer::start_time}, {"end_time", &Answer::end_time}};
}

// Gives the value a definite start, before the first notice has been answered.
HManagerCommand::HManagerCommand() { bindData_.set(showNotice, false); }

void HManagerCommand::setCombienMainCityInBattleEnd(const Data& info, double time) {
    // Empty info changes nothing. A time of 0 means that the caller has none, and the server
    // clock's takes its place.
    if (info)
        takeCity(readServerRecord<Combien_GetMainCity::Answer>(info), time ? time : getServerTime(), true);
}

void HManagerCommand::handleRefusal(const Reply<Combien_GetMainCity>& reply) {
    // A refusal with a message restarts the game; one without a message only tells the others to
    // keep the city they have.
    if (!reply.msg.empty()) return restartGame2();
    tell(KeepMainCity{});
}

void HManagerCommand::handleMsg(const Reply<Combien_GetMainCity>& reply) {
    // Leaves the city as it is, unlike an answer that has info but no city_info, which makes
    // takeCity() tell ForgetMainCity.
    if (!reply.hasInfo) return log::info("an answer without the city");
    takeCity(reply.answer, reply.time, false);
}

void HManagerCommand::handleMsg(const Reply<Chat_Translate>& reply) {
    // The original text comes from the question, because the answer has only the id and the
    // translation.
    tell(TakeTranslation{reply.answer.msgId, reply.answer.content, reply.asked.content});
}

void HManagerCommand::handleMsg(const Reply<RequestNotice>& reply) {
    const RequestNotice::Answer& notice = reply.answer;
    const double now = std::floor(reply.time);
    // Such an answer says nothing about the notice, so showNotice keeps its value.
    if (!reply.hasInfo || reply.time == 0) return;
    const bool isCurrent = now > 0 && notice.start_time > 0 && notice.end_time > 0;
    // Set whether or not the window opens now. A request made with isOpen goes past the once-a-day
    // rule of isDue(), but still needs a current notice.
    bindData_.set(showNotice, isCurrent);
    if (isCurrent && (reply.asked.isOpen || isDue(notice, now))) open(notice, now);
}

void HManagerProxy::combieGetMainCity() const { sendMsg(Combien_GetMainCity{}); }
void HManagerProxy::guideAutoCollectRes() const { sendMsg(Guide_AutoCollectRes{}); }

void HManagerProxy::wordTranslate(const std::string& msgId, const std::string& content,
                                  const std::string& toLang) const {
    constexpr float longestWait = 5;
    // Nothing is sent, so no answer will come either.
    if (content.empty() || toLang.empty()) return;
    sendMsg(Chat_Translate{msgId, content, toLang});
    gLoading->setTimeOut(longestWait);
}

void HManagerProxy::wordTranslateByClient(const Scope& owner, const std::string& content,
                                          const std::string& toLang,
                                          std::function<void(const Data& answer)> translated) const {
    // Returns without ever calling `translated`; a caller can't count on it for empty input.
    if (content.empty() || toLang.empty()) return;
    const auto& [server, key] = std::tie(gEdition->translationServer, gEdition->translationKey);
    if (server.empty() || key.empty()) {
        // Calls back with empty data through the engine and not from here, so the caller has
        // returned before the answer comes, just as with a real request.
        engine().after(owner, 0, [translated = std::move(translated)] { translated({}); });
        return;
    }
    // Each part is encoded so that signs in the text can't break the query: "a&b" travels as
    // "a%26b" and doesn't start a new parameter.
    gNetwork->sendMsgToUrlExGet(
        owner,
        text::of(server, "language/translate/v2?target=", text::percentEncoded(toLang),
                 "&q=", text::percentEncoded(content), "&key=", text::percentEncoded(key)),
        std::move(translated));
}

void HManagerProxy::setGuideStatistics(const Data& record) const {
    // A clone, because setting the uid on a plain copy would also change the caller's record.
    Data data = record.clone();
    data.set("uid", gUser->getModuleData("lordInfo")["uidk"]);
    sendMsg(SetGuideStatistics{data}, {.mask = false});
}
void HManagerProxy::getGuideReward() const { sendMsg(GetGuideReward{}, {.mask = false}); }
void HManagerProxy::requestNotice(bool isOpen) const {
    // isOpen comes back as reply.asked.isOpen, where the handler uses it to open the notice at
    // once.
    sendMsg(RequestNotice{gLanguage->getNowLang(), isOpen}, {.mask = false});
}
