/*
 * Decides how a goal's condition and the player's progress are shown for each kind of goal.
 * findGoalKind looks the kind up in a table whose entries join a function that fills a cell, a
 * caption and a function that words the progress. Each show function touches only the part of the
 * cell that belongs to its kind.
 */
#include "game/gifts/newserver/views/GoalKinds.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/text/Label.h"
#include "game/campaign/DungeonMgr.h"
#include "game/campaign/StageTables.h"
#include "game/rank/views/RankingList.h"

#include <map>

namespace {

void showDiamonds(const Layout& cell, const std::string& condition) {
    cell.part("diamonds").setVisible(true);
    cell.part<Label>("diamonds.count").setText(Finished{condition});
    // Laid out after the text is set, so that the box fits the new number.
    cell.part<LayoutBox>("diamonds.sum").layOut();
}

void showStage(const Layout& cell, const std::string& condition) {
    cell.part("stage").setVisible(true);
    cell.part<Label>("stage.name")
        .setText(Finished{text::of(_T("word_clearance").text, ' ', _T("barrier_name_" + condition).text)});
    // A stage that the lookup doesn't find still gets its name line, but no difficulty.
    if (const StageRow* stage = barrier::getDTypeAndCIdBySId(condition))
        cell.part<Label>("stage.difficulty")
            .setText(Finished{text::of('(', DungeonMgr::getDungeonModelName(stage->type).text, ')')});
}

void showLevel(const Layout& cell, const std::string& condition) {
    cell.part("level").setVisible(true);
    cell.part<Label>("level.number").setText(Finished{condition});
    cell.part<LayoutBox>("level").layOut();
}

void showPlace(const Layout& cell, const std::string& condition) {
    // Text that is no whole number counts as place 0.
    cell.part("place").add(createPlace(int(text::toWhole(condition).value_or(0))));
}

std::string count(const NewServerGoals& goals) { return goals.now.value_or("0"); }

// Without a value in now a fixed text stands in, where count would give "0".
std::string place(const NewServerGoals& goals) { return goals.now ? *goals.now : _T("word_nRanking").text; }

/// "Chapter 3 (Ashford)". The server names the chapter with its difficulty: "CPE3".
std::string chapter(const NewServerGoals& goals) {
    const StageRow* stage = barrier::getDTypeAndCIdBySId(goals.now.value_or(""));
    if (!stage) return "";
    // "CPE3" gives "3". Without a digit the search returns npos, which substr would reject with an
    // exception; std::min turns it into the length, and the number is empty.
    const std::string number =
        goals.chapter.substr(std::min(goals.chapter.find_first_of("0123456789"), goals.chapter.size()));
    return text::of(_T("chapter_index", number).text, " (", _T("chapter_name_" + stage->chapter).text, ')');
}

}  // namespace

const GoalKind* findGoalKind(const std::string& kind) {
    // Static, so that the pointers handed out stay valid after the call; a kind that isn't listed
    // gives null.
    static const std::map<std::string, GoalKind> kinds = {
        {"D_payment", {showDiamonds, "activity_cumulativeValue", count, 3}},
        {"barrier_challenge", {showStage, "activity_currentChapter", chapter, 2}},
        {"lord_lv", {showLevel, "activity_rankOfLord", count, 3}},
        {"dungeon_rank", {showPlace, "activity_currentRanking", place, 3}},
        {"B1_lv", {showLevel, "activity_castleClass", count, 2}},
    };
    const auto found = kinds.find(kind);
    return found == kinds.end() ? nullptr : &found->second;
}
