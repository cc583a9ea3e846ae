/*
 * Makes a row for each way to get an item and leads the player there on a tap. A way with a stage
 * is checked against the dungeon progress and opens the stage's details or says that it is locked.
 * A way without one is a route code: `goRoute` closes the dialog, settles a running battle, closes
 * other screens as `closedBy` tells it and then jumps.
 */
#include "game/items/views/ItemWayList.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/DungeonMgr.h"
#include "game/hero/HeroMgr.h"
#include "game/hud/HudMessages.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/stage/BattleMessages.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVLabel.h"

namespace {

constexpr float lineWidth = 425;

/// What a route closes beside the dialog before it opens.
enum class Closes { Nothing, All, AllForShops, AllAndShowsMainScreen };
Closes closedBy(int route) {
    static constexpr std::pair<int, Closes> routes[] = {
        {7, Closes::Nothing},
        {20, Closes::AllForShops},
        {22, Closes::AllForShops},
        {115, Closes::AllForShops},
        {101, Closes::AllAndShowsMainScreen},
        {102, Closes::AllAndShowsMainScreen},
    };
    // A route that isn't in the table closes everything, so only the exceptions need an entry: 20
    // gives `AllForShops`, and 21 falls through to `All`.
    for (const auto& [code, closes] : routes)
        if (code == route) return closes;
    return Closes::All;
}

}  // namespace

std::unique_ptr<Node> createWayLine() {
    return std::make_unique<NineSlice>("new_scale9_transverse_line.png", Size{lineWidth, 2});
}

// The base is initialised before `ways_`, so it can still read the size from `ways`. After the
// move the rows have to be made from `ways_`.
ItemWayList::ItemWayList(ItemWayOptions ways)
    : QVScrollList({.viewSize = ways.size}), ways_(std::move(ways)) {
    setName("ways");
    initWithArray(items[ways_.item].get_way, [this](const ItemWay& way) { return createRow(way); });
}

std::unique_ptr<Node> ItemWayList::createRow(const ItemWay& way) {
    constexpr float height = 75;
    auto row = std::make_unique<Node>();
    row->setSize({lineWidth, height});
    row->add(createWayLine()).align(anchor::bottom, {lineWidth / 2, 0});
    // Ways without a stage count as open here, so `way.stage` is read only where it has a value.
    const bool isOpen = !way.stage || gDungeonMgr->progress().bolStageUnlock(way.stage->text());
    row->add(
           createLabel({.text = way.stage ? formatStringWay(*way.stage) : _T(text::of("get_way_", way.route)),
                        .color = isOpen ? QVColor::ricewhite : QVColor::gray}))
        .setPosition({18, height / 2});
    // A route's row ends here: it has no arrow or lock and is never greyed.
    if (!way.stage) {
        row->setName(text::of("way", way.route));
        row->onTap([this, route = way.route] { goRoute(route); }, 10);
        return row;
    }
    row->setName("stageWay");
    auto& mark = row->make<Sprite>(isOpen ? "hero_arrow.png" : "lock_icon.png");
    mark.align(anchor::right, {lineWidth - 10, height / 2});
    if (isOpen) {
        row->onTap([this, stage = *way.stage] { goStage(stage); });
    } else {
        mark.setScale(0.8f);
        row->onTap([] { showMsg("notUnlock_chapter"); });
    }
    return row;
}

void ItemWayList::goRoute(int code) const {
    const Closes closes = closedBy(code);
    // The dialog is closed before this runs, so it holds copies of the code and the item and needs
    // nothing from the list.
    const auto go = [code, item = ways_.item] { gJumpEntryMgr->accessRoute(code, {.item = item}); };
    BaseScene& scene = gSceneMgr->getScene();
    ways_.close();
    if (closes == Closes::Nothing) return go();
    // The shops and places are in the city or over it.
    if (ask(LeaveBattle{go}).value_or(false)) return;
    if (closes == Closes::AllAndShowsMainScreen) _GSN(SHOW_MAINUIVIEW{});
    // Shop routes leave the other screens open unless `isClose` is set; the rest that get this far
    // close them in any case.
    if (closes != Closes::AllForShops || ways_.isClose) scene.closeAllOpenView();
    go();
}

/// The dialog stays open beneath the stage.
void ItemWayList::goStage(const StageId& stage) const {
    // `StageDetail` is opened without any data, so the way back and the stage have to be stored
    // with the managers first.
    gHeroMgr->saveCloseViewData(ways_.wayBack);
    gLordMgr->saveCloseViewData({ways_.wayBack.way, ways_.wayBack.heroId});
    gDungeonMgr->setCurLeadStageId(stage.text(), DungeonMgr::ByItemSource);
    gSceneMgr->getScene().openViewEx(StageDetail{});
}

Finished formatStringWay(const StageId& stage) {
    // Any mode but elite and hero is named as normal. An elite stage of chapter 3 gets
    // "chapter_index" with 3 and "copy_eliteMode" on the first line, and its own name on the
    // second.
    const char* mode = stage.mode == DUNGEON_TYPE::ELITE  ? "copy_eliteMode"
                       : stage.mode == DUNGEON_TYPE::HERO ? "copy_heroMode"
                                                          : "copy_normalMode";
    return {text::of(_T("chapter_index", stage.chapter), "【", _T(mode), "】\n",
                     _T("barrier_name_" + stage.text()))};
}
