/*
 * Shows one soldier kind with its basic attributes. build() checks that the kind exists, sets
 * page_ and connects the buttons, then leaves the drawing to refershUI(), which can be run again
 * on the same page. Dismissal is passed on to a screen of its own.
 */
#include "base/Log.h"
#include "engine/layout/Layout.h"
#include "game/army/SoldierAttributes.h"
#include "game/army/SoldierMessages.h"
#include "game/army/SoldierStock.h"
#include "game/army/SoldierTable.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/army/views/SoldierParts.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// One kind of soldier: how many the player has, what they are worth, and the way to their dismissal.
class SoldierInfoView : public UiScreen<SHOW_SOLDIERINFOVIEW> {
public:
    void refershUI() override {
        constexpr std::size_t battleFigures = 6;
        const SoldierRow& row = soldier::getConfigById_Lv(id());
        page_->part<FrameLayout>("frame").title().setText(soldierName(id()));
        page_->part<Label>("nameLabel").setText(soldierName(id()));
        showFigure(page_->part("picBg"), id());
        // This sum includes the wounded, so it can be higher than the number offered for
        // dismissal.
        page_->part<Label>("numLabel").setText(Finished{text::of(stock::of(id()).sum)});
        // Six attributes in two columns make three lines before the blank row.
        showFigures(*page_, row, basicAttributes(row), battleFigures);
    }

private:
    const std::string& id() const { return options().soldier_id; }

    void build() override {
        // For "S1" the key is "S1_1". Without that row the screen removes itself before page_ is
        // set, so refershUI() must not run on it.
        if (!soldiers.find(id() + "_1")) {
            log::warn("the soldier ", id(), " has no row");
            return removeUI();
        }
        page_ = &add(Layout::load("soldierInfoView.layout"));
        page_->part<QVButton>("btnClose").onClicked([] { _GSN(REMOVE_SOLDIERINFOVIEW{}); });
        page_->part<QVButton>("fireBtn").onClicked([this] { offerDismissal(); });
        refershUI();
    }

    /// Neither the wounded nor those who are away can be dismissed here.
    void offerDismissal() const {
        const int standing = stock::of(id()).currentCanUseNum();
        if (standing <= 0) return showMsg("word_nSoldiersFired");
        _GSN(SHOW_FIRESOLDIERVIEW{id(), standing});
    }

    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<SoldierInfoView, REMOVE_SOLDIERINFOVIEW, UPDATE_SOLDIERINFOVIEW>> row{
    ScreenTable::City, 3, {"S1"}};
