/*
 * Draws one technology of the older table as a node that can be tapped, with its level and any
 * running countdown. The constructor sets what stays the same, and checkState works out all that
 * depends on the player, so it can be called again after each change. It also stores the level
 * that a tap hands on to the next screen.
 */
#include "game/research/views/older/InstituteSkill.h"

#include "core/language/TimeTexts.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/city/BuildingTable.h"
#include "game/city/Costs.h"
#include "game/research/InstituteMessages.h"
#include "game/research/TechnologyMgr.h"
#include "game/research/TechnologyRates.h"
#include "game/research/views/RunningResearch.h"
#include "ui/effects/AnimationManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVColor.h"

#include <algorithm>

namespace {

/// Whether the player has the institute and the technologies that this level asks for.
bool isReady(const TechnologyRateRow& row) {
    // No answer counts as no institute, and then nothing is ready, not even a row that asks for
    // level 0.
    const int institute = ask(BuildingLevel{building::institute}).value_or(0);
    return institute > 0 && institute >= row.up_need_buildlv &&
           std::ranges::all_of(row.need_tech, [](const auto& need) {
               return TechnologyMgr::shownLevel(need.first) >= need.second;
           });
}

}  // namespace

InstituteSkill::InstituteSkill(const TechnologyRateRow& first)
    : first_(first), page_(add(Layout::load("instituteSkill.layout"))) {
    setName(first.id);
    setSize(page_.size());
    setAnchor(anchor::centre);
    // A row without an icon of its own uses the picture named after its id.
    page_.part<Sprite>("icon").setPicture((first.icon.empty() ? first.id : first.icon) + "_80_80.png");
    page_.part<Label>("name").setText(Words::key("Research_name_" + first.id));
    onTap([this] { gSceneMgr->getScene().openView(InstituteCondition{first_.id, lv_}); });
    setSwallows(false);
    checkState();
}

void InstituteSkill::checkState() {
    lv_ = TechnologyMgr::shownLevel(first_.id);
    const int maxLv = technologies::getMaxRateLv(first_.id);
    // At the top level there is no next row, and null stands for that in all the tests below. At
    // level 3 of 10 the key ends in "_4".
    const TechnologyRateRow* next =
        lv_ < maxLv ? &technologyRates[text::of(first_.id, "_", lv_ + 1)] : nullptr;
    const bool isClosed = next && !next->open;
    // Judged by the first level's row, not the next one's. A technology whose next level asks for
    // more than the player has thus keeps its colours, and only its level turns red.
    const bool isUnlocked = !next || (!isClosed && isReady(first_));

    const auto look = isUnlocked ? nullptr : Shader::grey();
    for (const char* picture : {"icon", "ground"}) page_.part<Sprite>(picture).setShader(look);
    for (const char* plate : {"levelPlate", "namePlate"}) page_.part<NineSlice>(plate).setShader(look);
    page_.part<Label>("name").setColor(isUnlocked ? QVColor::ricewhite : QVColor::gray);
    page_.part("lock").setVisible(isClosed);
    // Only a closed technology ignores taps. One that is merely locked still opens its screen,
    // where the needs can be read.
    setTouchable(!isClosed);

    // The order decides: the top level comes first, then locked, then a lack of conditions or
    // resources. Green is left when none of these holds.
    Color color = QVColor::green;
    if (!next)
        color = QVColor::yellowbrown;
    else if (!isUnlocked)
        color = QVColor::gray;
    else if (!isReady(*next) || !checkNeedRes(*next).empty())
        color = QVColor::red;
    auto& level = page_.part<Label>("level");
    level.setText(Finished{text::of(lv_, "/", maxLv)});
    level.setColor(TechnologyMgr::checkTechUpgrading(first_.id) ? QVColor::green : color);

    showCountDown();
    // Sent at each check while the technology is unlocked, not just when it becomes so, and
    // listeners must expect repeats.
    if (isUnlocked) gEvent->dispatchTaskEvent(TECHOLOGY_UNLOCK{first_.id});
}

void InstituteSkill::showCountDown() {
    auto& time = page_.part<Label>("time");
    // checkState comes here again and again, and without this each call would leave one more
    // countdown running on the label.
    time.stopAll();
    followResearch(time, first_.id, [this, &time](double left) {
        time.setVisible(left > 0);
        time.setText(Finished{getTimeString(left)});
        if (left <= 0 && studying_) studying_->remove();
        // The callback runs repeatedly, so the animation is added only while there is none. At
        // zero the line above has removed it.
        if (left <= 0 || studying_) return;
        studying_ = page_.part("studying").add(gAnimation->getPlayingAnimation("SoldierUpgrading"));
    });
}
