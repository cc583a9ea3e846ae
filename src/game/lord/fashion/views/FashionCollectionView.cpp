/*
 * Puts two tabs into one framed dialog and gives both pages the same FashionChoice by reference,
 * so that a choice made on one is known to the other. Taps on the tab bar, and the calls of
 * onTabBtnClicked below, lead to onTabBarClicked, which makes a page when it is first needed and
 * afterwards only shows or hides it. A request for strengthening, at the first opening or a later
 * one, goes through openStrengthening, which turns to the collection when the piece isn't owned.
 */
#include "base/Text.h"
#include "game/lord/SwordWatcher.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/fashion/FashionChoice.h"
#include "game/lord/fashion/views/FashionCollection.h"
#include "game/lord/fashion/views/FashionStrength.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTabBar.h"

namespace {

/// The lord's fashions by their suits, with a tab for the collection and one for strengthening.
class FashionCollectionView : public QVCommonFrame {
public:
    explicit FashionCollectionView(LordFashion opening)
        : QVCommonFrame(
              {.title = "word_lordFashion", .style = FRAME_STYLE::eBig, .subContSize = {0, tabHeight}}),
          opening_(std::move(opening)) {}

private:
    enum Tab { pokedex = 1, streng = 2 };
    static constexpr float tabHeight = 40, tabsWidth = 869;

    void createBase() override {
        watchSword(*this);
        tabs_ = &content().add(
            createTabBar({.data = {{"word_pokedex"}, {"word_strengthen"}}, .size = {tabsWidth, tabHeight}}));
        tabs_->setPosition({0, content().size().height - tabHeight});
        tabs_->getBtnByIndex(pokedex).setName("tabCollection");
        tabs_->getBtnByIndex(streng).setName("tabStrengthen");
        tabs_->tabClicked.connect(scope(), [this](int tab) { onTabBarClicked(tab); });
        gLordMgr->fashion.college_suit_fashion.connect(scope(),
                                                       [this] { collection_->createPokedexRightView(); });
        // The signal can come while only the collection has been made, so the page is tested
        // first.
        gLordMgr->fashion.strengthened.connect(scope(), [this](int) {
            if (strength_) strength_->createAction();
        });
    }

    void onEnter() override {
        QVCommonFrame::onEnter();
        // A later entry finds the pages made and leaves the tab and the choice as they were.
        if (collection_) return;
        // The collection is chosen even when strengthening was asked for, so that collection_ is
        // set whichever tab ends up in front.
        tabs_->onTabBtnClicked(pokedex);
        if (opening_.tab == streng) openStrengthening(opening_.fashion_id);
    }

    void onOpenedAgain(const ViewArguments& arguments) override {
        const auto& again = arguments.as<LordFashion>();
        if (again.tab == streng) openStrengthening(again.fashion_id);
    }

    void onTabBarClicked(int tab) {
        if (!collection_) collection_ = &content().make<FashionCollection>(choice_);
        if (tab == streng && !strength_) strength_ = &content().make<FashionStrength>(choice_);
        collection_->setVisible(tab == pokedex);
        if (strength_) strength_->setVisible(tab == streng);
        // A change to this tab chooses a piece by itself, so a caller that wants another one has
        // to choose it afterwards.
        if (tab == streng) chooseToStrengthen(gLordMgr->fashion.getLordFashionSmall());
    }

    void chooseToStrengthen(int piece) {
        choice_.chooseToStrengthen(piece);
        strength_->scrollToChosen();
    }

    /// Also the way back from where stones and cloth are found. What the lord doesn't own yet is in the
    /// collection.
    void openStrengthening(const std::string& piece) {
        const LordDress& dress = gLordMgr->fashion;
        // An id that isn't a whole number falls back to the same piece that a tap on the tab would
        // choose.
        const int id = static_cast<int>(text::toWhole(piece).value_or(dress.getLordFashionSmall()));
        if (!dress.bolHaveLordFashion(id)) return tabs_->onTabBtnClicked(pokedex);
        tabs_->onTabBtnClicked(streng);
        // Must follow the change of tab, which makes strength_ and has just chosen a piece of its
        // own.
        chooseToStrengthen(id);
    }

    const LordFashion opening_;
    FashionChoice choice_;
    QVTabBar* tabs_ = nullptr;
    FashionCollection* collection_ = nullptr;  ///< made, like the other one, when its tab is first chosen
    FashionStrength* strength_ = nullptr;
};

const ViewRow<FashionCollectionView> row{"app.View.Fashion.LordFashionView", LordFashion{}};

}  // namespace
