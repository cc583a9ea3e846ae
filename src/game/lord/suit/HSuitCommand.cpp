/*
 * Keeps the lord's record of suits and brings it up to date from the server. A login step asks for
 * the first data, whose answer also carries sections for other parts of the game, and these are
 * passed on from here. Raising a part or a suit changes nothing locally: its answer triggers a
 * request for the whole record, and the answer to that replaces the record and refreshes the
 * views. SuitMgr reads the result through pokedexData.
 */
#include "game/lord/suit/HSuitCommand.h"

#include "base/Guard.h"
#include "base/Log.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "core/player/LoginStep.h"
#include "game/activity/ActivityMessages.h"
#include "game/buffs/BuffMgr.h"
#include "game/chat/ChatMessages.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/lord/LordMessages.h"
#include "game/lord/suit/SuitMgr.h"
#include "game/platform/PlatformMessages.h"
#include "game/redtips/RedTipChecks.h"
#include "game/settings/BindAcountMgr.h"
#include "game/task/TaskMessages.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HSuitCommand, HSuitProxy> row{20};
const LoginStep step{LoginOrder::Suits, "suits",
                     [](const Data&) { _GPHP<HSuitProxy>()->requestLoginData(); }};

}  // namespace

template <>
Fields<Suit> fieldsOf() {
    return {{"star", &Suit::star}, {"part", &Suit::part}};
}
template <>
Fields<Suit_Login_Data::Answer> fieldsOf() {
    using Answer = Suit_Login_Data::Answer;
    return {
        {"pokedex", &Answer::pokedex},           {"time_buff", &Answer::time_buff},
        {"boatView", &Answer::boatView},         {"dailyTask", &Answer::dailyTask},
        {"binding_data", &Answer::binding_data}, {"newServerReward", &Answer::newServerReward},
        {"BlackList", &Answer::BlackList},
    };
}
template <>
Fields<Suit_View::Answer> fieldsOf() {
    return {{"pokedex", &Suit_View::Answer::pokedex}};
}

HSuitCommand::HSuitCommand() {
    // No dot for suits that are still locked.
    gQuestions->answer<CanRaiseSuit>(scope(), [](const CanRaiseSuit& asked) {
        return functions::bolUnlockByLordLv("LORD_SUIT") && SuitMgr::checkSuitRedDot(asked.suit_id);
    });
    // A new level can unlock the suits without any change to the record, so the check runs then
    // too.
    gEvent->addTaskListener<LORD_LVUP>(scope(), [](const auto&) { checkLordSuitData(); });
}

/// Leaves out what the tables lack.
void HSuitCommand::takePokedex(const std::optional<Suits>& suits) {
    // An answer without this section leaves the old record alone, whereas an empty section clears
    // it.
    if (!suits) return;
    pokedexData_ = *suits;
    // Returns true so that it can stand behind && in the conditions below: an entry is logged
    // exactly when it is erased.
    const auto drop = [](const std::string& id) {
        log::warn("the lord has the unknown suit or part ", id);
        return true;
    };
    std::erase_if(pokedexData_,
                  [&](const auto& suit) { return !lordSuits.find(suit.first) && drop(suit.first); });
    for (auto& [id, suit] : pokedexData_)
        std::erase_if(suit.part, [&, suitId = id](const auto& part) {
            // An unknown part yields an empty suit id, so this one comparison removes both unknown
            // parts and parts filed under the wrong suit. SuitMgr::checkSuitCanAdvance relies on
            // it, since it compares a count of recorded parts with the number in the tables.
            return suitPart::getSuitIdByPartId(part.first) != suitId && drop(part.first);
        });
}

void HSuitCommand::handleMsg(const Reply<Suit_Login_Data>& reply) {
    const auto& late = reply.answer;
    // Skips a section that the answer lacks, and runs the others under their own names.
    const auto give = [](const char* section, const Data& data, auto take) {
        if (data) guarded(section, [&] { take(data); });
    };
    takePokedex(late.pokedex);
    give("10_shield", late.time_buff["10_shield"],
         [](const Data& list) { gBuffMgr->setTimeShieldBuff(list); });
    give("boatView", late.boatView, [](const Data& view) { tell(TakeShipData{view}); });
    give("dailyTask", late.dailyTask, [](const Data& tasks) { tell(SetDailyTaskView{tasks}); });
    give("binding_data", late.binding_data, [](const Data& binding) { gBindAcount->setBindInfo(binding); });
    give("newServerReward", late.newServerReward, [](const Data& info) { tell(SetServerStartInfo{info}); });
    if (late.BlackList.size())
        give("BlackList", late.BlackList, [](const Data& list) { tell(TakeBlackList{list}); });
    // Comes last, when the new stars are in the record.
    checkLordSuitData();
}

void HSuitCommand::handleMsg(const Reply<Suit_View>& reply) {
    // The record must be replaced before the two messages go out, because the views read their
    // stars from it when they refresh.
    takePokedex(reply.answer.pokedex);
    _GSN(REFRESH_LORD_SUIT_VIEW{});
    _GSN(REFRESH_SUIT_INFO_VIEW{});
    checkLordSuitData();
}

// The answer has no content, so the new star becomes visible only when the Suit_View answer
// arrives.
void HSuitCommand::handleMsg(const Reply<Suit_Active>&) { _GPHP<HSuitProxy>()->requestSuitViewData(); }

void HSuitCommand::handleMsg(const Reply<Suit_Enhance>&) { _GPHP<HSuitProxy>()->requestSuitViewData(); }

void HSuitProxy::requestLoginData() const { sendMsg(Suit_Login_Data{}); }
void HSuitProxy::requestSuitViewData() const { sendMsg(Suit_View{}); }
void HSuitProxy::requestActivePart(const std::string& part) const { sendMsg(Suit_Active{part}); }
void HSuitProxy::requestAdvanceSuit(const std::string& suit) const { sendMsg(Suit_Enhance{suit}); }
