#include "game/city/views/BuildLvUpCommonView.h"

#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/GlobalEvent.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/city/Costs.h"
#include "game/city/views/EffectDescView.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/map/CityScene.h"
#include "game/city/views/map/CityView.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/effects/GuideArrow.h"
#include "ui/lists/QVScrollList.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>

namespace {

const ViewRow<BuildLvUpCommonView> row{"app.city.view.BuildLvUpCommonView", BuildLvUpCommon{1}};

constexpr float columnLeft = 310, columnWidth = 590, rowHeight = 44;
constexpr Color met{236, 214, 160}, unmet{244, 92, 72};

Words titleOf(const Building& building) {
    return Finished{
        text::of(_T("build_name_" + building.build_id).text, " ", _T("Lv_tips").text, building.build_lv())};
}

Label& addText(Node& parent, Vec2 place, Words text, Color color = QVColor::ricewhite) {
    Label& label = parent.add(createLabel({.text = std::move(text), .color = color}));
    label.setPosition(place);
    return label;
}

}  // namespace

BuildLvUpCommonView::BuildLvUpCommonView(const BuildLvUpCommon& options)
    : QVCommonFrame({.style = FRAME_STYLE::eBig}) {
    registerViewType(LARGE_VIEW);
    const auto& slots = gCityMgr->buildings.getBuildings();
    if (const auto found = slots.find(options.build_idu); found != slots.end()) building_ = found->second;
}

void BuildLvUpCommonView::createBase() {
    createPicture();
    for (const Data& owned : {gUser->getUserInfo()["score"], gUser->getModuleData("bagItemList")})
        owned.bindUpdate(scope(), [this](const auto&, const auto&) { refreshSoon(); });
    gCityMgr->queues.ended.connect(scope(), [this](const auto&) { refreshSoon(); });
    refresh();
}

void BuildLvUpCommonView::createPicture() {
    setTitleName(titleOf(*building_));
    auto& ground = content().make<NineSlice>("new_scale9_85_texture.png", Size{280, 200});
    ground.align(anchor::leftTop, {12, content().size().height - 12});
    auto& picture = ground.make<Sprite>(building_->build_id + ".png");
    picture.setPosition(ground.size().at(anchor::centre) + Vec2{0, 10});
    picture.setScale(std::min(0.7f, 170 / picture.size().height));
    ground
        .add(createLabel({.text = Finished{text::of(_T("Lv_tips").text, " ", building_->build_lv())},
                          .color = QVColor::gold,
                          .align = Align::Centre}))
        .setPosition({ground.size().width / 2, 16});
    content()
        .make<EffectDescView>(building_->build_id, building_->build_lv())
        .setPosition({16, content().size().height - 224});
}

// --- The right side, made anew with every change

void BuildLvUpCommonView::refreshSoon() {
    if (std::exchange(isDue_, true)) return;
    after(0, [this] { refresh(); });
}

void BuildLvUpCommonView::refresh() {
    isDue_ = false;
    const BuildingRow& next = building::getConfigById_Lv(building_->build_id, building_->build_lv() + 1);
    const Cost cost = BuildOrders::upgradeCost(*building_);
    seconds_ = cost.need_time;
    price_ = getNeedDiamond(cost);
    needs_ = needsOf(*building_);
    flashes_.clear();

    if (right_) right_->remove();
    right_ = &content().make<Node>();
    right_->setPosition({columnLeft, 0});
    right_->setSize({columnWidth, content().size().height});
    createIntroduction();
    createHarvest();
    if (next.build_id.empty()) {
        addText(*right_, {0, 200}, "msg_code_418");
        return;
    }
    createTime(next.need_time);
    createButtons();
    createNeeds();
}

void BuildLvUpCommonView::createIntroduction() {
    const float top = right_->size().height;
    addText(*right_, {0, top - 24}, "word_introduction", QVColor::gold);
    right_
        ->add(createLabel({.text = Words::key("castle_explain_" + building_->build_id),
                           .color = QVColor::ricewhite,
                           .box = {columnWidth - 10, 0}}))
        .align(anchor::leftTop, {0, top - 42});
}

