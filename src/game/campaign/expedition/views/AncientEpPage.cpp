/*
 * Builds one page of the map and keeps its stages in step with the player's progress. `build`
 * makes a marker and a box for each stage row of the page, both hidden; `updateStages` then hands
 * the progress to them, and each decides for itself what it shows. A tap on the stage to be fought
 * opens the formation, and one on a box opens its reward dialog. `arrowPoint` uses the same
 * progress to choose between marker and box, so it needs a built page as well.
 */
#include "game/campaign/expedition/views/AncientEpPage.h"

#include "base/Log.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "game/campaign/expedition/AncientEpMessages.h"
#include "game/campaign/expedition/ExpeditionRecords.h"
#include "game/campaign/expedition/ExpeditionTables.h"
#include "game/campaign/views/MapPictures.h"
#include "game/campaign/views/ShakingBox.h"
#include "game/campaign/views/StageMarker.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <algorithm>
#include <utility>

/// A stage as the figure of its boss: hidden until it is reached, burning while it is to be fought, then
/// grey.
class AncientEpStageModel : public StageMarker {
public:
    // Copies what it needs from the row, which belongs to a list that is gone once the page is
    // built.
    explicit AncientEpStageModel(const AncientEpStageRow& stage) : stage_(stage.id), boss_(stage.boss_id) {
        setName(text::of("stage", stage_));
        setVisible(false);
        setSwallows(false);
        clicked.connect(scope(), [] { gSceneMgr->getScene().openViewEx(FormationAncientEpPre{}); });
    }

    void setData(const AncientEpViewData& progress) {
        // With 4 stages beaten and box 4 waiting, the current index is 4 and stage 5 stays hidden.
        // Once the box is taken the index is 5, and stage 5 appears, ready to be fought.
        const bool bShow = stage_ <= progress.getAncientCurStateIdx(), bAttacked = stage_ <= progress.pass;
        const bool bFight = bShow && !bAttacked;
        // The figure is made when the stage first shows. The flag is touched only if `bShow`
        // holds, so a hidden stage does not use up its one chance.
        if (bShow && !std::exchange(hasModel_, true)) showBoss(boss_);
        setVisible(bShow);
        setTouchable(bFight);
        showGray(bAttacked);
        showFight(bFight);
    }

private:
    const int stage_;
    const std::string boss_;
    bool hasModel_ = false;
};

/// A stage's box: hidden until the stage is beaten, shaking while it waits, then open.
class AncientEpStageRwdBox : public ShakingBox {
public:
    explicit AncientEpStageRwdBox(int stage) : stage_(stage) {
        setName(text::of("box", stage));
        setVisible(false);
        setSwallows(false);
        clicked.connect(scope(), [stage] { gSceneMgr->getScene().openViewEx(AncientEpStageRwd{stage}); });
    }

    void checkState(const AncientEpViewData& progress) {
        const GiftState reward = progress.getAncientStageRwdState(stage_);
        setVisible(reward != GiftState::NotReached);
        // Locked is set only while the box is hidden.
        show(reward == GiftState::Claimable ? State::Waiting
             : reward == GiftState::Taken   ? State::Open
                                            : State::Locked);
    }

private:
    const int stage_;
};

AncientEpPage::AncientEpPage(int number, Size screen)
    : number_(number), area_{0, 0, screen.width, screen.height} {
    setName(text::of("page", number));
    setSize(screen);
}

void AncientEpPage::build() {
    constexpr Size PAGE_MAP_TEMP_SIZE{1120, 685};
    // The map calls this at each change of page, so repeated calls must do nothing.
    if (std::exchange(isBuilt_, true)) return;
    // As high as the screen. On a wide one it is stretched to both edges.
    const float factor = size().height / PAGE_MAP_TEMP_SIZE.height;
    // At a height of 685 the factor is 1: a screen 1370 wide stretches the land to 1370, while one
    // 1000 wide keeps it at 1120, starts it at -60 and cuts 60 off each side.
    const float width = std::max(PAGE_MAP_TEMP_SIZE.width * factor, size().width);
    const float factorX = width / PAGE_MAP_TEMP_SIZE.width;
    const Rect land{(size().width - width) / 2, 0, width, size().height};
    const std::string picture = text::of("ancient_ep_map_", number_, ".png");
    // A page without a picture of its own borrows that of page 1.
    addGround(*this, engine().pictures().has(picture) ? picture : "ancient_ep_map_1.png", land);

    const auto pointOf = [&](const std::vector<Vec2>& points, int stage) -> Vec2 {
        // Stage 7 is the second of its page: (7 - 1) % 5 = 1. The table measures from the top and
        // nodes from the bottom, hence the subtraction from the land's height below.
        const std::size_t place = (stage - 1) % expedition::STAGE_NUM_PER_PAGE;
        if (place < points.size())
            return {land.x + points[place].x * factorX, land.height - points[place].y * factor};
        log::warn("the expedition's map has no point for stage ", stage);
        // A stage without a point still gets a place, so that it can be seen and tapped.
        return size().at(anchor::centre);
    };
    for (const AncientEpStageRow& row : themeactivity_expedition_formation::getDataByPage(number_)) {
        // The page owns both nodes as its children; `stages_` only points to them.
        const Stage stage{&make<AncientEpStageModel>(row), &make<AncientEpStageRwdBox>(row.id)};
        stage.marker->setPosition(pointOf(ancient_ep_pos[number_].stages, row.id));
        stage.box->setPosition(pointOf(ancient_ep_pos[number_].boxes, row.id));
        stages_.emplace(row.id, stage);
    }
}

void AncientEpPage::updateStages(const AncientEpViewData& progress) {
    for (const auto& [id, stage] : stages_) {
        stage.marker->setData(progress);
        stage.box->checkState(progress);
    }
}

std::optional<Vec2> AncientEpPage::arrowPoint(const AncientEpViewData& progress) const {
    constexpr Vec2 overMarker{0, 70}, overBox{0, 20};
    const auto found = stages_.find(progress.getAncientCurStateIdx());
    // Also the case when all stages are done, as the index is then one past the last.
    if (found == stages_.end()) return {};
    const auto& [id, stage] = *found;
    // The index is at most `pass` only while the box of that stage waits, so the arrow points at
    // the box then and at the marker otherwise.
    return id <= progress.pass ? stage.box->position() + overBox : stage.marker->position() + overMarker;
}
