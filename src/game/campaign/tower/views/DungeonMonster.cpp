/*
 * Draws one floor of the tower with its boss, its state in the run and the lords who stand there.
 * All of it is set in the constructor from the run, which is not kept; afterwards just the
 * animation and the video button change, together, through `playAction` and `stopPlaying`.
 */
#include "game/campaign/tower/views/DungeonMonster.h"

#include "core/language/LangManager.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "game/campaign/tower/views/TowerParts.h"
#include "game/formation/views/StandingFigure.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

// The floor must be in `dnf_info`, or `at` throws. `page_` is declared before `boss_` because the
// boss is made inside it.
DungeonMonster::DungeonMonster(const TowerRun& run, int floor)
    : lv(floor),
      page_(add(Layout::load("towerMonster.layout"))),
      boss_(page_.part("boss").make<StandingFigure>("front", "red")),
      hasVideo_(run.dnf_info.at(floor).video) {
    setName(text::of("floor", lv));
    setSize(page_.size());
    onTap([this] { clicked(); });

    // The boss is looked up at grade 1, whichever grade the player has chosen, so a change of
    // grade needs no new figure.
    if (const TowerLevelRow* row = DungeonTowerMgr::getLvInfo(run.type, lv, 1)) boss_.show(row->boss_id);
    // Floors beyond the next one are grey: if 5 is next, 6 is grey and 5 keeps its colours.
    if (lv > run.nextFloor()) {
        boss_.setShader(Shader::grey());
        page_.part<Sprite>("base").setShader(Shader::grey());
    }
    page_.part<Label>("number").setText(_T("word_theNumber", lv));
    page_.part("defeated").setVisible(lv <= run.lv);
    showClear(run.dnf_info.at(floor));

    // Holds its own copy of the type and floor, since `run` is a reference that the button may
    // outlive.
    page_.part<QVButton>("btnVideo").onClicked([videos = DnfVideo{run.type, lv}] {
        gSceneMgr->getScene().openViewEx(videos);
    });
    stopPlaying();
}

/// The stars of the player's own clear, and the other lords who stand there.
void DungeonMonster::showClear(const TowerFloor& entry) {
    auto& stars = page_.part<LayoutBox>("grade");
    // A clear at grade 2 gives star1 and star2; a floor without a recorded grade counts as 0 and
    // gets none.
    for (int star = 1; star <= std::min(entry.dc_lv.value_or(0), tower::topGrade); ++star)
        stars.make<Sprite>("star_com_light.png").setName(text::of("star", star));
    stars.layOut();

    constexpr float portraitScale = 0.45f;
    auto& group = page_.part<LayoutBox>("group");
    for (const TowerClimber& lord : entry.group)
        addPortrait(group, lord, portraitScale).onTap([] { showMsg("word_notOpen"); });
    group.layOut();
}

void DungeonMonster::playAction() {
    boss_.resume();
    showVideo(true);
}

void DungeonMonster::stopPlaying() {
    boss_.pause();
    showVideo(false);
}

void DungeonMonster::showVideo(bool shown) { page_.part("btnVideo").setVisible(shown && hasVideo_); }
