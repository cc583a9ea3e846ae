/*
 * Translates what screens announce through `gQuestions` into the ids of analytics events. `init`
 * registers the hooks; each turns its moment into an id, either by searching the table's rows of
 * one type with `findEvent` or by a fixed rule, and passes it to `send`. An empty id means that
 * there is nothing to report. While `needStatistics_` is off the hooks stay registered but look
 * nothing up. A return to the city takes two messages: one notes where the player comes from, a
 * later one reports it.
 */
#include "game/guide/EventStatisticsMgr.h"

#include "base/Clock.h"
#include "base/Text.h"
#include "core/DeveloperFiles.h"
#include "core/Edition.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/formation/FormationMessages.h"
#include "game/guide/FunnelEventTable.h"
#include "game/guide/FunnelMessages.h"
#include "game/guide/GuideBattleMessages.h"
#include "game/guide/GuideCampaignMessages.h"
#include "game/guide/GuideFormationMessages.h"
#include "game/guide/GuideMessages.h"
#include "game/guide/GuideTaskMessages.h"
#include "game/platform/PlatformMessages.h"
#include "game/task/TaskMessages.h"

#include <utility>

namespace {

const SessionStart funnel("funnel", {[](const Scope&) { *gEventStatistics; }});

/// What the first two `parms` of an event's row must be; one that is unset may be anything.
struct Match {
    std::optional<std::string> p1, p2;
};

// The number before the first underscore: 250 for "250_click_build_B15_H21". Without an underscore
// the whole id is read. What isn't a number counts as 0 and so comes before higher ones.
std::int64_t numberOf(const std::string& eventId) {
    return text::toWhole(eventId.substr(0, eventId.find('_'))).value_or(0);
}

/// Of several matching events the one with the lowest number; empty without any.
std::string findEvent(const char* type, const Match& match) {
    std::string found;
    for (const auto& [id, parms] : getFunnelEvents(type)) {
        // `Data` lists count from 1 here, so `given[1]` is the first of the row's parameters and
        // belongs to `p1`.
        const Data given = Data::list(parms);
        if ((match.p1 && given[1].text() != *match.p1) || (match.p2 && given[2].text() != *match.p2))
            continue;
        // The map is ordered by text, where "1460_click_build_B15_H12" comes before
        // "250_click_build_B15_H21", so the numbers have to be compared. Of equal numbers the
        // first one stays.
        if (found.empty() || numberOf(id) < numberOf(found)) found = id;
    }
    return found;
}

/// "MQ_0" in the intro story, which has no tasks.
std::string mainTask() {
    // No answer and an empty id are treated alike.
    const std::string id = ask(NowMQTaskId{}).value_or("");
    return id.empty() ? "MQ_0" : id;
}

/// The table writes the stage "BR1_1" as "1_1".
std::string withoutPrefix(const std::string& stage) {
    return stage.starts_with("BR") ? stage.substr(2) : stage;
}
/// Battles that are no stages match no row.
Match ofStage(const std::string& id) { return {id.starts_with("BR") ? withoutPrefix(id) : "no stage"}; }

// --- What the hooks match
constexpr auto anyRow = [](const auto&) { return Match{}; };
// A generic lambda, like its neighbours, so that it serves any message with the field it reads.
constexpr auto byKey = [](const auto& line) { return Match{line.key}; };
// The state becomes text because `findEvent` compares texts.
constexpr auto byTaskAndState = [](const TaskStep& step) { return Match{step.id, text::of(step.state)}; };
// `p1` stays unset: the row's first parameter isn't looked at, only the task in the second.
constexpr auto byMainTask = [](const auto&) { return Match{.p2 = mainTask()}; };
constexpr auto byBuilding = [](const auto& step) { return Match{step.build_id}; };
constexpr auto byBuildingAndTask = [](const auto& step) { return Match{step.build_id, mainTask()}; };
constexpr auto byHero = [](const auto& step) { return Match{step.hero}; };
constexpr auto bySummonedHero = [](const auto& step) { return Match{.p2 = step.hero}; };
constexpr auto byHeroAndTask = [](const auto& step) { return Match{step.heroId, mainTask()}; };
constexpr auto byStage = [](const auto& step) { return ofStage(step.stage_id); };
constexpr auto byBattle = [](const auto& step) { return ofStage(step.battle_id); };
Match bySlot(const ClickCityVacantLand& slot) { return {slot.type, text::of(slot.pos)}; }
Match byBuildingAndSlot(const BuildingStep& step) { return {step.build_id, text::of(step.build_idu)}; }
Match byButtonAndTask(const ClickMainUiBtn& button) { return {button.id, mainTask()}; }

// --- Ids that no row decides
auto always(const char* id) {
    return [id](const auto&) { return id; };
}

auto whileGathering(const char* id) {
    // The task is asked for at each click, not when the hook is made. During any other task the
    // empty id stops the report.
    return [id](const auto&) { return mainTask() == "MQ_100" ? id : ""; };
}

// The same building stands for different steps, so the main task has to fit as well: opening B7
// gives the event 660 during MQ_51 and 710 during MQ_60. Any other pair gives an empty id.
const char* ofSelectedBuilding(const ClickBuilding& click) {
    static constexpr struct {
        const char *building, *task, *id;
    } events[] = {
        {"B15", "MQ_20", "250_click_build_B15_H21"},
        {"B7", "MQ_51", "660_Click_build_B7_to_Train"},
        {"B7", "MQ_60", "710_Click_build_B7_to_Train_Immediately_btn"},
        {"B15", "MQ_71", "970_click_build_B15_H16"},
        {"B15", "MQ_78", "1460_click_build_B15_H12"},
    };
    // The task is tested last, so it is asked for only when a click opens a listed building.
    for (const auto& [building, task, id] : events)
        if (click.opens && click.build_id == building && mainTask() == task) return id;
    return "";
}

}  // namespace

