/*
 * Fills a chapter's page with its ground, a marker for each stage and a box beside each boss. The
 * page starts with only a name and a size, and `build` does the costly part when the page is about
 * to be seen. Taps on a marker or on its foot come out through stageClicked, and the owner decides
 * what they do.
 */
#include "game/campaign/views/ChapterPage.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/campaign/DungeonMgr.h"
#include "game/campaign/views/MapPictures.h"
#include "game/campaign/views/RewardBox.h"
#include "game/campaign/views/StageMarker.h"

#include <utility>

ChapterPage::ChapterPage(const ChapterRow& chapter, Size size) : chapter_(chapter) {
    setName("page_" + chapter.id);
    setSize(size);
}

void ChapterPage::build(const std::string& leadStage) {
    if (std::exchange(isBuilt_, true)) return;
    addGround(*this, pictureOfScene(chapter_.map_scene, "DungeonBg.jpg"),
              {0, 0, size().width, size().height});
    const StageRow* toFight = gDungeonMgr->progress().getCurFightStage(chapter_.type, chapter_.id);
    // With a lead stage from another chapter, no stage of this page burns, not even the one to
    // fight now.
    for (const StageRow* stage : barrier::getDataByChapterId(chapter_.id))
        addStage(*stage, leadStage.empty() ? stage == toFight : stage->id == leadStage);
}

void ChapterPage::addStage(const StageRow& stage, bool burns) {
    const int point = barrier_stage_pos::pointOfSection(stage.section);
    StageMarker& marker = add(std::make_unique<StageMarker>(), 1);
    markers_[stage.id] = &marker;
    marker.setName(stage.id);
    marker.setPosition(pointOf(stage, point));
    // The lambda keeps a reference to the table's row, so the row has to outlive the page.
    marker.clicked.connect(scope(), [this, &stage] { stageClicked(stage); });
    if (stage.isBoss()) {
        marker.showBoss(stage.boss_id);
        // A boss takes two points of the scene: its own and the next one, where the box stands.
        add(std::make_unique<BossRewardBox>(ChapterBox{chapter_.id, stage.id}), 1)
            .setPosition(pointOf(stage, point + 1));
    } else {
        marker.showPicture("dungeon_stage_" + stage.iconName + ".png", "dungeon_stage_nor.png");
    }

    const DungeonProgress progress = gDungeonMgr->progress();
    const bool isUnlocked = progress.bolStageUnlock(stage.id);
    marker.showGray(!isUnlocked);
    marker.showFight(burns);
    Layout& foot = marker.add(Layout::load("stageFoot.layout"), 2);
    foot.part("plate").onTap([&marker] { marker.clicked(); });
    foot.part<Label>("section").setText(_T("copy_index", stage.section));
    // A locked stage keeps its number but gets no stars.
    if (!isUnlocked) return;
    foot.part("grade").add(createStarBow({.apart = 18,
                                          .drop = 8,
                                          .outerScale = 0.5f,
                                          .middleScale = 0.6f,
                                          .lit = progress.getStageStar(stage.id)}));
}

Vec2 ChapterPage::pointOf(const StageRow& stage, int point) const {
    const auto found = barrier_stage_pos::getPosAndModel(stage.map_scene, point);
    // The table counts y from the top and nodes count from the bottom: on a page 600 high, 100
    // becomes 500. A stage without a point lands in the middle.
    return found ? Vec2{found->pos.x, size().height - found->pos.y} : size().at(anchor::centre);
}

Vec2 ChapterPage::getGuideArrowPos(const StageRow& stage) const {
    // `at` throws for a stage without a marker, so the page must be built first. The arrow stands
    // higher above a boss.
    return markers_.at(stage.id)->position() + Vec2{0, stage.isBoss() ? 100.0f : 70.0f};
}
