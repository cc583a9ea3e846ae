/*
 * Runs the screen on which the player pages through his own heroes. The member id_ names the hero
 * on show: showPage sets it, and refresh, the taps and the messages read it. Values come fresh
 * from the store each time, except for a rank or star held back for an effect. The list ids_ must
 * be filled before createBase makes a page for each entry, and the parts must exist before the
 * first showPage. A promotion locks paging and the wear button through isPromoting_.
 */
#include "game/hero/views/HeroMainView.h"

#include "core/language/LangManager.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "core/player/GuideState.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/guide/GuideMessages.h"
#include "game/hero/HeroChecks.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/views/HeroEffects.h"
#include "game/hero/views/HeroExpBar.h"
#include "game/hero/views/HeroMitItem.h"
#include "game/hero/views/HeroSlotRow.h"
#include "game/hero/views/HeroStage.h"
#include "game/hero/views/HeroTabs.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/redtips/RedTips.h"
#include "game/update/MissingPackage.h"
#include "ui/lists/QVPageView.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Controls.h"
#include "ui/sound/MusicManager.h"
#include "ui/widgets/QVAtlasNum.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <utility>

namespace {

const ViewRow<HeroMainView> row{"app.hero.view.HeroMainView", HeroMain{"H1"}};

/// From this star on the breakthrough is in sight.
constexpr int breachStar = 3;
constexpr int tabNoticeTag = 10;

/// The heroes have voices in one language only.
void speak(const std::string& id, const std::string& lastId) {
    if (!gLanguage->isSimplifiedChinese()) return;
    gMusic->playEffect(id + ".mp3");
    if (!lastId.empty()) gMusic->stopEffect(lastId + ".mp3");
}

}  // namespace

HeroMainView::HeroMainView(HeroMain options)
    : QVCommonFrame(heroView::frame()), arguments_(std::move(options)) {}

// Needs id_ to name a hero in the store, so it may be called only after the first showPage. The
// reference leads into the store and is fetched anew for each use here.
const HeroRecord& HeroMainView::getCurHeroData() const { return *gHeroMgr->store.find(id_); }

// --- Opening and closing

bool HeroMainView::checkPrecondition() {
    // Only the ids are copied, so a later change in the store's sorting can't shift the pages.
    // Without heroes the screen is refused, which lets refresh rely on the front and back of ids_.
    for (const HeroRecord* hero : gHeroMgr->store.getSortHeroData().had) ids_.push_back(hero->id);
    return !ids_.empty();
}

void HeroMainView::createBase() {
    page_ = &content().add(Layout::load("heroMain.layout"));
    stage_ = &page_->part<HeroStage>("stage");
    slots_ = &page_->part<HeroSlotRow>("slots");
    tabs_ = &page_->part<HeroTabs>("tabs");
    expBar_ = &page_->part("expRoom").make<HeroExpBar>();
    sword_ = &page_->part("sword").add(createAtlasNum({}));
    sword_->setAnchor(anchor::centre);
    effects_ = &page_->make<HeroEffects>();
    effects_->setSize(page_->part("left").size());
    createPages();

    stage_->soulButton().onClicked([this] { onHsClicked(); });
    page_->part<QVButton>("btnBreach").onClicked([this] {
        if (!openPackageDownload()) gHeroMgr->openView(HeroBreach{id_});
    });
    page_->part("btnRank").onTap([this] { gHeroMgr->openView(HeroRankList{getCurHeroData().military_lv}); });
    slots_->slotClicked.connect(scope(), [this](int position) { onRankItemClicked(position); });
    slots_->wearClicked.connect(scope(),
                                [this](HeroRanks::Offer offer) { onWearOrLvUpMitBtnClicked(offer); });
    tabs_->tabChosen.connect(scope(), [this](int index) { tellTabChange(index); });

    // The first page is shown by hand, since the turned signal is connected only after setPages.
    // It has to come after all the parts above are set, because showPage and refresh write to
    // nearly all of them.
    showPage(pages_->getCurPage());
    followAnswers();
    gQuestions->answer<CurHeroOfMainView>(scope(), [this](const auto&) { return id_; });
}

