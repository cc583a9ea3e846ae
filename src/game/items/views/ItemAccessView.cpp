#include "game/items/views/ItemAccessView.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/campaign/CampaignMessages.h"
#include "game/hero/HeroMessages.h"
#include "game/hud/HudMessages.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/lord/LordMessages.h"
#include "ui/icons/QVCommonIcon.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/QVScrollList.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVLabel.h"

namespace {

const ViewRow<ItemAccessView> row{"app.hero.view.ItemAccessView", ItemAccess{.item = "H1S", .isSoul = true}};

constexpr float lineWidth = 425;

std::unique_ptr<Node> createLine() {
    return std::make_unique<NineSlice>("new_scale9_transverse_line.png", Size{lineWidth, 2});
}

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
    for (const auto& [code, closes] : routes)
        if (code == route) return closes;
    return Closes::All;
}

}  // namespace

ItemAccessView::ItemAccessView(ItemAccess access)
    : QVCommonFrame({.title = "bk_access", .style = FRAME_STYLE::eMidEx1}), access_(std::move(access)) {}

void ItemAccessView::onClose() { gSceneMgr->getScene().removeView(*this); }

void ItemAccessView::createBase() {
    createItem();
    const auto [width, height] = content().size();
    content().add(createLine()).setPosition({width / 2, height - 100});
    content()
        .add(createLabel({.text = "bk_access", .color = QVColor::yellowbrown}))
        .align(anchor::leftTop, {15, height - 108});
    setScrollList();
}

void ItemAccessView::createItem() {
    const std::string& id = access_.item;
    const float top = content().size().height;
    if (access_.isSoul) {
        const std::string hero = id.substr(0, id.size() - (id.empty() ? 0 : 1));
        content()
            .add(createCommonIcon({.icon = text::of("avatar_", hero, ".png"), .soulStone = true}))
            .setPosition({12, top - 90});
    } else {
        content().add(createIcon({.id = id})).setPosition({52, top - 50});
    }
    content()
        .add(createLabel({.text = item::getNameById(id), .color = QVColor::orange}))
        .setPosition({110, top - 32});
    Label& count = content().add(createLabel({.color = QVColor::ricewhite}));
    count.setPosition({110, top - 66});
    count.setName("count");
    followCount(count);
}

/// The item may come into the bag, or leave it, while the dialog is open.
void ItemAccessView::followCount(Label& line) {
    const auto show = [this, &line] {
        const Data bag = gUser->getModuleData("bagItemList");
        line.setText(Finished{text::of(_T("castle_have"), bag[access_.item].number())});
    };
    show();
    const Data bag = gUser->getModuleData("bagItemList");
    if (!bag) return;
    bag.bindUpdate(line.scope(), [this, show](const std::string& id, const Data&) {
        if (id == access_.item) show();
    });
    bag.bindUpdateTo(line.scope(), [show](const std::string&, const Data&) { show(); });
}

// --- Where it comes from

void ItemAccessView::setScrollList() {
    const auto& ways = items[access_.item].get_way;
    if (ways.empty()) return;
    const auto [width, height] = content().size();
    auto& list = content().add(std::make_unique<QVScrollList>(ScrollListOptions{.viewSize = {442, 330}}));
    list.initWithArray(ways, [this](const ItemWay& way) { return createRow(way); });
    list.setPosition({width / 2 - 221, height - 140});
    list.setName("ways");
}

std::unique_ptr<Node> ItemAccessView::createRow(const ItemWay& way) {
    constexpr float height = 75;
    auto row = std::make_unique<Node>();
    row->setSize({lineWidth, height});
    row->add(createLine()).align(anchor::bottom, {lineWidth / 2, 0});
    const bool isOpen = !way.stage || ask(IsStageUnlocked{*way.stage}).value_or(false);
    row->add(
           createLabel({.text = way.stage ? formatStringWay(*way.stage) : _T(text::of("get_way_", way.route)),
                        .color = isOpen ? QVColor::ricewhite : QVColor::gray}))
        .setPosition({10, height / 2});
    if (!way.stage) {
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

void ItemAccessView::goRoute(int code) {
    BaseScene& scene = gSceneMgr->getScene();
    const std::string item = access_.item;
    onClose();
    const Closes closes = closedBy(code);
    if (closes == Closes::AllAndShowsMainScreen) _GSN(SHOW_MAINUIVIEW{});
    if (closes != Closes::Nothing && (closes != Closes::AllForShops || access_.isClose))
        scene.closeAllOpenView();
    gJumpEntryMgr->accessRoute(code, {.item = item});
}

/// The dialog stays open beneath the stage.
void ItemAccessView::goStage(const StageId& stage) const {
    tell(SaveHeroViews{access_.typeId, access_.asker});
    tell(SaveLordViews{access_.typeId, access_.asker});
    tell(SetLeadStage{stage, 1});
    gSceneMgr->getScene().openViewEx(StageDetail{});
}

Finished formatStringWay(const StageId& stage) {
    const char* mode = stage.mode == DUNGEON_TYPE::ELITE  ? "copy_eliteMode"
                       : stage.mode == DUNGEON_TYPE::HERO ? "copy_heroMode"
                                                          : "copy_normalMode";
    return {text::of(_T("chapter_index", stage.chapter), "【", _T(mode), "】\n",
                     _T("barrier_name_" + stage.text()))};
}
