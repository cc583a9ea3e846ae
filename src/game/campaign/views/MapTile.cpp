/*
 * Draws one chapter on the campaign's map as a tile that can be tapped, with number, name, lock,
 * stars and badge in an overlay beside it. addTo creates both, and a tile has no chapter until
 * setChapter gives it one. setChapter reads the player's progress, keeps the unlock state and the
 * grade, and repaints from them. Taps on the tile and on its badge meet in onClicked, which emits
 * the chapter or explains what is missing.
 */
#include "game/campaign/views/MapTile.h"

#include "core/language/LangManager.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/campaign/DungeonMgr.h"
#include "game/campaign/views/MapPictures.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "ui/prompts/Prompts.h"

// Overlays stay above the tiles as long as the orders from the position table are below this.
static constexpr int overlayOrder = 100;
static constexpr float lockedDrop = 45;  // of number and name, to make room for the lock

MapTile& MapTile::addTo(Node& map, const ChapterRow& chapter) {
    // Plain new is needed here, since std::make_unique can't reach the private constructor.
    MapTile& tile = map.add(std::unique_ptr<MapTile>(new MapTile(chapter)),
                            barrier_chapter_pos::getZorderByScene(chapter.iconName, chapter.scene));
    const Vec2 corner = barrier_chapter_pos::getPosById(chapter.iconName);
    // The table measures y from the map's top, so it is turned round: 100 on a map 800 high
    // becomes 700.
    tile.align(anchor::leftTop, {corner.x, map.size().height - corner.y});
    tile.overlay_ = &map.add(Layout::load("mapTileCont.layout"), overlayOrder);
    tile.overlay_->setName("cont_" + chapter.iconName);
    tile.overlay_->setPosition(tile.getTileCenterPos());
    tile.overlay_->part<Label>("number").setText(_T("chapter_index", chapter.index));
    return tile;
}

MapTile::MapTile(const ChapterRow& chapter)
    : Sprite(text::of("dungeon_map_tlie_cp_", chapter.index, ".png")) {
    setName(chapter.iconName);
    const auto [width, height] = size();
    // A picture of 200 by 160 takes taps from x 50 to 150 and from y 40 to 160.
    setHitArea({width / 4, height / 4, width / 2, height * 3 / 4});  // the landmark and the names below it
    onTap([this] { onClicked(); });
}

void MapTile::setChapter(const ChapterRow* chapter) {
    chapter_ = chapter;
    // Cleared before the early return, because onClicked dereferences the chapter whenever this
    // flag is set.
    bUnlock_ = false;
    setVisible(chapter);
    overlay_->setVisible(chapter);
    if (!chapter) return;
    const DungeonProgress progress = gDungeonMgr->progress();
    unlock_ = progress.chapterUnlock(chapter->id);
    bUnlock_ = unlock_.reachd && gDungeonMgr->hasRecord();
    grade_ = progress.chapterGrade(chapter->id);
    setShader(bUnlock_ ? nullptr : Shader::grey());
    showOverlay();
}

void MapTile::showOverlay() {
    // The text depends on the lord's level alone, so a tile can wear the lock and still show its
    // name.
    const bool hasLockText = !unlock_.lv_reachd;
    overlay_->part("lock").setVisible(!bUnlock_);
    overlay_->part("names").setPosition({0, bUnlock_ ? 0 : -lockedDrop});
    auto& name = overlay_->part<Label>("name");
    name.setText(_T("chapter_name_" + chapter_->id));
    name.setVisible(!hasLockText);
    auto& lockText = overlay_->part<Label>("lockText");
    lockText.setText(unlock_.is_open ? _T("word_rankOfLord", unlock_.need_lord_lv) : _T("word_nOpen"));
    lockText.setVisible(hasLockText);

    Node& grade = overlay_->part("grade");
    // Stars and badge are built anew on each call, so the old ones must go first or they would
    // pile up.
    grade.removeChildren();
    if (bUnlock_)
        grade.add(
            createStarBow({.apart = 30, .drop = 10, .outerScale = 0.8f, .middleScale = 0.9f, .lit = grade_}));

    Node& badge = overlay_->part("badge");
    badge.removeChildren();
    auto& counters = gRedTips->campaign.chapters;
    if (const auto found = counters.find(chapter_->id); found != counters.end()) {
        RedTipBox& box = badge.make<RedTipBox>();
        box.setName("boxWaits");
        box.bind(found->second.totalNums);
        box.onTap([this] { onClicked(); });  // it lies beside the tile
    }
}

void MapTile::showSword(bool shown) {
    // The animation is created at the first showing; later calls only switch its visibility.
    if (shown && !sword_) {
        sword_ = &overlay_->part("swordAt").add(createMapAnimation("dungeon_battle_sword", 0.06f));
        sword_->setName("sword");
        sword_->setAnchor(anchor::bottom);
    }
    if (sword_) sword_->setVisible(shown);
}

void MapTile::onClicked() {
    if (bUnlock_)
        clicked(*chapter_);
    else if (chapter_ && unlock_.is_open)
        explainLock();
}

/// Of the chapters that wait for stages, only the next one says so.
void MapTile::explainLock() const {
    if (!unlock_.lv_reachd) return void(showMsg(_T("msg_code_10")));
    const DUNGEON_TYPE type = chapter_->type;
    const DungeonProgress progress = gDungeonMgr->progress();
    const ChapterRow& toFight = progress.getCurFightChapterId(type);
    // If the chapter to fight is number 3 and is reached, only chapter 4 gets a message; if it
    // isn't reached, only chapter 1 does.
    const int reached = progress.chapterUnlock(toFight.id).reachd ? toFight.index : 0;
    if (unlock_.bar_reachd || reached + 1 != chapter_->index) return;
    const bool needsEasier = type != DUNGEON_TYPE::NOR && unlock_.min_d_type != type;
    showMsg(_T(!needsEasier ? "copy_tips13" : type == DUNGEON_TYPE::ELITE ? "copy_tips14" : "copy_tips15"));
}