/// `id` gives the event for a moment, or an empty text.
template <class Moment, class Id>
void EventStatisticsMgr::hookWithId(Id id) {
    // Bound to the manager's scope, since the handler uses `this`. With the statistics off, `id`
    // isn't even called, which saves the questions and the search of the table.
    gQuestions->obey<Moment>(scope(), [this, id](const Moment& moment) {
        if (needStatistics_) send(id(moment));
    });
}

/// The event is the row of this type that `parms` matches.
template <class Moment, class Parms>
void EventStatisticsMgr::hook(const char* type, Parms parms, const char* withoutRow) {
    // Copies `type` and `withoutRow` as bare pointers, so they must outlive the hook; string
    // literals do.
    hookWithId<Moment>([=](const Moment& moment) {
        const std::string id = findEvent(type, parms(moment));
        return id.empty() ? withoutRow : id;
    });
}

// A type must be spelled exactly as in the table's rows, capitals included. With another spelling
// `findEvent` finds nothing and the hook reports its `withoutRow`, if it has one.
void EventStatisticsMgr::addHooks() {
    // This step and the next two have a fixed id to fall back on, so they are reported even when
    // the table has no row for them.
    hook<ClickSkipLoginStoryBtn>("skip_login_story_btn", anyRow, "10000_pass_piay_btn");
    hook<EnterLoginStoryBattle>("enter_login_story_battle", anyRow, "10650_enter_battle");
    hook<EndLoginStoryBattle>("login_story_battle_end", anyRow, "11750_login_story_battle_end");
    hookWithId<ClickSelectLordBtn>(always("20_login_create_role_btn"));

    hook<EnterNPCDialogEvent>("enter_dia_NPC", byKey);
    hook<ClickNPCDialogEvent>("dia_NPC_1", byKey);
    hook<ClickBattleDialog>("dia_battle", byKey);
    hook<ClickMainTaskDialog>("dia_task_content", byKey);
    hook<ClickMainTaskAcceptDialog>("dia_task_1", byTaskAndState);
    hook<ClickMainTaskCompleteDialog>("dia_task_2", byTaskAndState);
    hook<ClickTaskViewMQ>("Click_task_view", byTaskAndState);
    hook<ClickMainUiBtn>("Click_MainUIButton", byButtonAndTask);

    hook<ClickCityVacantLand>("Click_Kongdi", bySlot);
    hook<ClickBuildSelectTypeComfirmBtn>("build_1", byBuilding);
    hook<ClickBuildComfirmBtn>("build_2", byBuilding);
    hook<BuildingComplete>("build_complete", byBuildingAndSlot);
    hook<ClickBuildHarvestRes>("Click_build_res", byBuildingAndTask);
    hookWithId<ClickBuilding>(ofSelectedBuilding);
    // Shares its type with the hook for immediate training below, so a row of that type can answer
    // to either message; building and task decide.
    hook<ClickEnterBarracksBuildingBtns>("Click_build_btn", byBuildingAndTask);
    hook<ClickTrainSoldierBtns>("Click_train", byBuildingAndTask);
    hook<ClickTrainSoldierImmediatelyBtns>("Click_build_btn", byBuildingAndTask);
    hook<ClickTrainSoldierImmediatelyConsumeDiamondsComfirmBtn>("Click_diamond_btn", byBuildingAndTask);

    hook<ClickSummonNormalFreeBtn>("click_summon_normal_free", byMainTask);
    hook<ClickSummonHighFreeBtn>("click_summon_high_free", byMainTask);
    // The hero is compared with the second parameter here, not with the first as in the hero
    // list's hooks.
    hook<ClickSummonCardHeroContine>("click_tavern_click_continue", bySummonedHero);
    hook<ClickSummonCardHeroComfirmBtn>("click_tavern_confirm", bySummonedHero);
    hook<ClickHeroListViewItem>("Click_hero_view_hero_list", byHero);
    hook<ClickHeroWearEquipBtn>("Click_wear_equip", byHero);
    hook<ClickHeroLvUpMilitaryBtn>("Click_quickLvUp", byHero);
    hook<ClickHeroLvUpMilitaryShowViewComfirmBtn>("Click_quickLvUp_confirm", byHero);
    hook<ClickSummonHeroBtnInHeroListView>("Click_Summon_Hero_In_HeroListView", byHero);
    hook<ClickExitBtnInHeroListView>("Click_exit_hero_list_view", byMainTask);
    hook<ClickExitBtnHeroMainView>("Click_exit_hero_main_view", byHero);

    hook<ClickDungoenMapDetailBR>("Enter_dungeonDeteailMapView", byStage);
    hook<ClickStageDetailBRToBattle>("Click_dungeon_chapter", byStage);
    hook<MoveHeroInFormation>("move_hero", byHeroAndTask);
    hook<ClickFormationPreWarViewBRToBattle>("Click_chapter_to_battle", byStage);
    hook<ClickHeroSkillBtn>("Click_hero_skill", byHeroAndTask);
    hook<RequestBattleEndData>("request_battle_end", byBattle);
    hook<RecvBattleEnd>("recv_battle_end", byBattle);
    hook<EnterBattleResult>("enter_view_battlereward", byBattle);
    hook<ClickBattleResultViewComfirmBtn>("click_battleResult_confirm_btn", byBattle);

    // The four steps of a march to gather have fixed ids, and count only while the main task is
    // MQ_100.
    hookWithId<ClickWorldTile>(whileGathering("1910_Click_Tile_Res"));
    hookWithId<ClickCollectBtn>(whileGathering("1920_Click_Collect_Res_btn"));
    hookWithId<ClickQuickSelect>(whileGathering("1930_Click_select_quick_Res_btn"));
    hookWithId<ClickMarch>(whileGathering("1940_Click_select_march_Res_btn"));
}

