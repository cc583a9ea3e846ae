/*
 * Runs the lord's screen: a left side for his state, a row of tabs, and pages on the right that
 * are made at their first visit. showState() builds left side and tabs together, as the third tab
 * depends on the state too. A tab leads to refershIndex(), which makes or reveals its page, and
 * dropPage() throws away one that is out of date. createBase() must come first, as it sets the
 * `page_` and `tabs_` that the later stages use. The level at opening is kept for onClose(), which
 * decides on the celebration.
 */
#include "game/lord/views/LordMainView.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "engine/layout/Layout.h"
#include "game/guide/hints/MicroGuideMgr.h"
#include "game/lord/HLordCommand.h"
#include "game/lord/LordViewMessages.h"
#include "game/lord/SwordWatcher.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/views/EquipBagPage.h"
#include "game/lord/views/FashionCell.h"
#include "game/lord/views/LordExpBar.h"
#include "game/lord/views/LordFigurePanel.h"
#include "game/lord/views/LordInPrisonLeftCell.h"
#include "game/lord/views/LordInPrisonRightCell.h"
#include "game/lord/views/LordLabels.h"
#include "game/lord/views/LordPages.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "net/ProxyManager.h"
#include "ui/screens/Controls.h"
#include "ui/widgets/QVTabBar.h"

#include <utility>

namespace {

const ViewRow<LordMainView> row{"app.lord.view.LordMainView", LordMain{}};

constexpr const char* firstEquipHint = "MG2";

HLordCommand& lord() { return *_GPHC<HLordCommand>(); }

/// To this screen a lord on a march or in a shelter is free.
LordState stateOfLord() {
    const LordState state = lord().getLordState();
    const bool isFree = state != LordState::LORD_STATE_PRISON && state != LordState::LORD_STATE_DIED;
    return isFree ? LordState::LORD_STATE_NORMAL : state;
}

}  // namespace

LordMainView::LordMainView(const LordMain& options)
    : QVCommonFrame({.title = "word_feudalLord", .style = FRAME_STYLE::eBig, .hasBackground = false}),
      withExpView_(options.withExpView),
      withEquipment_(options.withEquipment) {}

void LordMainView::createBase() {
    watchSword(*this);
    openViewLordLv_ = gLordMgr->getLordLv();
    openViewLordSword_ = gLordMgr->getLordSword();
    page_ = &content().add(Layout::load("lordMain.layout"));
    gLordMgr->getLordInfo(true);

    // Comes before the bindings: followState() compares with `state_` and uses `tabs_`, and both
    // are set here.
    showState();
    lord().getBindData().bind(scope(), "removeJailUI", [this](const auto&, const Data&) { followState(); });
    // A change of equipment makes the attribute page out of date. It is made anew at once if
    // shown, else at its next visit.
    gLordMgr->equipment.update_lord_equip_node.connect(scope(), [this] { dropPage(ATTRIBUTE); });
    gNotificationCenter->addEventListener<UPDATE_LORD_ANALYSIS_INFO>(scope(), [this](const auto&) {
        if (curTabIndex_ == INFO) dropPage(INFO);
    });
}

// --- Coming and going

void LordMainView::onEnter() {
    QVCommonFrame::onEnter();
    // Tabs count from 1, so 0 means that none was chosen yet; on a later entry the player's tab
    // stays.
    if (tabs_ && curTabIndex_ == 0) tabs_->setSelectIndex(firstPage());
}

LordMainView::TAB_TYPE LordMainView::firstPage() const {
    const bool wantsEquipment = withEquipment_ || gMicroGuideMgr->getLordCurGId() == firstEquipHint;
    // Equipment can come first only for a free lord: a prisoner's third tab is about the captor,
    // and a dead lord has none.
    return state_ == LordState::LORD_STATE_NORMAL && wantsEquipment ? THIRDPAGE : INFO;
}

void LordMainView::onOpenedAgain(const ViewArguments& arguments) {
    if (arguments.as<LordMain>().withExpView) openExpView();
}

void LordMainView::onOpened() {
    // The flag is cleared as it is read, so a further call doesn't open the view again.
    if (std::exchange(withExpView_, false)) openExpView();
}

void LordMainView::openExpView() { gLordMgr->openView(LordUseExp{}); }

void LordMainView::onScaleOver() {
    // The cast gives null both when the page isn't made yet and when it is the captor's.
    if (const auto* bag = dynamic_cast<EquipBagPage*>(pages_[THIRDPAGE].get())) bag->RegisterEqItems();
    if (Node* third = page_->find("tabThird"))
        gControls->registerControlID("btn_lord_equip_tab", {.ctrl = *third});
    gEvent->dispatchTaskEvent(ViewTabBarChange{.view = *this, .index = curTabIndex_});
}

