/*
 * Asks for a number of experience items and previews their effect. ItemCountPanel holds the
 * number; each change of it runs through preview into the header, and confirming closes the view
 * and sends the number together with the level that was previewed for it.
 */
#include "game/hero/HeroMgr.h"
#include "game/hero/upgrade/views/UpgradeParts.h"
#include "game/hero/upgrade/views/UseExpHeader.h"
#include "game/items/UserItemMgr.h"
#include "game/items/views/ItemCountPanel.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/prompts/Prompts.h"

#include <algorithm>

namespace {

/// Asks how many of an experience item a hero gets, and shows ahead where they would bring him.
class HeroUseExpView2 : public QVCommonFrame {
public:
    explicit HeroUseExpView2(HeroUseExp2 arguments)
        : QVCommonFrame({.title = "word_use", .style = FRAME_STYLE::eMin}),
          arguments_(std::move(arguments)) {}

private:
    const HeroRecord* findHero() const { return gHeroMgr->store.find(arguments_.hero_id); }
    bool checkPrecondition() override { return findHero(); }

    void createBase() override {
        const int held = int(gItemMgr->getItemById(arguments_.id));
        // The suggested number is limited by what is held: with 5 held, a suggestion of 2 gives 2,
        // one of 12 gives 5, and none at all gives 5. Comparing in 64 bits keeps a large
        // suggestion intact until it is cut down.
        const int start = int(std::min<std::int64_t>(arguments_.num.value_or(held), held));
        auto& panel = content().make<ItemCountPanel>(
            "heroUseExpCount.layout", arguments_.id,
            ItemCountOptions{.first = start, .most = held, .cap = start, .countCaption = "castle_number"});
        panel.page().part("thumb").setTouchable(panel.count() > 0);
        // Set before the listeners are connected, since showAhead writes to it.
        header_ = &heroView::addExpHeader(panel.page().part("header"), *findHero());
        panel.changed.connect(scope(), [this](int count) { showAhead(count); });
        panel.confirmed.connect(scope(), [this](int count) { use(count); });
        // The starting number was set before the listener was connected, so its preview is asked
        // for by hand.
        showAhead(panel.count());
        if (panel.count() == 0) showMsg("practice_heroClassMAX");
    }

    HeroLevel preview(int count) const { return hero::previewExp(*findHero(), arguments_.id, count); }

    void showAhead(int count) const {
        const HeroLevel after = preview(count);
        // The header takes gains and not totals: from level 10 to 12 it gets 2.
        header_->showAhead(after.lv - findHero()->lv, after.exp - findHero()->exp);
    }

    void use(int count) {
        onClose();
        gHeroMgr->actions.lvUpByExpItem(arguments_.hero_id, {arguments_.id, count, preview(count)},
                                        arguments_.callback);
    }

    const HeroUseExp2 arguments_;
    UseExpHeader* header_ = nullptr;
};

const ViewRow<HeroUseExpView2> row{"app.hero.view.HeroUseExpView2", HeroUseExp2{"EXPH3", "H3", 2}};

}  // namespace
