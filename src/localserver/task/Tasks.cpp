#include "localserver/task/Tasks.h"

#include "base/Json.h"
#include "base/Text.h"
#include "localserver/Chores.h"
#include "localserver/activity/Welfare.h"
#include "localserver/city/City.h"
#include "localserver/gifts/NewServer.h"
#include "localserver/items/Items.h"
#include "localserver/login/LoginPart.h"
#include "localserver/lord/Lord.h"
#include "localserver/state/Records.h"
#include "localserver/task/Deeds.h"
#include "localserver/task/Goals.h"

#include <algorithm>
#include <set>

namespace localserver {

namespace {

constexpr int mainKind = 1, branchKind = 2, growthKind = 3;

// Tasks of the guide line with rules of their own.
constexpr const char *orderSoldiers = "MQ_51", *collectSoldiers = "MQ_60", *lastLedTask = "MQ_151",
                     *equipLord = "MQ_170";
constexpr const char* gauntlets = "3";  // where the lord wears what the task before brings

bool isTraining(Caller& caller, const std::string& soldier) {
    return std::ranges::any_of(City(caller).buildings().values(), [&](const Data& building) {
        return building["train"]["soldier_id"].text() == soldier;
    });
}

int kindOf(std::string_view id) {
    return id.starts_with("MQ") ? mainKind : id.starts_with("BQ") ? branchKind : growthKind;
}

void push(const Caller& caller, const Data& records) {
    if (!records.size()) return;
    Data pairs = Data::list();
    for (const auto& [id, record] : records.entries())
        pairs.append(Data::map({{"k", id}, {"v", writeJson(record)}}));
    caller.push("Ack_Update_Task", Data::map({{"task", pairs}}));
}

const Action accept("TaskAction.acceptTask", [](Caller& caller, const Data& fields) {
    return Tasks(caller).accept(fields["id"].text());
});

/// With a task that raises the lord comes what hangs on his level. The client, which asks for it then,
/// doesn't know what boosts add to the experience.
const Action handIn("TaskAction.getTaskReward", [](Caller& caller, const Data& fields) {
    const std::int64_t level = caller.account->state["lord"]["lv"].whole();
    Answer answer = Tasks(caller).handIn(fields["id"].text());
    const bool hasRisen = caller.account->state["lord"]["lv"].whole() > level;
    if (answer.msg == "success" && (hasRisen || fields["get_c"].truth())) {
        answer.info.set("newServerActView", newServerOf(caller));
        answer.info.set("ViewAccumulateReward", welfareOf(caller));
    }
    return answer;
});

/// The story tells how far it has come. The choice of a lord forgets it.
const Action setTask("TaskAction.setTask", [](Caller& caller, const Data& fields) -> Answer {
    if (caller.account->state.has("lord")) return notAllowed();
    Tasks(caller).setMainTask(fields["task_id"].text());
    return Data::map();
});

/// What an action has changed rides in its answer. An answer that is a list has no room, and leaves it to the
/// chore.
const Sequel tellWithAnswer([](Caller& caller, Answer& answer) {
    if (!answer.info.isMap()) return;
    const Data changes = Tasks(caller).takeChanges();
    if (!changes.size()) return;
    answer.info = answer.info.clone();
    for (const auto& [id, record] : changes.entries()) mapAt(answer.info, "task").set(id, record);
});

const Chore tellWhatFallsDue([](Caller& caller) { push(caller, Tasks(caller).takeChanges()); });

}  // namespace

Tasks::Tasks(Caller& caller)
    : caller_(caller),
      record_(mapAt(mapAt(caller.account->state, "more"), "tasks")),
      states_(mapAt(record_, "states")),
      progress_(mapAt(record_, "progress")),
      before_(mapAt(record_, "before")) {}

void Tasks::setMainTask(const std::string& id) {
    if (!mainTask().empty()) states_.set(mainTask(), taskState::rewarded);
    record_.set("main", id);
    if (id.empty()) return;
    states_.set(id, taskState::offered);
    progress_.set(id, 0);
}

int Tasks::stateOf(const std::string& id) const {
    return static_cast<int>(states_[id].whole(!id.empty() && id == mainTask() ? taskState::offered : 0));
}

Data Tasks::row(const std::string& id) const {
    constexpr const char* tables[] = {"task_main", "task_branch", "task_growth"};
    return caller_.world.tables.row(tables[kindOf(id) - 1], id);
}

// --- Progress

std::int64_t Tasks::reached(const std::string& id) const {
    const Goal goal(row(id));
    if (id == orderSoldiers && isTraining(caller_, goal.key)) return goal.need;
    // Who puts them on before he accepts the task has no other piece for it.
    if (id == equipLord && caller_.account->state["lord"]["equip_on"][gauntlets]) return goal.need;
    return std::min(goal.need, goal.standing(caller_) - before_[id].whole());
}

bool Tasks::judge(const std::string& id) {
    const std::int64_t count = reached(id);
    const bool isDone = count >= Goal(row(id)).need;
    if (!isDone && count == progress_[id].whole()) return false;
    progress_.set(id, count);
    if (isDone) states_.set(id, taskState::complete);
    return true;
}

Data Tasks::recordOf(const std::string& id) const {
    const Goal goal(row(id));
    Data params = Data::list();
    if (!goal.key.empty()) params.append(Data::map({{goal.key, progress_[id].whole()}}));
    return Data::map({{"fn", stateOf(id)}, {"params", params}});
}

Data Tasks::takeChanges() {
    Data changes = Data::map();
    for (const auto& [id, state] : states_.entries())
        if (state.whole() == taskState::accepted && judge(id)) changes.set(id, recordOf(id));
    return changes;
}

bool Tasks::fulfil(const std::string& id) {
    const int state = stateOf(id);
    if (!row(id) || (state != taskState::offered && state != taskState::accepted)) return false;
    states_.set(id, taskState::complete);
    progress_.set(id, Goal(row(id)).need);
    return true;
}

// --- The login

/// Main tasks bring equipment that they didn't always bring. A piece never leaves its lord, so who has none
/// for its place has handed the task in before.
static const CatchUp equipFully{
    CatchUpOrder::KeptGame, [](Caller& caller) {
        const Data lord = caller.account->state["lord"];
        std::set<std::string> equipped;
        for (const auto& [position, piece] : lord["equip_on"].entries()) equipped.insert(position);
        for (const Data& piece : lord["equip_bag"].values()) equipped.insert(positionOf(piece["id"].text()));
        const Tasks tasks(caller);
        for (const auto& [id, row] : caller.world.tables.rows("task_main").entries())
            for (const auto& [item, count] : row["reward"].entries())
                if (tasks.stateOf(id) == taskState::rewarded && kindOf(caller, item) == ItemKind::Equipment &&
                    equipped.insert(positionOf(item)).second)
                    givePieces(caller, item, count.whole());
    }};

static const LoginPart part([](Caller& caller, Data info) {
    info.set("task_data", Tasks(caller).forLogin());
});

Data Tasks::forLogin() {
    takeChanges();
    record_.set("owesBranches", true);
    Data main = Data::map(), growth = Data::map();
    if (!mainTask().empty()) main.set(mainTask(), recordOf(mainTask()));
    for (const Data& id : record_["growth"].values())
        if (!id.text().empty()) growth.set(id.text(), 1);
    return Data::map({{"main_task", main}, {"grow_task", growth}});
}

void Tasks::tellBranches() {
    if (!record_["owesBranches"].truth()) return;
    record_.set("owesBranches", false);
    Data open = Data::map();
    for (const auto& [id, state] : states_.entries())
        if (kindOf(id) == branchKind && state.whole() != taskState::rewarded) open.set(id, recordOf(id));
    push(caller_, open);
}

// --- Accepting and handing in

Answer Tasks::answerWith(const std::string& id, Data info) const {
    for (const auto& [field, value] : recordOf(id).entries()) info.set(field, value);
    info.set("task_id", id);
    info.set("type", kindOf(id));
    return info;
}

Answer Tasks::accept(const std::string& id) {
    if (!row(id) || stateOf(id) != taskState::offered) return notAllowed();
    if (Lord(caller_).level() < row(id)["lord_lv"].whole()) return levelTooLow();
    if (const Goal goal(row(id)); goal.countsDeeds()) before_.set(id, goal.standing(caller_));
    // The soldiers of the task before count, even if they are in already.
    if (id == collectSoldiers && before_.has(orderSoldiers)) before_.set(id, before_[orderSoldiers]);
    states_.set(id, taskState::accepted);
    judge(id);
    return answerWith(id, Data::map());
}

Answer Tasks::handIn(const std::string& id) {
    if (kindOf(id) == growthKind) return claimGrowth(id);
    if (stateOf(id) != taskState::complete) return notAllowed();
    Data info = pay(row(id), row(id)["reward"]);
    // The answer leaves the newcomer's reward out: the client adds it when it shows it.
    if (id == lastLedTask) Goods(caller_).addAll(caller_.world.tables.row("novice_reward", "1")["reward"]);
    states_.set(id, taskState::rewarded);
    if (id == mainTask()) setMainTask(row(id)["next_id"].text());

    // The client opens by itself what follows a task of the same kind.
    const Data branches = offerBranchesAfter(id);
    if (kindOf(id) == mainKind && branches.size()) info.set("task", branches);
    return answerWith(id, info);
}

Answer Tasks::claimGrowth(const std::string& id) {
    for (const auto& [chain, open] : record_["growth"].entries()) {
        if (open.text() != id || !meetsGrowthTask(caller_, row(id))) continue;
        record_["growth"].set(chain, row(id)["next_id"].text());
        return pay(row(id), Data());
    }
    return notAllowed();
}

/// The client books items and pieces by itself: it is told the currencies, the pieces' ids and the
/// experience.
Data Tasks::pay(const Data& row, const Data& items) {
    Lord lord(caller_);
    Data pieces = Data::map();
    for (const auto& [item, count] : items.entries()) {
        if (kindOf(caller_, item) == ItemKind::Equipment)
            for (const auto& [idu, piece] : givePieces(caller_, item, count.whole()).entries())
                pieces.set(idu, piece);
        else
            lord.goods.add(item, count.number());
    }
    lord.goods.addAll(row["res"]);
    Data info = Data::map({{"exp", lord.learn(row["lord_exp"].whole())}});
    if (pieces.size()) info.set("equip_list", pieces);
    countDeed(caller_, deed::taskHandedIn);
    return lord.answer(info);
}

Data Tasks::offerBranchesAfter(const std::string& id) {
    Data offered = Data::map();
    for (const auto& [branch, row] : caller_.world.tables.rows("task_branch").entries()) {
        if (row["task_id"].text() != id || stateOf(branch) != 0) continue;
        states_.set(branch, taskState::offered);
        offered.set(branch, recordOf(branch));
    }
    return offered;
}

}  // namespace localserver