void EventStatisticsMgr::init() {
    addHooks();
    gQuestions->obey<SetNeedStatistics>(scope(),
                                        [this](const auto& order) { needStatistics_ = order.isNeeded; });
    // Only notes the origin; the report waits for `ReportReturnToCity`. Another flag before that
    // replaces this one.
    gQuestions->obey<SetReturnCityFlag>(scope(), [this](const SetReturnCityFlag& flag) {
        returnSource_ = flag.source;
        returnBattle_ = flag.brId;
    });
    gQuestions->obey<ReportReturnToCity>(scope(), [this](const auto&) { reportReturnToCity(); });
    gQuestions->obey<FunnelGuideOver>(scope(), [this](const auto&) {
        // The switch guards only the event; the record is saved either way, and after `send`, so
        // that this last event is in it.
        if (needStatistics_) send("2820_guideOver");
        saveRecordData();
    });
}

void EventStatisticsMgr::reportReturnToCity() {
    // Taking the source out makes one flag good for one report, and it is used up even with the
    // statistics off. `returnBattle_` may stay, as it is read only when the source is
    // "BattleScene".
    const std::string source = std::exchange(returnSource_, {});
    // From "BattleScene" with "BR1_1" the row's first parameter must be "1_1"; any other source is
    // itself the parameter to find.
    const std::string from = source == "BattleScene" ? withoutPrefix(returnBattle_) : source;
    if (needStatistics_ && !from.empty()) send(findEvent("enter_city_success", {from}));
}

void EventStatisticsMgr::send(const std::string& eventId) {
    // All reports pass here, so this one test covers both a search without a matching row and a
    // rule that doesn't apply.
    if (eventId.empty()) return;
    tell(SetGuideEvent{eventId});
    if (getIsRecordLocal())
        recordLocal_.append(Data::map({{"eventId", eventId}, {"t", engine().clock().now()}}));
}

bool EventStatisticsMgr::getIsRecordLocal() {
    const std::string system = engine().machine().phone.system();
    // Any system but these two counts as a desktop.
    return gEdition->hasDeveloperTools && system != "android" && system != "ios";
}

// Writes the whole list and doesn't empty it, so a later call saves the earlier events again.
void EventStatisticsMgr::saveRecordData() const {
    if (getIsRecordLocal()) saveTableDataToJsonFile("recordLocal", recordLocal_);
}
