/*
 * Fights test battles one after the other and keeps count of them. startBattle prepares both
 * camps, hands them to the battle manager and, if they are accepted, arranges the return to the
 * console and records the fight; nextRound later lowers the count that isRunning checks. Shuffling
 * changes the stored formations themselves, so each battle starts from the arrangement of the last
 * one.
 */
#include "game/gm/battletest/DebugMgr.h"

#include "base/Clock.h"
#include "base/Files.h"
#include "core/DebugSwitches.h"
#include "core/GameStart.h"
#include "core/language/TimeTexts.h"
#include "core/messages/PlotEvents.h"
#include "engine/Engine.h"
#include "game/gm/BattleDebugMessages.h"
#include "game/gm/OpenTool.h"
#include "game/stage/UserBattleMgr.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <algorithm>

namespace {

// Game start only puts this empty holder in place. The manager, which creates a folder and reads a
// file, waits for the first use of mDebug.
struct DebugMgrPlace {
    std::unique_ptr<DebugMgr> made;
};
const GameStart place("test battles", {[](Services& services) { services.make<DebugMgrPlace>(); }});

/// "07_14_17"
std::string today() {
    // The date has the year first: "2017-07-14" splits into 2017, 07 and 14 and becomes
    // "07_14_17".
    const auto date = text::split(getTimeString(engine().clock().now(), TimeForm::Date), '-');
    return text::of(date[1], '_', date[2], '_', date[0].substr(2));
}

/// The time, then where and as what each team of a camp fights.
std::string linesOf(const Data& camp, const char* side, const std::string& enemy) {
    // Read once, so that all lines of a camp carry the same time.
    const std::string time = getTimeString(engine().clock().now(), TimeForm::TimeOfDay);
    std::string lines;
    for (const Data& team : camp.values()) {
        const Data soldier = team["soldier"];
        lines += text::join({time, team["team_pos"].text(), team["heroid"].text(), team["hero_pos"].text(),
                             team["property"]["lv"].text(), soldier["id"].text(),
                             soldier["property"]["lv"].text(), soldier["num"].text(), side, enemy},
                            "\t") +
                 "\n";
    }
    return lines;
}

}  // namespace

DebugMgr& DebugMgrAccess::operator*() const {
    auto& made = Service<DebugMgrPlace>()->made;
    if (!made) made = std::make_unique<DebugMgr>();
    return *made;
}

DebugMgr::DebugMgr() : random_(std::uint64_t(engine().clock().now() * 1000)) {
    const std::string folder = engine().writableFolder() + "/debug";
    files::makeFolder(folder);
    statisticsFile_ = folder + "/battle_log.txt";
    // The name is fixed here, so a session that runs past midnight goes on writing to the file of
    // the day it began.
    formationLog_ = text::of(folder, "/battle_", today(), ".txt");
    // A missing file reads as empty text, and the counts then start from zero.
    statistics = HeroStatistics::read(files::read(statisticsFile_).value_or(""));
}

// --- The batch

bool DebugMgr::isRunning() const { return loop > 0 && (*gDebug)["direct_fight"]; }

void DebugMgr::startBattle() {
    if (!isRunning()) return;
    // Takes the formation by reference: what is drawn here stays in pvp or pve and shows in the
    // editor afterwards.
    const auto prepared = [this](TestFormation& formation) {
        shuffle(formation, config, random_);
        return makeCamp(formation);
    };
    const Data own = prepared(type == PVP ? pvp.self_formation : pve.self_formation);
    // A stage's camp comes from the campaign tables and is never shuffled.
    const Data enemy = type == PVP ? prepared(pvp.enemy_formation) : makeCampOfStage(barrierId(stages.curid));
    // Noted before the battle starts, as the battle may replace the scene to which the console
    // must return.
    const SceneId scene = gSceneMgr->getScene().getSceneId();
    // A refusal leaves before the wait and the counting, so neither files nor statistics know of
    // this battle.
    if (!gBattleMgr->startBattle(Data::map({{"campList", Data::map({{"1", own}, {"2", enemy}})}}))) return;
    openAgainIn(scene);
    keep(own, enemy);
}

/// By an event, since the way back to the login screen ends the session.
void DebugMgr::openAgainIn(SceneId scene) {
    // Ends an earlier wait first; otherwise two listeners could each open a console.
    nextScene_.end();
    gEvent->addTaskListener<EnterScene>(nextScene_, [this, scene](const EnterScene& entered) {
        if (entered.scene->getSceneId() != scene) return;
        // Ends the wait at the first return. Nothing captured is read after this, since the
        // listener itself may go with the scope.
        nextScene_.end();
        openTool(BattleTestConsole{});
    });
}

void DebugMgr::nextRound() {
    // Against players each battle lowers the count; against the game only a full pass does. With
    // loop at 10 and a range from BR1_2 to BR1_4, that makes 30 battles. The test of the type
    // comes first, so battles against players don't move the stage.
    if (isRunning() && (type == PVP || stages.advance())) --loop;
}

bool DebugMgr::setBarrier(std::string typed) {
    // Accepts full-width commas and dots as well: "1.2，1.4" becomes "1,2,1,4".
    for (const char* separator : {"，", "."}) typed = text::replaced(typed, separator, ",");
    return stages.set(text::split(typed, ','));
}

void DebugMgr::keep(const Data& own, const Data& enemy) {
    statistics.count(own, enemy);
    const std::string against = type == PVP ? "pvp" : barrierId(stages.curid);
    // The statistics are rewritten whole, while the formation log grows. A failed write is only
    // logged, and the batch goes on.
    if (!files::write(statisticsFile_, statistics.text())) log::warn(statisticsFile_, " can't be written");
    if (!files::append(formationLog_, linesOf(own, "atk", against) + linesOf(enemy, "def", against)))
        log::warn(formationLog_, " can't be written");
}

// --- The formations

TestEntry DebugMgr::heroTemp(int teamPos, std::string heroId, std::string soldierId) {
    return {.heroid = std::move(heroId), .team_pos = teamPos, .soldier = {.id = std::move(soldierId)}};
}

TestFormation DebugMgr::defaultFormation() {
    TestFormation formation;
    for (int place = 1; place <= 6; ++place) formation.push_back(heroTemp(place, text::of("H", place)));
    return formation;
}

// The parameter hides the member of the same name, so the editor can reach either kind whatever
// the batch is fighting.
TestFormation& DebugMgr::formation(int type, bool isEnemy) {
    Camps& camps = type == PVP ? pvp : pve;
    return isEnemy ? camps.enemy_formation : camps.self_formation;
}

void DebugMgr::setFormation(int type, bool isEnemy, TestFormation list) {
    formation(type, isEnemy) = std::move(list);
}

void DebugMgr::setSoldier(int type, bool own, int teamPos, TestEntry::Soldier soldier) {
    // The flag is turned round, since formation asks for the enemy. The entry is found by its
    // position, not its index, because a shuffle may have separated the two; without a match
    // nothing changes.
    TestFormation& entries = formation(type, !own);
    const auto entry = std::ranges::find(entries, teamPos, &TestEntry::team_pos);
    if (entry != entries.end()) entry->soldier = std::move(soldier);
}
