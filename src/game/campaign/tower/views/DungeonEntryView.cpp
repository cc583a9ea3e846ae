/*
 * Shows the tower's difficulties as a row of cards and leads from them into a run. `entry_` holds
 * the record that the screen draws; `show` writes the totals and builds all cards anew from it, at
 * the start and again when a new day brings a fresh record. The cards report touches and choices
 * by signals. `choose` then enters at once, sells a reset first, or points to VIP when no resets
 * are left.
 */
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"
#include "engine/layout/Layout.h"
#include "game/campaign/expedition/ExpeditionMgr.h"
#include "game/campaign/expedition/ExpeditionShopMessages.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "game/campaign/tower/views/DifficultyCard.h"
#include "game/campaign/tower/views/TowerParts.h"
#include "game/shop/Purchase.h"
#include "game/shop/ShopMessages.h"
#include "game/update/MissingPackage.h"
#include "ui/dialogs/QVEnquireTipsView.h"
#include "ui/dialogs/RulesView.h"
#include "ui/dialogs/ShowQuestion.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/lists/QVScrollList.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/widgets/QVButton.h"

namespace {

// The same key serves the check in `choose` and the question of `spendDiamonds`, so both follow
// one mark.
constexpr auto resetPrompt = "dungeon_reset";

/// How far the cards are scrolled at first, so that the highest open one is in sight.
float firstScroll(int highestOpen) { return highestOpen >= 7 ? 1363 : highestOpen >= 4 ? 750 : 0; }

/// The tower's first screen: a card for each difficulty, and the ways to ranking, store and rules.
class DungeonEntryView : public QVCommonFrame {
public:
    explicit DungeonEntryView(const DungeonEntry& options)
        : QVCommonFrame({.title = "word_DUNGEON", .style = FRAME_STYLE::eBig}), entry_(options.record) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("towerEntry.layout"));
        page_->part<QVButton>("btnRank").onClicked([] { gDungeonTowerMgr->openRanking(); });
        page_->part<QVButton>("btnShop").onClicked(
            [] { gExpeditionMgr->requestShowExpeditionShop(ShOPTYPE::DUNGEON); });
        page_->part<QVButton>("btnRule").onClicked(
            [] { showRules({.data = {"dungeons_rule_tips"}, .textType = RulesTextType::eHtml}); });
        show();
        // The day's change makes the record stale, so it is fetched again and the whole screen is
        // redrawn when the answer arrives.
        gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) {
            gDungeonTowerMgr->requestDifficulties({scope(), [this](const TowerEntry& entry) {
                                                       entry_ = entry;
                                                       show();
                                                   }});
        });
    }

    void show() {
        const int resets = DungeonTowerMgr::resetsADay();
        // With a daily allowance of 2 and one reset left this reads "1/2"; without an allowance it
        // is a plain number.
        showLine(*page_, "resets", "dungeons_tips22",
                 resets >= 1 ? text::of(entry_.refresh_num, "/", resets) : text::of(resets));
        showLine(*page_, "allStars", "dungeons_tips37", text::of(entry_.stars()));
        createCards(page_->part("cards"));
    }

    /// New ones stand where the player has scrolled.
    void createCards(Node& area) {
        constexpr float gap = 14;
        // Read before the old list is removed, since `cards_` still points to it. The first time
        // there is no list and the highest open card decides: 5 gives -750, 8 gives -1363, and 3
        // leaves the row at its start. The sign is negative because the content moves left.
        const float offset = cards_ ? cards_->offset().x : -firstScroll(entry_.highestOpen());
        area.removeChildren();
        // It pointed to a card of the removed list, and `highlight` would otherwise call into it.
        highlighted_ = nullptr;
        auto& list = area.make<QVScrollList>(ScrollListOptions{.viewSize = {0, area.size().height},
                                                               .direction = ScrollDirection::Horizontal,
                                                               .gridSpace = {gap, 0}});
        cards_ = &list;
        list.setPosition({0, area.size().height});
        for (int number = 1; number <= entry_.cardCount(); ++number) {
            auto card = std::make_unique<DifficultyCard>(entry_, number);
            // The reference is taken to the card itself, not to the `unique_ptr`, which is moved
            // into the list two lines below.
            card->touched.connect(scope(), [this, &card = *card] { highlight(card); });
            card->chosen.connect(scope(), [this, number] { choose(number); });
            list.addBindNode(text::of(number), std::move(card));
        }
        list.layout();  // in one row, since the list has no width yet
        // The real window is set after the layout; setting it earlier would give the list a width
        // to wrap the cards at. The offset follows last, when content and window are both known.
        list.setView({0, 0, area.size().width, area.size().height});
        list.setOffset({offset, 0});
    }

    void highlight(DifficultyCard& card) {
        // At most one card is lit, so the earlier one is put out first; if the same card is
        // touched again it simply ends up lit.
        if (highlighted_) highlighted_->setHighlighted(false);
        highlighted_ = &card;
        card.setHighlighted(true);
    }

    void choose(int number) {
        const std::string id = tower::difficultyId(number);
        // Holds its own copy of the id, because it may run after `choose` has returned, once the
        // diamonds are dealt with.
        const auto enter = [id] { gDungeonTowerMgr->enter(id); };
        // A difficulty without a run in progress, `attack` unset, costs nothing to enter. The
        // checks below concern a reset.
        if (!entry_.dnf_list[number - 1].attack) return enter();
        if (entry_.refresh_num <= 0) return offerVip();

        const double price = dungeon_chanllenge::reset_price();
        // If the player has switched the question off, the balance is checked here, and a
        // shortfall ends the attempt before `spendDiamonds`. With the question still on, `&&`
        // skips this check.
        if (gPromptMarks->isDoNotPrompt(resetPrompt) &&
            !hasDiamondsOrTopsUp(scope(), price, [this] { onClose(); }))
            return;
        spendDiamonds(scope(),
                      {.price = price,
                       .text = _T("dungeons_tips23", difficultyName(id)),
                       .promptKey = resetPrompt,
                       .isOfToday = true},
                      enter);
    }

    void offerVip() {
        endWithDay(createEnquiry(scope(), {.text = "dungeons_tips50"}, [this](bool yes) {
            if (!yes) return;
            // The screen closes before the next one opens. VIP is shown just when
            // `openPackageDownload` returns false, so the two never open together.
            onClose();
            if (!openPackageDownload()) gDungeonTowerMgr->openView(VipEntry{});
        }));
    }

    TowerEntry entry_;
    Layout* page_ = nullptr;
    QVScrollList* cards_ = nullptr;
    DifficultyCard* highlighted_ = nullptr;
};

const ViewRow<DungeonEntryView> row{
    "app.dungeon.view.DungeonEntryView",
    DungeonEntry{
        {.dnf_list = {{.open = true, .attack = true, .lv = 30, .star = 84, .reward = GiftState::Claimable},
                      {.open = true, .lv = 4, .star = 9},
                      {},
                      {}},
         .refresh_num = 1}}};

}  // namespace
