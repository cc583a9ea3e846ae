/*
 * Receives pushes of the gate and hands their content to the features concerned, mostly through
 * `tell`. Each `Ack_` struct names its push by `code`; its members are filled through a `fieldsOf`
 * table or by a `read` of its own, where it has members at all. The constructor ties the structs
 * to their handlers. Two handlers need more than one step: `updateTasks` unpacks JSON held inside
 * JSON, and `showGoddessHelp` first checks whom the push is about.
 */
#include "game/general/SManagerCommand.h"

#include "base/Guard.h"
#include "base/Json.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "game/city/CityShowMessages.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/notices/NoticeMessages.h"
#include "game/redtips/RedTips.h"
#include "game/research/TechnologyMessages.h"
#include "game/task/TaskMessages.h"
#include "game/world/WorldMessages.h"
#include "net/CommandRows.h"
#include "ui/prompts/Prompts.h"

#include <optional>
#include <vector>

namespace {

const SocketRow<SManagerCommand> row{9};

/// Some fields hold a JSON text of their own.
Data readInner(const Data& text) {
    // Broken JSON becomes an exception, so a caller never goes on with half a record.
    const JsonResult json = readJson(text.text());
    if (!json) throw std::runtime_error(json.error);
    return json.data;
}

struct Ack_Update_Task {
    static constexpr STPCODE code{"Ack_Update_Task"};
    // Empty when the push has no tasks, which differs from an empty list: the former is ignored,
    // the latter still sends an `UpdateTaskInfo` with an empty map.
    std::optional<std::vector<KV>> task;  ///< records as JSON by the keys of the tasks
};
struct Ack_System_Message {
    static constexpr STPCODE code{"Ack_System_Message"};
    Data notice;
    // The whole body is the notice, so there is no key to look up and no `fieldsOf` table.
    static Ack_System_Message read(const Data& body) { return {body}; }
};
struct Ack_Red_Tips {
    static constexpr STPCODE code{"Ack_Red_Tips"};
    Data redTip;
};
struct Ack_Action_Power {
    static constexpr STPCODE code{"Ack_Action_Power"};
    double aPower = 0, aPowerT = 0;
};
struct Ack_Update_Sword {
    static constexpr STPCODE code{"Ack_Update_Sword"};
    Data sword;
};
struct Ack_Notice_ObservationTown {
    static constexpr STPCODE code{"Ack_Notice_ObservationTown"};
    int type = 0;
    double time = 0;
};
struct Ack_Be_Kicked_Guild {
    static constexpr STPCODE code{"Ack_Be_Kicked_Guild"};
};

/// The goddess of the guild has hurried a member's work.
struct Ack_Union_Goddess_Help {
    static constexpr STPCODE code{"Ack_Union_Goddess_Help"};
    enum Type { Building = 1, Research = 2 };
    std::string fid;  ///< the member
    std::string name;
    int type = 0;
    std::string idu;
    double end_time = 0;
    std::string b_id, b_lv;
    std::string t_id, t_lv;
    static Ack_Union_Goddess_Help read(const Data& body) {
        // The record lies two levels down: `msg` is a text that holds JSON, and the `info` in that
        // JSON has the fields.
        return readServerRecord<Ack_Union_Goddess_Help>(readInner(body["msg"])["info"]);
    }
};

void updateTasks(const Ack_Update_Task& push) {
    if (!push.task) return;
    Data tasks = Data::map();
    for (const auto& [key, record] : *push.task)
        guarded("task " + key, [&, &key = key, &record = record] { tasks.set(key, readInner(record)); });
    tell(UpdateTaskInfo{tasks});
}

void showGoddessHelp(const Ack_Union_Goddess_Help& help) {
    // The push names the member who was helped. Unless that is this player, neither a message nor
    // a count-down changes.
    if (help.fid != gUser->getModuleData("lordInfo")["uidk"].text()) return;
    const auto show = [&](const char* key, const std::string& what, const std::string& lv) {
        // The parts are joined as translated sentence, level label, level. With `b_id` "3" and
        // `b_lv` "5", the building's name is looked up as "build_name_3" and the text ends in "5".
        showGuildMsg(Finished{_T(key, "[" + help.name + "]", _T(what)).text + _T("Lv_tips").text + lv});
    };
    // A building is found by `idu`, while research is hurried by the new end time alone. A `type`
    // other than these two does nothing.
    if (help.type == Ack_Union_Goddess_Help::Building) {
        show("goddess_helpYouBuild2", "build_name_" + help.b_id, help.b_lv);
        tell(HurryBuilding{help.idu, help.end_time});
    } else if (help.type == Ack_Union_Goddess_Help::Research) {
        show("goddess_helpYouStudy", "technology_name_" + help.t_id, help.t_lv);
        tell(HurryResearch{help.end_time});
    }
}

}  // namespace

template <>
Fields<Ack_Update_Task> fieldsOf() {
    return {{"task", &Ack_Update_Task::task}};
}
template <>
Fields<Ack_Red_Tips> fieldsOf() {
    return {{"redTip", &Ack_Red_Tips::redTip}};
}
template <>
Fields<Ack_Action_Power> fieldsOf() {
    return {{"aPower", &Ack_Action_Power::aPower}, {"aPowerT", &Ack_Action_Power::aPowerT}};
}
template <>
Fields<Ack_Update_Sword> fieldsOf() {
    return {{"sword", &Ack_Update_Sword::sword}};
}
template <>
Fields<Ack_Notice_ObservationTown> fieldsOf() {
    return {{"type", &Ack_Notice_ObservationTown::type}, {"time", &Ack_Notice_ObservationTown::time}};
}
template <>
Fields<Ack_Union_Goddess_Help> fieldsOf() {
    using Help = Ack_Union_Goddess_Help;
    // The keys are the server's spelling and must match its record exactly; a renamed member needs
    // a change only on the right side.
    return {{"fid", &Help::fid},   {"name", &Help::name},         {"type", &Help::type},
            {"idu", &Help::idu},   {"end_time", &Help::end_time}, {"b_id", &Help::b_id},
            {"b_lv", &Help::b_lv}, {"t_id", &Help::t_id},         {"t_lv", &Help::t_lv}};
}

SManagerCommand::SManagerCommand() {
    on<Ack_Update_Task>(updateTasks);
    on<Ack_Union_Goddess_Help>(showGoddessHelp);
    on<Ack_System_Message>([](const Ack_System_Message& push) { tell(PushNewNotice{push.notice}); });
    on<Ack_Red_Tips>([](const Ack_Red_Tips& push) { gRedTips->onRecvRedTips(push.redTip); });
    on<Ack_Action_Power>([](const Ack_Action_Power& push) {
        tell(SetActionPower{push.aPower, push.aPowerT});
    });
    on<Ack_Update_Sword>([](const Ack_Update_Sword& push) {
        // Written only when there is a lord's record and the push brings a sword, so a push
        // without one doesn't overwrite the known value.
        if (Data lord = gUser->getModuleData("lordInfo"); lord && push.sword) lord.set("sword", push.sword);
    });
    on<Ack_Notice_ObservationTown>([](const Ack_Notice_ObservationTown& push) {
        tell(SetTowerPrompt{push.type, push.time});
    });
    // This push has no fields; its arrival is the whole news.
    on<Ack_Be_Kicked_Guild>([](const auto&) { tell(LeaveGuild{}); });
}