void HeroMainView::createPages() {
    Node& room = stage_->bustRoom();
    std::vector<std::unique_ptr<Node>> pages;
    // The pages start empty, and loadBustsAround fills them when they come near. The plain
    // pointers in bustPages_ outlast the move below, which hands over the unique_ptrs and leaves
    // the nodes where they are.
    while (pages.size() < ids_.size()) {
        bustPages_.push_back(pages.emplace_back(std::make_unique<Node>()).get());
        pages.back()->setSize(room.size());
    }
    const auto first = std::ranges::find(ids_, arguments_.idu);
    pages_ = &room.add(createPageView({.size = room.size()}));
    pages_->setName("busts");
    // Pages count from 1: a hero at index 2 opens page 3. An id that isn't among the player's
    // heroes opens the first page.
    pages_->setPages(std::move(pages), first == ids_.end() ? 1 : int(first - ids_.begin()) + 1);
    pages_->turned.connect(scope(), [this](int page) { showPage(page); });
    page_->part<QVButton>("btnPrevious").onClicked([this] { pages_->onPageChange(-1, true); });
    page_->part<QVButton>("btnNext").onClicked([this] { pages_->onPageChange(1, true); });
}

void HeroMainView::onEnter() {
    // While id_ is empty no page has been shown, and the parts that registerControls reads may
    // still be null.
    if (!id_.empty()) registerControls();  // before the opening shrinks the screen
    QVCommonFrame::onEnter();
}

void HeroMainView::registerControls() {
    for (int position = 1; position <= hero::militarySlots; ++position)
        gControls->registerControlID(text::of("btn_military_", position), {slots_->slot(position)});
    // One button both wears all items and raises the rank, so it is registered under two names.
    // The second has an area of its own, 160 by 160, placed 50 to the left of the button's screen
    // position.
    Node& wear = slots_->wearButton();
    const std::pair<const char*, Controls::Control> controls[] = {
        {"btn_hero_soul_stone", {stage_->soulButton()}},
        {"btn_hero_close", {closeButton()}},
        {"btn_quickWear", {wear}},
        {"btn_quickLvUp", {wear, wear.screenPosition() - Vec2{50, 0}, Size{160, 160}}},
        {"btn_hero_skl_tab", {tabs_->button(HeroTabs::SKL)}},
        {"btn_hero_team_skl_tab", {tabs_->button(HeroTabs::LEG)}}};
    for (const auto& [name, control] : controls) gControls->registerControlID(name, control);
}

void HeroMainView::onExit() {
    QVCommonFrame::onExit();
    if (!id_.empty()) tell(ClickExitBtnHeroMainView{id_});
}

void HeroMainView::onClose() {
    QVCommonFrame::onClose();
    if (!isGuideOver()) gHeroMgr->removeView<HeroBrowse>();  // the tutorial goes on in the city
}

// --- Showing

void HeroMainView::showPage(int page) {
    // Here last is empty only on the first call. That call opens the tab that the arguments ask
    // for; later ones keep the tab that the player has chosen.
    const std::string last = std::exchange(id_, ids_.at(page - 1));
    // Dropped before refresh, or the new hero would appear with the rank and stars held back for
    // the one before.
    heldRank_ = heldStar_ = std::nullopt;
    speak(id_, last);
    loadBustsAround(page);
    if (const auto found = gRedTips->hero.heroes.find(id_); found != gRedTips->hero.heroes.end()) {
        heroView::showDot(stage_->soulButton(), found->second.heroStar);
        heroView::showDot(page_->part("btnBreach"), found->second.heroBreach);
        slots_->showDots(found->second);
    }
    refresh();
    tabs_->showHero(id_, HeroTabs::Mode::Owned, last.empty() ? arguments_.tabIndex : tabs_->getSelectIndex());
}

void HeroMainView::loadBustsAround(int page) {
    // Loads the page and its neighbours, so that a bust is there before the page is turned to:
    // page 1 loads 1 and 2, page 5 of 9 loads 4 to 6. A page that already has its bust is left
    // alone.
    for (int near = std::max(page - 1, 1); near <= std::min(page + 1, pages_->getMaxPage()); ++near)
        if (Node& holder = *bustPages_[near - 1]; holder.children().empty())
            holder.add(heroView::createBust(ids_[near - 1], holder.size()));
}

