// How the hero screen follows the store, and which effect it plays for each answer.

#include "game/hero/HeroMgr.h"
#include "game/hero/views/HeroEffects.h"
#include "game/hero/views/HeroMainView.h"
#include "game/hero/views/HeroStage.h"
#include "game/hero/views/HeroTabs.h"
#include "game/items/UserItemMgr.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>

// A rise in rank or star relies on an order of events: advancing stores the value to hold, changed
// then refreshes the screen but spares the tabs, and advanceConfirmed plays the effect and lets
// the value go.
void HeroMainView::followAnswers() {
    HeroEvents& events = gHeroMgr->events;
    events.changed.connect(scope(), [this](const std::string& id) {
        if (id != id_) return;
        refresh();
        // The tabs skipped here are refreshed by playRankUp() or onHeroStarLvUp() once the held
        // value is released.
        if (!heldRank_ && !heldStar_) tabs_->refresh();
    });
    events.militaryChanged.connect(scope(), [this] { refreshOffers(); });
    UserItemMgr::followAll(scope(), [this] { refreshOffers(); });

    events.flutter.connect(scope(),
                           [this](const std::vector<Finished>& lines) { effects_->floatGains(lines); });
    events.wore.connect(scope(), [this](const HeroWore& wore) {
        if (wore.hero_id == id_) effects_->playWear(*slots_, wore.items);
    });
    events.expUsed.connect(scope(), [](const HeroExpUsed& used) {
        if (gHeroMgr->getView<HeroBrowse>()) gHeroMgr->setFlutterWord(used.gains, true);
    });

    events.advancing.connect(scope(), [this](const HeroAdvance& advance) { holdBack(advance); });
    events.advanceConfirmed.connect(scope(), [this](const HeroAdvance& advance) {
        if (advance.type == HeroAdvance::Military) playRankUp(advance);
        if (advance.type == HeroAdvance::Star) onHeroStarLvUp(advance);
    });
    events.heroBreachChange.connect(scope(), [this](const HeroAdvance& advance) { onHeroBreach(advance); });
}

void HeroMainView::holdBack(const HeroAdvance& advance) {
    if (advance.id != id_) return;
    // Takes the rank of this moment, so the event has to arrive before the store takes the new
    // one. The star has no such need, since the advance carries the old one.
    if (advance.type == HeroAdvance::Military) heldRank_ = getCurHeroData().military_lv;
    if (advance.type == HeroAdvance::Star) heldStar_ = advance.oldStar;
}

void HeroMainView::playRankUp(const HeroAdvance& advance) {
    // A page that was turning at the tap has brought another hero.
    if (advance.id != id_) return setPromoting(false);
    setPromoting(true);
    // heldRank_ stays set until the effect is done, so that changes in the meantime leave the tabs
    // alone. The advance is captured as a copy, because the callback may run after the reference
    // has ended.
    effects_->playRankUp(*slots_, advance.militaryLv, [this, advance] {
        heldRank_.reset();
        setPromoting(false);
        tabs_->refresh();
        gHeroMgr->setFlutterWord(hero::setFlutterAtt(advance.old_arr, advance.new_arr), true);
    });
}

void HeroMainView::onHeroStarLvUp(const HeroAdvance& advance) {
    if (advance.id != id_) return;
    // Unlike the rank, the star is released before its effect, so that refresh() runs before the
    // effect gets its star from the stage.
    heldStar_.reset();
    refresh();
    tabs_->refresh();
    effects_->playStarUp(stage_->star(std::min(advance.star, hero::HERO_MAX_STAR)), [this, advance] {
        floatGainsSince(advance);
        showMsg("legion_tips3");
    });
}

void HeroMainView::onHeroBreach(const HeroAdvance& advance) {
    gHeroMgr->openView(ChangeHero{advance, Scoped<>(scope(), [this, advance] { floatGainsSince(advance); })});
}

void HeroMainView::floatGainsSince(const HeroAdvance& advance) const {
    // Tested again because this runs from callbacks, when another hero may be on show; his
    // attributes compared with oldArr would give meaningless gains. playRankUp() needs no such
    // test for its lines, as its advance brings both lists.
    if (advance.id != id_) return;
    gHeroMgr->setFlutterWord(hero::setFlutterAtt(advance.oldArr, hero::initProperties(getCurHeroData()).arb),
                             true);
}
