/*
 * Runs the wardrobe around one Choice, which starts as what the lord wears and changes with each
 * tap on a cell. showChoice carries it over to the check marks, the price and the buy button,
 * while the figure is given just the piece that a tap has changed. Saving and buying both send the
 * chosen ids through HLordFashionProxy. refershUI then redraws ownership and leaves the choice
 * alone; it needs the suits and the choice to be set up, so build calls it last.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/lord/FineryMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/fashion/FashionMessages.h"
#include "game/lord/fashion/HLordFashionCommand.h"
#include "game/lord/fashion/Wardrobe.h"
#include "game/lord/fashion/views/FashionPieceCell.h"
#include "game/lord/fashion/views/FashionSuitCell.h"
#include "game/lord/views/FashionCell.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

std::vector<FashionSuitOptions::Bonus> bonusesOf(int suit) {
    std::vector<FashionSuitOptions::Bonus> bonuses;
    // A suit without effects gives an empty list, and its cell then takes the narrower layout.
    for (const GearEffectText& effect : textsOf(wardrobeSuits[suit]))
        bonuses.push_back({_TC("buff_name_" + effect.buff), {"+" + withOneDecimal(effect.value)}});
    return bonuses;
}

/// The part of the figure at which a piece is worn.
FashionOptions optionsFor(int piece) {
    switch (fashion::siteOf(piece)) {
        case fashionSite::weapon:
            return {.dressSword = piece};
        case fashionSite::clothes:
            return {.dressClothes = piece};
        // Whatever is neither weapon nor clothes is taken for wings.
        default:
            return {.dressWing = piece};
    }
}

/// The wardrobe: the lord tries pieces on, buys them for diamonds and wears them.
class LordFashionView : public UiScreen<SHOW_LORDFASHIONVIEW> {
public:
    /// After a purchase the player keeps on what he has chosen, so that "Save" saves what he sees.
    void refershUI() override {
        for (FashionSuitCell* suit : suits_) suit->refresh();
        showChoice();
    }

private:
    void build() override {
        auto& page = add(Layout::load("lordFashion.layout"));
        page_ = &page;
        page.part<FrameLayout>("frame").closeButton().onClicked([] {
            _GSN(REMOVE_LORDFASHIONVIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        page.part<Label>("text_diamond").setText(_TC("castle_have"));
        page.part<QVButton>("btn_add").onClicked([] { gJumpEntryMgr->goTo("payDiamond"); });
        auto& allAttr = page.part<QVButton>("all_attr");
        allAttr.onClicked([&allAttr] { _GSN(SHOW_ALLATTRVIEW{allAttr, wardrobe::getAllAttr()}); });
        // The ids are gathered at the tap and not when the button is set up, so the choice of that
        // moment is sent.
        page.part<QVButton>("btn_save").onClicked([this] {
            _GPHP<HLordFashionProxy>()->saveMassage(chosenIds());
        });
        page.part<QVButton>("btn_buy").onClicked(
            [this] { _GPHP<HLordFashionProxy>()->buyMassage(chosenIds()); });
        figure_ = &page.part("figure").make<FashionCell>(FashionCell::ofPlayer());
        followDiamonds();
        createList();
        // Until here choice_ is a default one. The cells exist already, so the next call can mark
        // those that are worn.
        choice_ = wardrobe::Choice::ofWorn();
        refershUI();
    }

    void followDiamonds() {
        const auto show = [this] {
            page_->part<Label>("has_diamond_num").setText(Finished{text::of(gUser->getItem("D"))});
        };
        gUser->getUserInfo()["score"].bindUpdate(contentScope(),
                                                 [show](const std::string& code, const Data&) {
                                                     // The binding covers the whole score node, so
                                                     // changes of other codes are passed over.
                                                     if (code == "D") show();
                                                 });
        // Fills in the amount at once instead of waiting for the first change.
        show();
    }

    void createList() {
        suits_.clear();
        // The race is read off the lord's sword, and the suits are listed for that race alone.
        const int race = fashion::raceOf(gLordMgr->fashion.getLordFashionSword());
        for (const auto& [number, pieces] : wardrobe::getSuits(race)) {
            // Unlike the cell's defaults, these colours keep the title orange whether or not the
            // suit is complete, so completion shows in the bonus lines, which turn from grey to
            // green. With levels off, the pieces have no stars.
            auto suit = std::make_unique<FashionSuitCell>(FashionSuitOptions{.suit = number,
                                                                             .pieces = pieces,
                                                                             .bonuses = bonusesOf(number),
                                                                             .completeTitle = QVColor::orange,
                                                                             .completeBonus = QVColor::green,
                                                                             .showsLevels = false});
            for (FashionPieceCell* cell : suit->pieces())
                cell->onTap([this, cell, number] { chooseListener(*cell, number); });
            // Must come before the move below, which leaves suit empty. The cell itself stays at
            // its address, so this pointer and those in the tap handlers remain usable while the
            // list keeps the row.
            suits_.push_back(suit.get());
            page_->part<ListView>("listView").addRow(std::move(suit));
        }
    }

    void chooseListener(FashionPieceCell& cell, int suit) {
        // The number of owned pieces goes along because the panel takes 3 for a complete suit.
        _GSN(SHOW_ICONFASHIONVIEW{cell, gLordMgr->fashion.getOneSuitNum(suit)});
        const int piece = cell.piece();
        // The result tells whether the piece is on after the tap. If it was taken off, the figure
        // gets the default piece of the same race and site in its place.
        const bool isOn = choice_.tap(piece);
        figure_->setOptions(
            optionsFor(isOn ? piece : fashion::defaultPiece(fashion::raceOf(piece), fashion::siteOf(piece))));
        figure_->lordFashion();
        showChoice();
    }

    void showChoice() {
        // All suits are gone through, not just the tapped one, since a mark can move from one suit
        // to another.
        for (FashionSuitCell* suit : suits_)
            for (FashionPieceCell* cell : suit->pieces()) cell->setWorn(choice_.has(cell->piece()));
        const int need = choice_.countNeedDiamond();
        page_->part<Label>("need_diamond_num").setText(Finished{text::of(need)});
        // A choice that costs nothing leaves nothing to buy: a need of 0 turns the button off.
        page_->part<QVButton>("btn_buy").setIsEnabled(need > 0);
    }

    FashionPieces chosenIds() const {
        FashionPieces ids;
        for (const int piece : choice_.pieces()) ids.push_back(text::of(piece));
        return ids;
    }

    Layout* page_ = nullptr;
    FashionCell* figure_ = nullptr;
    // Owned by the list view; createList fills this in the order of the rows.
    std::vector<FashionSuitCell*> suits_;
    wardrobe::Choice choice_;
};

const ScreenRow<Mediator<LordFashionView, REMOVE_LORDFASHIONVIEW, UPDATE_LORDFASHIONVIEW>> row{
    ScreenTable::Common, 100};

}  // namespace