/// What a producer has made since the last harvest.
void BuildLvUpCommonView::createHarvest() {
    if (!node() || !node()->getProducedNum()) return;
    const float y = right_->size().height - 96;
    const Label& name = addText(*right_, {0, y}, "word_canHarvest");
    const std::string code =
        building::getEffect(building_->build_id, building_->build_lv())["p_target"].text();
    auto& icon = right_->make<Sprite>(code + "_28_28.png");
    icon.setPosition({name.size().width + 24, y});
    Label& count = addText(*right_, icon.position() + Vec2{20, 0}, {}, QVColor::gold);
    const auto show = [this, &count] {
        if (node()) count.setText(_N(std::floor(node()->getProducedNum().value_or(0))));
    };
    count.every(1, show);
    show();
}

void BuildLvUpCommonView::createTime(double seconds) {
    const float y = right_->size().height - 128;
    right_->make<Sprite>("icon_clock.png").setPosition({20, y});
    Label& time = addText(*right_, {42, y}, Finished{getTimeString(seconds_)}, QVColor::green);
    if (seconds == seconds_) return;
    const float left = 56 + time.size().width;
    const Label& usual = addText(*right_, {left, y}, Finished{getTimeString(seconds)});
    right_->make<NineSlice>("line_one_pixel.png", Size{usual.size().width, 2}).align(anchor::left, {left, y});
}

void BuildLvUpCommonView::createButtons() {
    const float y = right_->size().height - 170;
    auto& begin = right_->add(createButton({.images = ButtonImages::red(), .text = "word_upgrade"}));
    begin.align(anchor::left, {10, y});
    begin.setName("btnUpgrade");
    begin.onClicked([this] { askAboutShield([this] { levelUp(); }); });

    auto& atOnce = right_->add(createButton({.images = ButtonImages::green()}));
    atOnce.align(anchor::left, {330, y});
    atOnce.setName("btnUpgradeNow");
    atOnce.onClicked([this] { askAboutShield([this] { levelUpAtOnce(); }); });
    atOnce.make<Sprite>("D_40_40.png").setPosition({45, 25});
    addText(atOnce, {72, 25}, Finished{text::of(price_)});
    addText(*right_, {330, y + 42}, "word_upgradeImm");

    const bool isReady =
        std::all_of(needs_.begin(), needs_.end(), [](const auto& need) { return need.isMet; });
    if (building_->build_lv() > 1 || !isReady) return;
    auto& arrow = right_->make<GuideArrow>(GuideArrowOptions{.target = begin.size()});
    arrow.setPosition(begin.position() + Vec2{begin.size().width / 2, 0});
    arrow.showRd(true);
}

// --- What is needed

void BuildLvUpCommonView::createNeeds() {
    const float top = right_->size().height - 206;
    addText(*right_, {0, top - 12}, "word_upR", QVColor::gold);
    auto& list =
        right_->make<QVScrollList>(ScrollListOptions{.viewSize = {columnWidth, top - 34}, .stacked = true});
    list.align(anchor::leftTop, {0, top - 28});

    Node* halfFull = nullptr;  // costs stand in pairs
    int rows = 0;
    for (const UpgradeNeed& need : needs_) {
        const bool isCost = need.kind == UpgradeNeed::Kind::Cost;
        const float width = isCost ? columnWidth / 2 : columnWidth;
        if (isCost && halfFull) {
            addNeed(*std::exchange(halfFull, nullptr), need, width, width);
            continue;
        }
        auto cell = std::make_unique<Node>();
        cell->setSize({columnWidth, rowHeight});
        addNeed(*cell, need, 0, width);
        halfFull = isCost ? cell.get() : nullptr;
        list.addBindNode(std::to_string(++rows), std::move(cell));
    }
    list.layout();
}

