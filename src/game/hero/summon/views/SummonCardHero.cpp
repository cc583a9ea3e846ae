/*
 * Plays the reveal of one hero as a chain in which each step starts the next: the drop ends by
 * asking for a tap, the tap moves him aside and unrolls the scroll, and the unrolled scroll brings
 * the button that closes the view. A hero who comes with a number to convert gets one more dialog
 * on top before the player can go on.
 */
#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/guide/GuideMessages.h"
#include "game/hero/HeroTable.h"
#include "game/hero/HeroViewMessages.h"
#include "game/hero/summon/SummonTables.h"
#include "game/hero/summon/views/SummonHeroScroll.h"
#include "game/hero/summon/views/SummonHeroTrans.h"
#include "game/hero/views/HeroViewTools.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Controls.h"
#include "ui/sound/MusicManager.h"
#include "ui/widgets/QVButton.h"

static HeroCardPlace placeOf(const std::string& id) {
    constexpr HeroCardPlace ofStandIns{480, 263, 257, 307};
    return heroView::hasPaintedBust(id) ? getHeroCardPlace(id) : ofStandIns;
}

/// Reveals a hero on the whole screen: he drops in under a flash, and at a tap he steps aside for the scroll
/// that tells about him.
class SummonCardHero : public BaseView {
public:
    explicit SummonCardHero(HeroCard card) : card_(std::move(card)) {}

private:
    void init() override {
        const Size screen = engine().screen();
        setSize(screen);
        // Every touch is claimed, so nothing beneath the view reacts. The flag is cleared as it is
        // read: taps during the drop do nothing, and a second tap can't start the scroll twice.
        onTouch([this](const Touch&) {
            if (std::exchange(waitsForTap_, false)) stepAside();
            return TouchAnswer::Claim;
        });
        page_ = &add(Layout::load("summonCardHero.layout"));
        for (const char* name : {"background", "light"}) {
            Node& picture = page_->part(name);
            // Each axis is stretched by itself to fill the screen: a picture 960 wide gets a
            // horizontal scale of 1.25 on a screen of 1200.
            picture.setScale({screen.width / picture.size().width, screen.height / picture.size().height});
        }
        page_->part("halo").run(act::forever(act::rotateBy(4, -360)));
        page_->part<QVButton>("btnOk").onClicked([this] { exitHandler(); });
        fillBanner();
        dropIn();
    }

    int quality() const { return heroes[card_.id].quality; }

    void fillBanner() {
        constexpr int bestWithBanner = 3;
        // Qualities above 3 have no such picture and leave the part empty.
        if (quality() <= bestWithBanner)
            page_->part("kind").make<Sprite>(_S(text::of("hero_kind_", quality(), "_%s.png")));
        page_->part<Label>("names.name").setText(_T("hero_name_" + card_.id));
        page_->part<Label>("names.title").setText(_TB("hero_title_" + card_.id));
        page_->part<LayoutBox>("names").layOut();
    }

    void dropIn() {
        if (gLanguage->isSimplifiedChinese()) gMusic->playEffect(card_.id + ".mp3");
        page_->part("flash").run(act::sequence(
            {act::scaleBy(0.3f, {15, 15}), act::wait(0.4f), act::fadeOut(0.3f), act::remove()}));

        auto& bust = page_->part<Sprite>("bust");
        bust.setPicture(engine().pictures().get("hero_img_" + card_.id, "bust_default.png"));
        // He starts a whole bust height above the top edge, out of sight while the flash plays.
        bust.setPosition({0, size().height + bust.size().height});
        const HeroCardPlace place = placeOf(card_.id);
        // The wait of 1 second matches the flash, which takes 0.3 + 0.4 + 0.3. He lands at 1.15
        // seconds, and the tap is asked for at 1.45.
        bust.run(act::sequence({act::wait(1), act::moveTo(0.15f, {place.prex, place.preY}), act::wait(0.3f),
                                act::call([this] { askForTap(); })}));
    }

    void askForTap() {
        constexpr float rise = 15;
        Node& banner = page_->part("banner");
        const Vec2 place = banner.position();
        const float seconds = quality() == 2 || quality() == 3 ? 0.05f : 0.2f;
        // The banner is moved one screen width to the right before it is shown, so it never blinks
        // at its final place. It slides in 15 lower and rises as it arrives.
        banner.run(act::sequence(
            {act::place(place + Vec2{size().width, -rise}), act::show(), act::moveTo(seconds, place)}));

        Node& prompt = page_->part("tapToContinue");
        prompt.setVisible(true);
        prompt.run(act::forever(act::sequence({act::fadeIn(1), act::fadeOut(1)})));
        // From here on a tap counts, even while the banner is still sliding in.
        waitsForTap_ = true;
        gControls->registerControlID("btn_tavern_click_continue", {prompt});
    }

    // Runs once, from the first tap after the prompt. The bust shrinks and moves while light and
    // halo fade, and the scroll unrolls at the same time.
    void stepAside() {
        for (const char* name : {"tapToContinue", "banner"}) page_->part(name).setVisible(false);
        tell(ClickSummonCardHeroContine{card_.id});
        const HeroCardPlace place = placeOf(card_.id);
        page_->part("bust").run(
            act::together({act::scaleTo(0.3f, 0.9f), act::moveTo(0.3f, {place.lastX, place.lastY})}));
        page_->part("light").run(act::fadeOut(1));
        page_->part("halo").run(act::fadeOut(0.5f));
        auto& scroll = page_->part("scrollPlace").make<SummonHeroScroll>(card_.id);
        scroll.unroll([this, &scroll] { onUnrolled(scroll); });
    }

    void onUnrolled(SummonHeroScroll& scroll) {
        constexpr int aboveAll = 50;
        // The button appears only now, so the player can't leave through it before the scroll is
        // open.
        Node& ok = page_->part("btnOk");
        ok.setVisible(true);
        gControls->registerControlID("btn_tavern_confirm", {ok});
        // Without a number there is nothing to convert and the button is all that is left to do.
        // Otherwise `convert` runs before the dialog opens, which takes over the scroll's
        // description.
        if (!card_.num) return;
        if (card_.convert) card_.convert();
        showDialog(std::make_unique<SummonHeroTrans>(*card_.num, scroll.description()), this, aboveAll);
    }

    /// The card is gone before its caller goes on, so that a next hero gets a new one.
    void exitHandler() {
        tell(ClickSummonCardHeroComfirmBtn{card_.id});
        // The callback is moved out first, because removing the view may destroy it along with
        // `card_`. After the removal only the local copy may be used.
        const auto close = std::exchange(card_.close, {});
        gSceneMgr->getScene().removeView(*this);
        if (close) close();
    }

    HeroCard card_;
    Layout* page_ = nullptr;
    bool waitsForTap_ = false;
};

static const ViewRow<SummonCardHero> row{"app.city.view.summon.SummonCardHero", HeroCard{.id = "H7"}};
