/*
 * Leads the player down through the recipes of a slot's item. levels_ works as a stack: openLevel
 * pushes a recipe with its crumb, showLevel cuts the stack back to a depth, and the last entry is
 * the one on show. A part with a recipe opens a further level; one without is handed to watch_,
 * and the slot dialog is asked to show its sources. Changes of the bag or of the gold rerun
 * refreshOffer, which decides what the two compose buttons allow.
 */
#include "game/hero/upgrade/views/ItemComposeView.h"

#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/ChapterMessages.h"
#include "game/city/Costs.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/MilitaryTables.h"
#include "game/hero/RankRecipes.h"
#include "game/hero/upgrade/views/RankItemSources.h"
#include "game/hero/upgrade/views/RecipeView.h"
#include "game/hero/upgrade/views/UpgradeParts.h"
#include "game/items/ItemsMessages.h"
#include "ui/icons/QVIcons.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr float crumbGap = 90;

bool hasRecipe(std::string_view item) { return !hero_mr::getConfigById(item).need_item.empty(); }
bool hasGold(std::int64_t amount) { return gUser->checkItem("G", double(amount)); }

}  // namespace

ItemComposeView::ItemComposeView(HeroRankItem slot)
    : QVCommonFrame({.title = "word_synthesis",
                     .style = FRAME_STYLE::eMidEx1,
                     .dialog = {.addMask = false, .needScale = false}}),
      slot_(std::move(slot)) {}

void ItemComposeView::onClose() { gHeroMgr->removeView<HeroRankItem>(); }

void ItemComposeView::createBase() {
    listen();
    // On this path page_ stays null and levels_ stays empty. That holds because the function
    // returns before anything that uses them is connected; the handlers from listen touch neither.
    if (!hasRecipe(slot_.item_id)) {
        content().add(createRankItemSources(slot_.item_id, slot_));
        return watch_.watch(slot_.item_id, 1);
    }
    page_ = &content().add(Layout::load("itemCompose.layout"));
    page_->part<QVButton>("btnRapid").onClicked([this] { oneClickToCompose(); });
    page_->part<QVButton>("btnCompose").onClicked([this] { composeShownLevel(); });
    // Has to come before the two connections below: refreshOffer reads the last level, so one must
    // be open.
    openLevel(slot_.item_id);
    heroView::followBag(scope(), [this] { refreshOffer(); });
    gUser->getUserInfo()["score"].bindUpdate(scope(), [this](auto&&...) { refreshOffer(); });
}

// --- A part that is fetched from a stage

void ItemComposeView::listen() {
    gEvent->addTaskListener<ADD_NEW_MR_ITEM>(scope(), [this](const auto&) { watch_.check(); });
    gEvent->addTaskListener<ADD_NEW_MRIT_ITEM>(scope(), [this](const auto&) { watch_.check(); });
    gEvent->addTaskListener<RAIDS_END>(scope(), [this](const auto&) { onRaidsEnd(); });
}

void ItemComposeView::onRaidsEnd() {
    // Without enough of the watched part the sources stay on show, so that the player can go on.
    if (!watch_.takeEnough()) return;
    // The cast gives null when no stage view is open, and then there is nothing to close.
    if (auto* stage = dynamic_cast<QVPanelBase*>(gSceneMgr->getScene().getViewEx<StageDetail>()))
        stage->onClose();
    sourcesDone();
    showMsg("sweep_tips_1");  // the sweep's own last prompt has replaced the first one
}

// --- Levels

void ItemComposeView::openLevel(const std::string& item) {
    // The depth that this level will have once it is pushed; the crumb keeps it by value. With two
    // levels open the new one is 3, and its crumb stands at 90 * 2 = 180.
    const std::size_t depth = levels_.size() + 1;
    auto& recipe = page_->part("recipePlace").make<RecipeView>(item);
    recipe.partClicked.connect(
        scope(), [this](const std::string& part, std::int64_t need) { onPartClicked(part, need); });

    Layout& crumb = page_->part("crumbs").add(Layout::load("recipeCrumb.layout"));
    crumb.setName(text::of("crumb", depth));
    crumb.setPosition({crumbGap * float(depth - 1), 0});
    crumb.part("arrow").setVisible(depth > 1);
    crumb.part("icon").add(createIcon({.id = item})).onClicked([this, depth] { showLevel(depth); });

    levels_.push_back({&recipe, &crumb});
    showLevel(depth);
}

