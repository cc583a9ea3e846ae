/*
 * Shows a normal and a golden egg, each with its price in hammers, and plays the breaking when the
 * manager answers a smash. The table eggs ties the type sent to the manager to a layout part, an
 * animation and a hammer, so one loop sets up both. A tap on btnSmash goes through smash to
 * breakEgg, and the answer goes to showBreaking, which opens the prizes only when the animation is
 * done. The hammer counts come from two sources, so refresh is connected to both.
 */
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/activity/theme/ThemeActivityMgr.h"
#include "game/activity/theme/ThemeMessages.h"
#include "game/activity/theme/views/ThemeHead.h"
#include "game/activity/theme/views/ThemePages.h"
#include "game/activity/theme/views/eggLogView.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/items/UserItemMgr.h"
#include "ui/effects/AnimationManager.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

namespace {

// The part name also goes into the picture names: "gold" gives theme_egg_gold.png and
// theme_egg_box_gold.png. The layout must have a part of the same name.
struct Egg {
    int type;
    const char *part, *animation, *hammer;
};
constexpr Egg eggs[] = {{1, "normal", "breakNormalEgg", theme::silverHammer},
                        {2, "gold", "breakGoldEgg", theme::goldHammer}};

/// Two eggs, which the player smashes with hammers for what is in them.
class ThemeEggPage : public Node {
public:
    ThemeEggPage() : page_(add(Layout::load("themeEggs.layout"))) {
        showThemeBanner(page_, "themact_pic_4");
        // An end that is not set counts as 0. listThemeEntries offers the page only while both
        // start and end are set and the present lies between them.
        countDownTo(page_.part<Label>("time.left"), gThemeActivityMgr->info().eggs_end.value_or(0),
                    {.days = CountDownDays::Always});
        page_.part<LayoutBox>("time").layOut();
        page_.part<QVButton>("btnAdd").onClicked([] {
            constexpr int purchase = 7;
            gJumpEntryMgr->accessRoute(purchase, {.item = theme::goldHammer});
        });
        Node& link = page_.part("btnLog");
        link.onTap([this, &link] {
            gThemeActivityMgr->getEggLog(
                {scope(), [&link](const std::vector<SmashedEgg>& log) { eggLogView::pop(log, link); }});
        });
        for (const Egg& egg : eggs) {
            auto& place = page_.part<Layout>(egg.part);
            place.part<Sprite>("egg").setPicture(text::of("theme_egg_", egg.part, ".png"));
            place.part<QVButton>("btnPrizes")
                .setImage(PushButton::State::Normal, text::of("theme_egg_box_", egg.part, ".png"));
            showThemeCount(place, "price", _TC("word_consumption"), egg.hammer, theme::hammersPerEgg);
            // Holding a reference to egg is fine here, as eggs is a constant of the file and
            // outlives the page and its handlers.
            place.part<QVButton>("btnSmash").onClicked([this, &egg] { smash(egg); });
            place.part<QVButton>("btnPrizes").onClicked([type = egg.type] {
                gThemeActivityMgr->openView(EggPrizes{type});
            });
        }
        gThemeActivityMgr->changed.connect(scope(), [this] { refresh(); });
        // Golden hammers are counted by the item manager and silver ones by the activity's record,
        // so the manager's changed signal alone would not cover both.
        UserItemMgr::follow(scope(), theme::goldHammer, [this] { refresh(); });
        refresh();
    }

private:
    void refresh() {
        const ThemeCoins& coins = gThemeActivityMgr->info().state.coins;
        // No entry for silver hammers means that the player has none, so 0 is shown.
        const auto silver = coins.find(theme::silverHammer);
        showThemeCount(page_, "silver", _TC("word_CurrentOwned"), theme::silverHammer,
                       silver == coins.end() ? 0 : silver->second);
        showThemeCount(page_, "golden", Finished{}, theme::goldHammer,
                       gItemMgr->getItemById(theme::goldHammer));
    }

    void smash(const Egg& egg) {
        gThemeActivityMgr->breakEgg(
            egg.type, {scope(), [this, &egg](const Amounts<double>& reward) { showBreaking(egg, reward); }});
    }

    void showBreaking(const Egg& egg, const Amounts<double>& reward) {
        // What flies in with the answer tells the prize too soon.
        gThemeActivityMgr->removeView<GainReward>();
        // The sheet has the name of the animation and is loaded before the animation is asked for.
        engine().pictures().loadSheet(egg.animation);
        auto& place = page_.part<Layout>(egg.part);
        Node& whole = place.part("egg");
        // The whole egg gives way to the shells and comes back in done, ready for the next smash.
        whole.setVisible(false);
        // The reward is copied into done, which runs after this call has ended, when the reference
        // may no longer be valid.
        place.part("shells").add(
            gAnimation->getPlayAnimationOnce(egg.animation, {.rate = 0.1f, .done = [&whole, reward] {
                                                                 whole.setVisible(true);
                                                                 // One view is opened for each item, through
                                                                 // openViewSeq: a reward of two codes makes two calls
                                                                 // with one pair each.
                                                                 for (const auto& [code, count] : reward)
                                                                     showPrize(code, count);
                                                             }}));
    }

    static void showPrize(const std::string& code, double count) {
        gSceneMgr->getScene().openViewSeq(GainReward{Data::map({{code, count}})});
    }

    Layout& page_;
};

}  // namespace

std::unique_ptr<Node> createThemeEggPage() { return std::make_unique<ThemeEggPage>(); }
