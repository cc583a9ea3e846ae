/*
 * Feeds experience items to a hero from a page of tiles. A tap goes through pick, which hands over
 * to the view that asks for a number or to the one that offers the item; a hold sends feed
 * requests and leaves this view open. The outcome comes back as expUsed events, which update the
 * header, while the counts on the tiles follow the bag.
 */
#include "engine/layout/Layout.h"
#include "game/hero/HeroMgr.h"
#include "game/hero/upgrade/views/UpgradeParts.h"
#include "game/hero/upgrade/views/UseExpHeader.h"
#include "game/items/ItemAccessMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/shop/ItemSellTable.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/widgets/ExpBar.h"
#include "ui/widgets/Hold.h"
#include "ui/widgets/QVButton.h"

namespace {

bool isSold(const std::string& item) { return itemSell.find(item); }

/// The four experience items for a hero. A tap asks how many he gets; a hold feeds him at once.
class HeroUseExpView : public QVCommonFrame {
public:
    explicit HeroUseExpView(HeroUseExp arguments)
        : QVCommonFrame({.title = "word_use", .style = FRAME_STYLE::eMin}),
          arguments_(std::move(arguments)) {}

private:
    const HeroRecord* findHero() const { return gHeroMgr->store.find(arguments_.hero_id); }
    bool checkPrecondition() override { return findHero(); }

    void createBase() override {
        Layout& page = content().add(Layout::load("heroUseExp.layout"));
        header_ = &heroView::addExpHeader(page.part("header"), *findHero());
        for (const char* item : heroView::expItems) createTile(page.part(item), item);
        // The event is sent for whichever hero was fed, so those of other heroes are dropped here.
        gHeroMgr->events.expUsed.connect(scope(), [this](const HeroExpUsed& used) {
            if (used.hero_id == arguments_.hero_id) updateUseExpView(used);
        });
    }

    // The callbacks below copy the item's id. createBase passes a plain character string, so the
    // parameter refers to a temporary that is gone when the call returns, and a captured reference
    // would dangle.
    void createTile(Node& place, const std::string& item) {
        Layout& tile = place.add(Layout::load("heroExpTile.layout"));
        tile.part("icon").add(createIcon({.id = item}, {.skipEvent = true}));
        onClick(
            tile.part("touchArea"), [this, item] { pick(item); },
            [this, item](int count) {
                gHeroMgr->actions.feed(arguments_.hero_id, item, count, arguments_.callback);
            });
        tile.part<QVButton>("btnMore").onClicked([item] { gHeroMgr->openView(ItemAccess{item}); });
        // Tied to the tile's own scope, because the callback holds a reference to the tile. At a
        // count of 0 the number turns red, and the button for more appears if the item is sold.
        heroView::followBag(tile.scope(), [&tile, item] {
            const double count = gItemMgr->getItemById(item);
            auto& label = tile.part<Label>("count");
            label.setText(Finished{text::ofNumber(count)});
            label.setColor(count > 0 ? QVColor::ricewhite : QVColor::red);
            tile.part("btnMore").setVisible(count < 1 && isSold(item));
        });
    }

    // An item that is neither held nor sold does nothing on a tap. The next view is opened before
    // this one closes, as its arguments are read from this object.
    void pick(const std::string& item) {
        if (gItemMgr->getItemById(item) >= 1) {
            gHeroMgr->openView(HeroUseExp2{item, arguments_.hero_id, hero::getCapCount(*findHero(), item),
                                           arguments_.callback});
            onClose();
        } else if (isSold(item)) {
            gHeroMgr->openView(ItemAccess{item});
        }
    }

    void updateUseExpView(const HeroExpUsed& used) {
        constexpr float rise = 25;
        header_->portrait().setHeroLv(used.lv);
        header_->setLevel(used.lv);
        // Counts the events for this hero since the view opened, not the levels gained.
        header_->setUseCount(++clickItemTimes_, "x");
        // The level above comes from the event but these numbers come from the store, so the
        // record must be up to date by the time the event is sent.
        const auto [exp, span] = hero::getLvExpRate(*findHero());
        showLevelExp(header_->bar(), exp, span, used.lvUpNum > 0);
        if (used.lvUpNum == 0) return;
        // Quick feeding can gain levels again while the last text still floats; the old one is
        // taken away so that the two do not overlap.
        if (levelsGained_) levelsGained_->remove();
        levelsGained_ = header_->floatLevelsGained(used.lvUpNum, rise);
    }

    const HeroUseExp arguments_;
    UseExpHeader* header_ = nullptr;
    Weak<Node> levelsGained_;
    int clickItemTimes_ = 0;
};

const ViewRow<HeroUseExpView> row{"app.hero.view.HeroUseExpView", HeroUseExp{"H1"}};

}  // namespace