void HeroMainView::refresh() {
    const HeroRecord& hero = getCurHeroData();
    // The breakthrough button below follows this star too. If the store says 3 while 2 is held,
    // the button stays hidden until the held star is dropped and refresh runs again.
    const int star = heldStar_.value_or(hero.star);
    stage_->showHero(id_, hero.lv);
    stage_->showStars(star);
    if (sword_->getNum() != double(hero.sword)) sword_->setNum(double(hero.sword), true);
    heroView::showRank(page_->part<Label>("rankName"), heldRank_.value_or(hero.military_lv));
    page_->part("btnBreach").setVisible(star >= breachStar && hero.quality < hero::topQuality);

    // Swiping, both arrows and the wear button are locked together, so that neither another hero
    // nor a second request can cut into a promotion. The arrows are also hidden at the two ends of
    // the list.
    pages_->setTouchable(!isPromoting_);
    page_->part("btnPrevious").setVisible(!isPromoting_ && id_ != ids_.front());
    page_->part("btnNext").setVisible(!isPromoting_ && id_ != ids_.back());
    slots_->wearButton().setTouchable(!isPromoting_);
    refreshOffers();
}

void HeroMainView::refreshOffers() {
    const HeroRecord& hero = getCurHeroData();
    const int held = hero::soulStonesOf(id_), needed = hero::getNextStarCost(id_);
    // The stones of a hero with five stars count again after his breakthrough.
    const bool collectsAhead = hero.star >= hero::HERO_MAX_STAR && hero.quality < hero::topQuality;
    // An empty text stands for a hero who needs no more stones. Otherwise 7 of 10 shows "7/10"
    // with the plus sign, and 12 of 10 shows it only if he collects ahead.
    stage_->showStones(hero::bolMaxStar(id_) ? "" : text::of(held, "/", needed),
                       held < needed || collectsAhead);
    slots_->show(hero);
    expBar_->show(hero);
}

void HeroMainView::setPromoting(bool isPromoting) {
    isPromoting_ = isPromoting;
    refresh();
}

void HeroMainView::tellTabChange(int index) {
    // Choosing a tab during createBase or the opening animation sends nothing. Later the notice
    // waits one frame, and by then the chosen tab is built and shownTab can be asked for its
    // control.
    if (!isRunning() || getBolOnScaleShow()) return;
    run(act::sequence({act::wait(Engine::frameInterval), act::call([this, index] {
                           tabs_->shownTab().registerCtrlId();
                           gEvent->dispatchTaskEvent(ViewTabBarChange{*this, index, id_});
                       })}),
        tabNoticeTag);
}

// --- Taps

void HeroMainView::onHsClicked() const {
    // The order matters: a possible star comes first, and the message is only for a hero at the
    // end of both stars and quality. One with full stars but a lower quality still goes to the
    // sources of stones.
    if (hero::canLvUpStarByHeroId(id_))
        gHeroMgr->openView(HeroStarLvUp{id_});
    else if (hero::bolMaxStar(id_) && getCurHeroData().quality >= hero::topQuality)
        showMsg("hero_tips11");
    else
        heroView::openSoulSources(id_, ACCESS_WAY::heroMainSoul);
}

void HeroMainView::onRankItemClicked(int position) const {
    gHeroMgr->openView(HeroRankItem{id_, HeroRanks::getSlot(getCurHeroData(), position).item_id, position});
}

void HeroMainView::onWearOrLvUpMitBtnClicked(HeroRanks::Offer offer) {
    if (effects_->isPlayingWear()) return;  // who taps "Wear all" twice wants no promotion
    if (offer == HeroRanks::Offer::WearAll) {
        gHeroMgr->ranks.wearMilitarySetAll(id_);
        tell(ClickHeroWearEquipBtn{id_});
    } else if (offer == HeroRanks::Offer::RankUp) {
        // Locked before the request goes out: if a refusal came back at once, locking afterwards
        // would undo its unlocking and leave the pages stuck.
        setPromoting(true);
        gHeroMgr->ranks.upgradeMilitary(id_, {.refused = {scope(), [this] { setPromoting(false); }}});
        tell(ClickHeroLvUpMilitaryBtn{id_});
    }
    _GSN(PLAY_LVUP_MUSIC{});
}