void BuildLvUpCommonView::addNeed(Node& cell, const UpgradeNeed& need, float left, float width) {
    constexpr float middle = rowHeight / 2;
    const Color color = need.isMet ? met : unmet;
    auto& icon = cell.make<Sprite>(need.icon);
    icon.setPosition({left + 22, middle});
    icon.setScale(need.iconScale);
    const Label& name = addText(cell, {left + 46, middle}, need.text, color);
    if (!need.amount.text.empty()) addText(cell, {left + 56 + name.size().width, middle}, need.amount, color);
    if (need.working) {
        Label& time = addText(cell, {left + width - 170, middle}, {}, color);
        const auto show = [&time, working = need.working] {
            time.setText(Finished{getTimeString(working->need_time)});
        };
        show();
        gTimer->addEventListener(BuildQueues::timerOf(*need.working), time.scope(),
                                 [show](const auto&) { show(); });
    }
    if (need.help) {
        const bool isCost = need.kind == UpgradeNeed::Kind::Cost;
        auto& help = cell.add(createButton(
            {.images = isCost
                           ? ButtonImages("button_add_normal.png", "button_add_pressed.png")
                           : ButtonImages("button_green_arrow_normal.png", "button_green_arrow_press.png")}));
        help.align(anchor::right, {left + width - 14, middle});
        help.setScale(0.8f);
        help.setName("btnHelp");
        help.onClicked([this, help = need.help, closes = need.kind == UpgradeNeed::Kind::Standing] {
            if (closes) onClose();
            help();
        });
    }
    if (need.tap) {
        cell.setName("tappableNeed");
        cell.onTap([this, tap = need.tap] {
            onClose();
            tap();
        });
        cell.setSwallows(false);
    }
    flashes_.push_back([this, &cell, left, width] { flash(cell, left, width); });
}

void BuildLvUpCommonView::flash(Node& cell, float left, float width) {
    if (frame_) return;
    frame_ = cell.make<NineSlice>("new_scale9_red_frame.png", Size{width - 8, rowHeight});
    frame_->align(anchor::left, {left, rowHeight / 2});
    frame_->run(act::sequence({act::blink(3, 3), act::remove()}));
}

bool BuildLvUpCommonView::isMissing(std::initializer_list<UpgradeNeed::Kind> kinds) {
    for (std::size_t i = 0; i < needs_.size(); ++i) {
        if (needs_[i].isMet || std::find(kinds.begin(), kinds.end(), needs_[i].kind) == kinds.end()) continue;
        flashes_[i]();
        needs_[i].tell();
        return true;
    }
    return false;
}

// --- The orders

void BuildLvUpCommonView::askAboutShield(std::function<void()> then) {
    if (!BuildOrders::upgradeEndsShield(*building_)) return then();
    createMsgBox(scope(), {.text = "Maincity_233", .type = MsgBoxType::eQuery},
                 [then = std::move(then)](const MsgBoxAnswer& answer) {
                     answer.close();
                     if (answer.confirmed) then();
                 });
}

void BuildLvUpCommonView::levelUp() {
    using enum UpgradeNeed::Kind;
    if (isMissing({Cost, Standing, Queue})) return;
    if (!gCityMgr->orders.levelUp(*building_, closer())) return;
    if (CityView* map = getCityView(); map && building_->build_id == building::wall)
        map->lookAt(CityView::placeOf(building_->build_idu) + Vec2{0, 250}, {.duration = 0.3f});
}

void BuildLvUpCommonView::levelUpAtOnce() {
    spendDiamonds(scope(),
                  {.price = price_, .text = _T("word_uI", price_), .promptKey = "build_upgrade_immed"},
                  [this] {
                      if (isMissing({UpgradeNeed::Kind::Standing})) return;
                      gCityMgr->orders.finishAtOnce(*building_, closer());
                  });
}

std::function<void()> BuildLvUpCommonView::closer() {
    return [view = Weak<BuildLvUpCommonView>(*this)] {
        if (view) view->onClose();
    };
}

BuildingBase* BuildLvUpCommonView::node() const {
    const CityView* map = getCityView();
    return map ? map->getBuilding(building_->build_idu) : nullptr;
}
