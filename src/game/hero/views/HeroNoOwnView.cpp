/*
 * Previews a hero at level 1, built from the tables rather than from a record of the player's.
 * After createBase only the count of soul stones changes, redrawn whenever the bag's stock of them
 * does. The tabs are asked for in preview mode and open on the skills.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/hero/HeroChecks.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/views/HeroStage.h"
#include "game/hero/views/HeroTabs.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/items/UserItemMgr.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVButton.h"

namespace {

/// A hero as the player would get him. Nothing here changes the game.
class HeroNoOwnView : public QVCommonFrame {
public:
    explicit HeroNoOwnView(const HeroNoOwn& hero) : QVCommonFrame(heroView::frame()), heroId_(hero.id) {}

private:
    // An id missing from the table is turned away here, since createBase looks the hero up without
    // asking again.
    bool checkPrecondition() override { return heroes.find(heroId_); }

    void createBase() override {
        const Layout& page = content().add(Layout::load("heroNoOwn.layout"));
        auto& stage = page.part<HeroStage>("stage");
        stage.showHero(heroId_, 1);
        stage.bustRoom().add(heroView::createBust(heroId_, stage.bustRoom().size()));
        page.part<Sprite>("quality").setPicture(
            _S(text::of("hero_quality_", heroes[heroId_].quality, "_%s.png")));

        // No answer from bolUnlock counts as locked: the soul button is disabled and the plus sign
        // stays away even when stones are lacking.
        const bool isOpen = hero_unlock::bolUnlock(heroId_).value_or(false);
        const auto showStones = [this, &stage, isOpen] {
            stage.showStones(text::of(held(), "/", needed()), isOpen && held() < needed());
        };
        showStones();
        // The same lambda draws the first count and each later one. It holds the stage by
        // reference, which is why it is tied to this view's scope.
        UserItemMgr::follow(scope(), heroes[heroId_].soulstone, showStones);
        stage.soulButton().onClicked([this] { onHsClicked(); }).setIsEnabled(isOpen);

        page.part<HeroTabs>("tabs").showHero(heroId_, HeroTabs::Mode::Preview, HeroTabs::SKL);
    }

    int held() const { return hero::soulStonesOf(heroId_); }
    // The price is that of the first star, at the quality that the store gives for this hero.
    int needed() const {
        return hero_soulstone::getBuySoulStoneNumByStar(heroId_, 1,
                                                        gHeroMgr->store.getQualityByHeroId(heroId_));
    }

    // Too few stones lead to their sources. With enough of them this screen only shows a message,
    // since it raises nothing itself.
    void onHsClicked() const {
        if (held() < needed()) return heroView::openSoulSources(heroId_, ACCESS_WAY::heroMainSoul);
        showMsg(hero::bolMaxStar(heroId_) ? "hero_tips11" : "Sdaytask_tips21");
    }

    const std::string heroId_;
};

const ViewRow<HeroNoOwnView> row{"app.hero.view.HeroNoOwnView", HeroNoOwn{"H7"}};

}  // namespace
