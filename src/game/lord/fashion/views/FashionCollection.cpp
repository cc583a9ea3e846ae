/*
 * Runs the tab on which the lord tries on, saves and buys pieces. A touch goes to the shared
 * FashionChoice, whose signal redraws figure, marks, save button and price. Saving and buying go
 * through LordDress, and the tab learns of the result from the lord's record: "fashionNum" for a
 * new piece, `strengthened` for a level, the bag for cloth. No method here books a purchase
 * itself.
 */
#include "game/lord/fashion/views/FashionCollection.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/widgets/ListView.h"
#include "game/activity/ActivityMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/LordInfo.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/fashion/FashionMessages.h"
#include "game/lord/fashion/FashionTables.h"
#include "game/lord/fashion/views/FashionFigure.h"
#include "game/lord/fashion/views/FashionPieceCell.h"
#include "game/lord/fashion/views/FashionSuitCell.h"
#include "game/lord/fashion/views/FashionTouch.h"
#include "game/shop/ShopMessages.h"
#include "game/update/MissingPackage.h"
#include "ui/prompts/Prompts.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr const char* cloth = "FS4";  ///< in which pieces are paid

/// The first entry of what a piece costs in items; 0 without one.
std::pair<std::string, int> itemCostOf(int piece) {
    const auto& cost = fashions[piece].need_item;
    return cost.empty() ? std::pair<std::string, int>{} : cost.front();
}

// Lists all attributes, including those to which the suit adds 0.
std::vector<FashionSuitOptions::Bonus> bonusesOf(int suit) {
    std::vector<FashionSuitOptions::Bonus> bonuses;
    for (const auto& [name, value] : lordAttributes)
        bonuses.push_back({_T(name), {text::of("+", fashionSuits[suit].*value)}});
    return bonuses;
}

}  // namespace

FashionCollection::FashionCollection(FashionChoice& choice)
    : choice_(choice), page_(add(Layout::load("fashionCollection.layout"))) {
    // Creates the figure, so it has to run before showFigure(). The right side marks its own
    // cells, which is why showChoice() isn't called again below.
    createPokedexLeftView();
    createPokedexRightView();
    choice_.changed.connect(scope(), [this] {
        showFigure();
        showChoice();
        showSave();
        showPrice();
    });
    // LordDress sets this field when it books a bought piece, so the cells and the price follow
    // without a callback from the purchase.
    lordInfo().bindEvent(scope(), "fashionNum", [this](const std::string&, const Data&) {
        refreshSuits();
        showSave();
        showPrice();
    });
    gLordMgr->fashion.strengthened.connect(scope(), [this](int) { refreshSuits(); });
    UserItemMgr::follow(scope(), cloth, [this] { showPrice(); });
    showFigure();
    showSave();
    showPrice();
}

void FashionCollection::createPokedexLeftView() {
    figure_ = &page_.part("figure").make<FashionFigure>();
    page_.part<QVButton>("btnAttributes").onClicked([this] { tellSummary(); });
    page_.part<Label>("caption").setText(_TC("castle_have"));
    page_.part<QVButton>("btnAdd").onClicked([] { openSourceOf(cloth, 0); });
    page_.part<QVButton>("btnSave").onClicked([this] { save(); });
    page_.part<QVButton>("btnBuy").onClicked([this] { buy(); });
}

void FashionCollection::createPokedexRightView() {
    auto& list = page_.part<ListView>("list");
    list.removeRows();
    // These pointers refer to cells in the rows just removed and must not outlive them.
    suits_.clear();
    for (const int suit : gLordMgr->fashion.getHasAndUnlockSuit()) {
        auto cell = createSuit(suit);
        // Noted before the list takes over the cell; `suits_` owns nothing.
        suits_.push_back(cell.get());
        list.addRow(std::move(cell));
    }
    showChoice();
}

// The first piece decides for the whole suit: if it has a sale time, the suit shows that end and
// all its pieces are marked as limited. A suit without pieces counts as unlimited.
std::unique_ptr<FashionSuitCell> FashionCollection::createSuit(int suit) {
    auto cell = std::make_unique<FashionSuitCell>(
        FashionSuitOptions{.suit = suit, .pieces = piecesOfSuit(suit), .bonuses = bonusesOf(suit)});
    const auto sale =
        cell->pieces().empty() ? std::nullopt : LordDress::saleOf(cell->pieces().front()->piece());
    if (sale) cell->showEndOfSale(sale->end);
    for (FashionPieceCell* piece : cell->pieces()) {
        if (sale) piece->markAsLimited();
        constexpr float hold = 0.3f;
        onFashionTouch(*piece, hold, [this, piece] { onTouch(*piece); });
    }
    return cell;
}

void FashionCollection::onTouch(FashionPieceCell& cell) {
    // The touch ends here if the download is opened for a piece outside the first package.
    // Otherwise the piece is tapped as usual.
    if (!fashion::isInFirstPackage(cell.piece()) && openPackageDownload()) return;
    choice_.tap(cell.piece());
}