void LordMainView::onClose() {
    if (!parent()) return;
    QVCommonFrame::onClose();
    // A lord who was level 7 at opening and is 9 now gets one celebration, which starts from 7.
    if (gLordMgr->getLordLv() > openViewLordLv_)
        gLordMgr->openLordLvUpView(openViewLordLv_, openViewLordSword_);
}

void LordMainView::onExit() {
    FashionCell::freeSheets();
    QVCommonFrame::onExit();
}

// --- The left side

void LordMainView::showState() {
    state_ = stateOfLord();
    Node& left = page_->part("left");
    left.removeChildren();
    if (state_ == LordState::LORD_STATE_NORMAL)
        left.make<LordFigurePanel>([this] { onClose(); });
    else
        createPrisonSide();
    createTabs();
}

void LordMainView::followState() {
    if (state_ == stateOfLord()) return;
    showState();
    tabs_->setSelectIndex(INFO);
    // Comes after INFO is selected, because dropPage() remakes the current page at once. The old
    // third page belongs to the former state; the next visit makes one for the new state.
    dropPage(THIRDPAGE);
}

void LordMainView::createPrisonSide() {
    auto& side = page_->part("left").add(Layout::load("lordPrisonSide.layout"));
    lord().getBindData().bind(side.scope(), "refershUIIndex", [&side](const auto&, const Data&) {
        Node& place = side.part("cell");
        // The cell waits until there is a jail record. Later signals find the place filled and
        // leave the cell alone.
        if (place.children().empty() && lord().getJailData()) place.make<LordInPrisonLeftCell>();
    });
    const bool isDead = state_ == LordState::LORD_STATE_DIED;
    side.part("swordGround").setVisible(isDead);
    if (!isDead) return;
    side.add(createLordExpBar());
    addSwordNum(side.part("sword"), double(gLordMgr->getLordSword()));
}

// --- The pages

void LordMainView::createTabs() {
    std::vector<TabOptions> tabs{{"word_information"}, {"word_attribute"}};
    if (state_ == LordState::LORD_STATE_PRISON) tabs.push_back({"prison_76"});
    if (state_ == LordState::LORD_STATE_NORMAL) tabs.push_back({"word_equipment"});

    Node& place = page_->part("tabs");
    place.removeChildren();
    tabs_ = &place.add(createTabBar({.data = tabs, .size = place.size()}));
    constexpr const char* names[] = {"tabInfo", "tabAttribute", "tabThird"};
    // getBtnByIndex() counts from 1, the arrays from 0. "tabThird" names whichever third tab the
    // state has; a dead lord's two tabs leave it unused.
    for (std::size_t i = 0; i < tabs.size(); ++i) tabs_->getBtnByIndex(int(i) + 1).setName(names[i]);
    // Tied to the bar's own scope, so the connection ends with a bar that showState() replaces.
    tabs_->tabClicked.connect(tabs_->scope(), [this](int tab) { refershIndex(tab); });
    if (state_ != LordState::LORD_STATE_NORMAL) return;

    constexpr Vec2 inset{10, 8};
    Node& equipment = tabs_->getBtnByIndex(THIRDPAGE);
    auto& dot = equipment.add(std::make_unique<RedTipPoint>(), 1);
    dot.setName("redDot");
    dot.setPosition(equipment.size().at(anchor::rightTop) - inset);
    dot.bind(gRedTips->lord.equipData);
}

void LordMainView::refershIndex(int tab) {
    curTabIndex_ = tab;
    if (!pages_[tab]) pages_[tab] = page_->part("right").add(createPage(tab));
    for (const auto& [index, page] : pages_)
        if (page) page->setVisible(index == tab);
}

std::unique_ptr<Node> LordMainView::createPage(int tab) {
    if (tab == INFO) return createLordInfo();
    if (tab == ATTRIBUTE) return createLordAttribute();
    if (state_ == LordState::LORD_STATE_NORMAL) return std::make_unique<EquipBagPage>();
    if (lord().getJailData()) return std::make_unique<LordInPrisonRightCell>();
    // Without a record the captor's tab gets an empty page, so that refershIndex() still has a
    // node to add.
    return std::make_unique<Node>();
}

void LordMainView::dropPage(TAB_TYPE tab) {
    // The entry is emptied first; otherwise refershIndex() could find the old page there and make
    // no new one.
    if (const auto page = std::exchange(pages_[tab], {})) page->remove();
    if (tab == curTabIndex_) refershIndex(tab);
}