void ItemComposeView::onPartClicked(const std::string& part, std::int64_t need) {
    // Returns before the watch is set, so opening a recipe leaves the watched part as it was.
    if (hasRecipe(part)) return openLevel(part);
    watch_.watch(part, need);
    sourcesWanted(part);
}

void ItemComposeView::showLevel(std::size_t depth) {
    // Sources belong to a part of the level being left, so the slot dialog gets its own content
    // back first.
    sourcesDone();
    // The nodes are removed before the entry with their plain pointers is dropped. From three
    // levels, depth 1 removes the third and the second. The depth must be at least 1, because the
    // last level is read below; a tapped crumb passes its own depth and so survives.
    for (; levels_.size() > depth; levels_.pop_back()) {
        levels_.back().recipe->remove();
        levels_.back().crumb->remove();
    }
    for (const Level& level : levels_) {
        const bool isShown = &level == &levels_.back();
        level.recipe->setVisible(isShown);
        level.crumb->child("chosen")->setVisible(isShown);
    }
    page_->part<Label>("levelName").setText(item::getNameById(chooseId()));
    refreshOffer();
}

const std::string& ItemComposeView::chooseId() const { return levels_.back().recipe->item(); }

std::int64_t ItemComposeView::goldNeeded() const {
    return isAtSlotItem() ? hero::setComposeItem(chooseId()).gold
                          : hero_mr::getConfigById(chooseId()).need_gold;
}

void ItemComposeView::refreshOffer() {
    const std::int64_t gold = goldNeeded();
    auto& amount = page_->part<Label>("gold");
    amount.setText(isAtSlotItem() ? _N(double(gold)) : Finished{text::of(gold)});
    amount.setColor(hasGold(gold) ? QVColor::green : QVColor::red);
    page_->part<LayoutBox>("goldLine").layOut();

    auto& rapid = page_->part<QVButton>("btnRapid");
    rapid.setVisible(isAtSlotItem());
    // While untried, the button stays enabled even with too little gold, and oneClickToCompose
    // then tells what is missing. It is disabled during the flight. Afterwards both the parts and
    // the gold must suffice.
    rapid.setIsEnabled(rapid_ == Rapid::Untried ||
                       (rapid_ == Rapid::Done && hero::bolComposeState(chooseId()) && hasGold(gold)));
    auto& compose = page_->part<QVButton>("btnCompose");
    compose.setVisible(!isAtSlotItem());
    compose.setIsEnabled(hero::bolComposeItem2(chooseId()) && hasGold(gold));
}

// --- Composing. The manager books it, and the panel follows the bag.

void ItemComposeView::oneClickToCompose() {
    if (const std::int64_t gold = goldNeeded(); !hasGold(gold)) {
        showMsg("res_missing_G");
        // Passes the whole price, not the shortfall.
        return openLackResView("G", double(gold));
    }
    // The state changes before refreshOffer, so that the button is disabled while the parts fly.
    // The flight runs in the first recipe, the slot's own, which showLevel keeps open at whatever
    // depth the player is.
    const auto celebrate = [this] {
        rapid_ = Rapid::Flying;
        refreshOffer();
        levels_.front().recipe->flyParts([this] {
            rapid_ = Rapid::Done;
            refreshOffer();
        });
    };
    gHeroMgr->ranks.onePointCombine(slot_.item_id, 1, false, {scope(), celebrate});
}

void ItemComposeView::composeShownLevel() const {
    // Gold is not asked about here, as refreshOffer disables the button while it is short.
    if (!hero::bolComposeItem2(chooseId())) return showMsg("bk_tips4");
    gHeroMgr->ranks.combineMilitary(chooseId());
}