// Updates the cells already listed. A suit that has newly become available appears only with
// createPokedexRightView().
void FashionCollection::refreshSuits() {
    for (FashionSuitCell* suit : suits_) suit->refresh();
}

void FashionCollection::showFigure() {
    figure_->wear(choice_.at(fashionSite::weapon), choice_.at(fashionSite::clothes),
                  choice_.at(fashionSite::wing));
}

void FashionCollection::showChoice() {
    for (FashionSuitCell* suit : suits_)
        for (FashionPieceCell* cell : suit->pieces()) {
            // Just the piece touched last is selected, while each chosen piece is marked as worn,
            // whether it has been saved or not.
            cell->setSelected(cell->piece() == choice_.last());
            cell->setWorn(choice_.isChosen(cell->piece()));
        }
}

void FashionCollection::showSave() { page_.part<QVButton>("btnSave").setIsEnabled(choice_.canSave()); }

// Shows the price of the piece touched last. With no piece, or one that he owns, the price is
// hidden and the buy button disabled; the held cloth is shown regardless.
void FashionCollection::showPrice() {
    const int piece = choice_.last();
    const FashionRow& row = fashions[piece];
    const bool canBuy = piece != 0 && !gLordMgr->fashion.bolHaveLordFashion(piece);
    const int count = itemCostOf(piece).second;
    const double held = gItemMgr->getItemById(cloth);
    page_.part<Label>("held").setText(Finished{text::of(held)});
    page_.part<LayoutBox>("owned").layOut();

    page_.part("price").setVisible(canBuy);
    // Diamonds appear only for a piece that is sold directly and costs some; the cloth part
    // depends on its own count.
    const bool hasDiamonds = row.buy == 1 && row.price > 0;
    for (const char* part : {"diamond", "diamonds"}) page_.part(part).setVisible(hasDiamonds);
    page_.part<Label>("diamonds").setText(Finished{text::of(row.price)});
    for (const char* part : {"cloth", "cloths"}) page_.part(part).setVisible(count > 0);
    page_.part<Label>("cloths").setText(Finished{text::of(count)});
    // Holding 800 with a count of 850 gives red; exactly 850 is enough and gives green.
    page_.part<Label>("cloths").setColor(held < count ? QVColor::red : QVColor::green);
    page_.part<LayoutBox>("price").layOut();
    page_.part<QVButton>("btnBuy").setIsEnabled(canBuy);
}

// Builds one markup text: a heading, then a line for each attribute with its name and sum in their
// own colours. The sums come from LordDress and so cover owned pieces, not those being tried on.
void FashionCollection::tellSummary() {
    const auto coloured = [](const char* color, const std::string& markup) {
        return text::of("<font color='", color, "'>", markup, "</font>");
    };
    std::string lines = coloured("#ffe8c0", _TM("word_fashionSummary").text);
    const LordBonus sum = gLordMgr->fashion.getAllAttrByFashion();
    for (const auto& [name, value] : lordAttributes)
        lines += text::of("<br/>", coloured("#b1a401", _TM(name).text), " ",
                          coloured("#00ff00", text::of("+", sum.*value)));
    gTips->show(
        {.data = LabelTips{.label = Finished{lines}, .isMarkup = true}, .obj = page_.part("btnAttributes")});
}

void FashionCollection::save() {
    // Disabled at once, so that a second click can't send the same request while the first is
    // under way. The undo asks canSave() again instead of simply enabling the button.
    page_.part<QVButton>("btnSave").setIsEnabled(false);
    gLordMgr->fashion.setLordFashion(choice_.toSave(), Undo(scope(), [this] { showSave(); }));
}

// Sorts out the pieces that can't be bought here before any price is shown: a closed sale gives a
// message, and a piece not sold directly leads to the first payment gift. For the rest the dialog
// opens, and pay() follows once the player agrees.
void FashionCollection::buy() {
    const int piece = choice_.last();
    if (const auto sale = LordDress::saleOf(piece); sale && !sale->isOpen()) return showMsg("msg_code_713");
    if (fashions[piece].buy != 1) {
        gLordMgr->openView(FirstPayGift{});
        return;
    }
    const auto [code, count] = itemCostOf(piece);
    gLordMgr->openView(FashionBuy{.id = piece,
                                  .price = double(fashions[piece].price),
                                  .id2 = code,
                                  .price2 = count,
                                  .callback = [self = Weak<FashionCollection>(*this)](int id, int) {
                                      if (self) self->pay(id);
                                  }});
}

// Checks diamonds first, then cloth, and leads the player to a source of whichever is short. The
// request goes out only if both suffice, and nothing is deducted here.
void FashionCollection::pay(int piece) {
    if (!gUser->checkItem("D", fashions[piece].price)) {
        gLordMgr->openView(ChargeMain{});
        return showMsg("msg_code_2");
    }
    if (gItemMgr->getItemById(cloth) < itemCostOf(piece).second) {
        showMsg("msg_code_9");
        return openSourceOf(cloth, piece);
    }
    gLordMgr->fashion.buyLordFashion(piece);
}
