/*
 * Keeps the lord's talent levels and points in step with the server. A login step asks for
 * everything, and the replies fill the command's map and points before the views are told to
 * redraw. Studying a talent returns only points, so its reply asks for everything again, and the
 * new levels arrive that way. A reset empties the map locally and needs no second request.
 */
#include "game/lord/talent/HLordTalentCommand.h"

#include "base/Log.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "core/player/LoginStep.h"
#include "game/lord/LordMessages.h"
#include "game/lord/talent/TalentTable.h"
#include "game/redtips/RedTipChecks.h"
#include "net/CommandRows.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HLordTalentCommand, HLordTalentProxy> row{9};
const LoginStep step{LoginOrder::Talents, "talents",
                     [](const Data&) { _GPHP<HLordTalentProxy>()->requestAllTalent(); }};

}  // namespace

template <>
Fields<Get_All_Talent::Answer> fieldsOf() {
    return {{"genius", &Get_All_Talent::Answer::genius},
            {"genius_point", &Get_All_Talent::Answer::genius_point}};
}
template <>
Fields<Study_Talent::Answer> fieldsOf() {
    return {{"genius_point", &Study_Talent::Answer::genius_point}};
}

Data Study_Talent::fields() const {
    return Data::map({{"genius_id", genius_id},
                      {"type", type},
                      {"unlock", unlock ? 1 : 0},
                      {"max", max ? Data(1) : Data()}});
}

HLordTalentCommand::HLordTalentCommand() {
    // Answers from the stored points at the time of the question, so it follows each later change.
    gQuestions->answer<HasTalentPoints>(scope(), [this](const auto&) { return geniusPoints_ > 0; });
}

void HLordTalentCommand::setLordTalentPoints(int points) {
    geniusPoints_ = points;
    checkLordTalent();
}

void HLordTalentCommand::handleMsg(const Reply<Get_All_Talent>& reply) {
    // Levels are merged into the map: an id that the reply leaves out keeps its entry. Ids without
    // a row in the talent table are logged and skipped, so they don't reach the views, which look
    // up their rows.
    for (const auto& [id, lv] : reply.answer.genius) {
        if (talents::getConfigById(id))
            alreadyHaveTalent_[id] = {id, lv};
        else
            log::warn("the lord has the unknown talent ", id);
    }
    // Points and levels are both stored before the messages go out, because the views read them
    // from here.
    setLordTalentPoints(reply.answer.genius_point);
    _GSN(UPDATE_LORDTALENTVIEW{});
    _GSN(REFRESH_LEVELUPTALENTVIEW{});
    gEvent->dispatchTaskEvent(LORD_TALENT_LVUP{});
}

void HLordTalentCommand::handleMsg(const Reply<Study_Talent>& reply) {
    if (reply.hasInfo) {
        setLordTalentPoints(reply.answer.genius_point);
        _GSN(PLAY_LVUP_MUSIC{});
    }
    // Sent even when the reply has no info; the points then stay as they were until the full
    // answer comes.
    _GPHP<HLordTalentProxy>()->requestAllTalent();
}

void HLordTalentCommand::handleMsg(const Reply<Reset_All_Talent>& reply) {
    if (!reply.hasInfo) return;
    setLordTalentPoints(reply.answer.genius_point);
    // Cleared before the message, so the redrawn tree finds level 0 for every talent.
    alreadyHaveTalent_.clear();
    _GSN(UPDATE_LORDTALENTVIEW{});
    showMsg("mail_function_59");
}

void HLordTalentProxy::requestAllTalent() const { sendMsg(Get_All_Talent{}); }
void HLordTalentProxy::requestStudyTalent(const std::string& genius_id, bool unlock, bool max) const {
    sendMsg(Study_Talent{genius_id, talents::getGeniusType(genius_id), unlock, max});
}
void HLordTalentProxy::requestResetAllTalent(int type) const { sendMsg(Reset_All_Talent{type}); }
