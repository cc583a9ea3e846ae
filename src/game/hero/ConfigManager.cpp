/*
 * Hands out the client's battle tables through a shared pointer and picks models that the
 * installed packages contain. A figure's id goes through standByFor, which swaps a missing figure
 * for one at hand, before its model is looked up. At the start of a session, answers to the
 * questions about figures and battle frames are registered, so that those who ask need not know
 * this class.
 */
#include "game/hero/ConfigManager.h"

#include "battle/tables/BattleTables.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "game/update/Updater.h"
#include "ui/effects/AnimationManager.h"
#include "ui/effects/AnimationMessages.h"
#include "ui/scenes/SceneMessages.h"

#include <algorithm>
#include <span>

namespace {

// The heroes whose models come with the app, and those that it has after the second pre-download.
constexpr std::string_view hero_mode_small[] = {"CH7", "H1",  "H7",  "H10", "H12", "H13",
                                                "H14", "H16", "H17", "H21", "H23", "H31"};
constexpr std::string_view hero_mode_predownload[] = {
    "H1",  "H2",  "H3",  "H4",  "H6",  "H7",  "H8",  "H9",  "H10", "H12",  "H13",
    "H14", "H15", "H16", "H17", "H21", "H22", "H23", "H24", "H25", "H28",  "H30",
    "H31", "CH2", "CH3", "CH4", "CH5", "CH6", "CH7", "CH8", "CH9", "CH10", "CH11"};
// Both have to be in both lists above, since they replace whatever hero is missing in either
// state.
constexpr const char *standByHero = "H13", *standByCreep = "CH7";

// Soldiers above the first grade come later. These of the computer's are still missing after the
// pre-download.
constexpr int soldierTypes = 5, lastSoldier = 25;
constexpr std::string_view lateCreepSoldiers[] = {"C11", "C12", "C13", "C14", "C15", "C18", "C23"};

bool holds(std::span<const std::string_view> ids, std::string_view id) {
    return std::ranges::find(ids, id) != ids.end();
}

// The second pre-download is asked about first: while it is due, the client counts as Small,
// whatever its kind of pack. Without an updater all the art counts as present.
ConfigManager::Packages packagesAtHand() {
    using enum ConfigManager::Packages;
    if (!gUpdater) return All;
    return gUpdater->isNeedPredownload(2) ? Small : gUpdater->isSmallPack() ? Predownloaded : All;
}

void answerQuestions(const Scope& session) {
    if (!gConfig) return;
    gQuestions->answer<FigureOf>(session, [](const FigureOf& figure) {
        const battle::SoldierInfo* soldier = gConfig->tables()->findSoldier(figure.id);
        return FigureOf::Answer{.model = gConfig->getImgById(figure.id).value_or(figure.id),
                                .wearsColour = soldier && soldier->wearsColour};
    });
    // This reads the battle's frame tables alone, without the general animations, and answers 0
    // for an unknown id.
    gQuestions->answer<BattleFramesOf>(session, [](const BattleFramesOf& animation) {
        const battle::FrameRow* row = gConfig->tables()->getFrameNumById(animation.id);
        return row ? row->num : 0;
    });
}
const SessionStart answering("battleTables", {answerQuestions});

}  // namespace

const std::shared_ptr<const battle::BattleTables>& ConfigManager::tables() {
    if (!tables_) reload();
    return tables_;
}

bool ConfigManager::reload() {
    auto read = std::make_shared<const battle::BattleTables>(folders_);
    const bool isComplete = read->isComplete();
    // The first read is kept even when incomplete, so that tables() has something to return. A new
    // object replaces the old one, which lives on in the battles that hold it.
    if (isComplete || !tables_) tables_ = std::move(read);
    return isComplete;
}

std::optional<std::string> ConfigManager::getImgById(std::string_view id) {
    return tables()->getModel(standByFor(id, packagesAtHand()));
}

std::optional<battle::FrameRow> ConfigManager::getFrameNumById(std::string_view animationId) {
    if (const AnimationRow* general = animationTable.find(animationId))
        return battle::FrameRow{.num = general->num};
    const battle::FrameRow* row = tables()->getFrameNumById(animationId);
    return row ? std::optional(*row) : std::nullopt;
}

std::string ConfigManager::standByFor(std::string_view id, Packages packages) {
    const std::string own(id);
    if (packages == Packages::All) return own;
    const bool isSmall = packages == Packages::Small;
    // "CH" has to be handled before the soldiers, whose ids may also begin with C.
    if (id.starts_with("CH") || id.starts_with('H')) {
        if (isSmall ? holds(hero_mode_small, id) : holds(hero_mode_predownload, id)) return own;
        return id.starts_with('H') ? standByHero : standByCreep;
    }
    const bool isMissing =
        id.starts_with('S') || (isSmall ? id.starts_with('C') : holds(lateCreepSoldiers, id));
    const std::int64_t number = isMissing ? text::toWhole(id.substr(1)).value_or(0) : 0;
    if (number <= soldierTypes || number > lastSoldier) return own;
    // Keeps the type and drops the grade: S9 gives (9 - 1) % 5 + 1 = 4, so S4, and S25 gives S5.
    // S5 and S26 lie outside the range and keep their ids, as does an id without a readable
    // number.
    return text::of(id.substr(0, 1), (number - 1) % soldierTypes + 1);
}
