/*
 * Lists the unlocked suits and shows level, attributes and cost of the piece chosen for
 * strengthening. The page keeps no copy of the choice: a tap writes it to the shared
 * FashionChoice, whose signals call refresh, and refresh redraws cells and details from there and
 * from gLordMgr. Piece 0 means that nothing is chosen, and the details have a case for it. When
 * suits are added, createList has to run before refresh, which walks through suits_.
 */
#include "game/lord/fashion/views/FashionStrength.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/hero/views/HeroViewTools.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/LordInfo.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/fashion/FashionTables.h"
#include "game/lord/fashion/views/FashionPieceCell.h"
#include "game/lord/fashion/views/FashionSuitCell.h"
#include "game/lord/fashion/views/FashionTouch.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr const char* stone = "FS2";
constexpr int starPlaces = 5;

}  // namespace

FashionStrength::FashionStrength(FashionChoice& choice)
    : choice_(choice),
      page_(add(Layout::load("fashionStrength.layout"))),
      list_(addListIn(page_.part("list"), {0, 4})) {
    for (const auto& [name, value] : lordAttributes) {
        Layout& line = page_.part("attributes").add(Layout::load("fashionAttribute.layout"));
        line.setName(name);
        // The line just added is already counted, so with no other children the first lies at 0,
        // the second at -28 and the third at -56.
        line.setPosition({0, -28 * float(page_.part("attributes").children().size() - 1)});
        line.part<Label>("name").setText(name);
    }
    page_.part<QVButton>("btnStrengthen").onClicked([this] { strengthen(); });
    page_.part<QVButton>("btnAdd").onClicked([this] { openSourceOf(stone, choice_.toStrengthen()); });
    page_.part<LayoutBox>("help").layOut();

    // Runs before the signals are connected, so a choice made in here doesn't call refresh yet;
    // the refresh at the end of the constructor shows it.
    createList();
    choice_.strengthenChanged.connect(scope(), [this] { refresh(); });
    choice_.changed.connect(scope(), [this] { refresh(); });
    lordInfo().bindEvent(scope(), "openNewSuit", [this](const std::string&, const Data&) {
        createList();
        refresh();
    });
    // The number of stones held enters the cost and decides whether the button can be used, so a
    // change in it redraws the page.
    UserItemMgr::follow(scope(), stone, [this] { refresh(); });
    refresh();
}

void FashionStrength::createList() {
    // These are bare pointers to cells that the list owns. They are dropped before the list is
    // filled anew, and createSuit notes the new ones.
    suits_.clear();
    list_.initWithArray(gLordMgr->fashion.getUnlockSuitDress(),
                        [this](int suit) { return createSuit(suit); });
    // Relies on initWithArray having called createSuit by now. A piece is chosen only if none is
    // yet, so that a newly opened suit doesn't move the player's choice.
    if (choice_.toStrengthen() == 0 && !suits_.empty() && !suits_.front()->pieces().empty())
        choice_.chooseToStrengthen(suits_.front()->pieces().front()->piece());
}

std::unique_ptr<FashionSuitCell> FashionStrength::createSuit(int suit) {
    auto cell =
        std::make_unique<FashionSuitCell>(FashionSuitOptions{.suit = suit, .pieces = piecesOfSuit(suit)});
    for (FashionPieceCell* piece : cell->pieces()) {
        constexpr float hold = 0.5f;
        onFashionTouch(*piece, hold, [this, piece] { choice_.chooseToStrengthen(piece->piece()); });
    }
    // The pointer has to be noted before the cell is handed over, as the list owns it from then
    // on.
    suits_.push_back(cell.get());
    return cell;
}

// Rows of the list are whole suits, so it scrolls to the suit that has the piece. If no suit has
// it, the list stays where it is.
void FashionStrength::scrollToChosen() {
    for (const FashionSuitCell* suit : suits_)
        for (const FashionPieceCell* cell : suit->pieces())
            if (cell->piece() == choice_.toStrengthen())
                list_.scrollToNode(*suit, QVScrollList::Place::Bottom);
}

void FashionStrength::refresh() {
    for (FashionSuitCell* suit : suits_) {
        suit->refresh();
        for (FashionPieceCell* cell : suit->pieces()) {
            cell->setSelected(cell->piece() == choice_.toStrengthen());
            cell->setWorn(choice_.isChosen(cell->piece()));
        }
    }
    const int piece = choice_.toStrengthen();
    page_.part("icon").setVisible(piece != 0);
    if (piece != 0) page_.part<Sprite>("icon").setPicture(fashion::iconOf(piece));
    showStars(gLordMgr->fashion.getFashionStrengById(piece));
    showAttributes();
    showCost();
}

/// From the sixth level on the stars begin anew in blue.
void FashionStrength::showStars(int level) {
    constexpr float apart = 36;
    Node& stars = page_.part("stars");
    stars.removeChildren();
    if (choice_.toStrengthen() == 0) return;
    const bool isBlue = level > starPlaces;
    // Level 7 gives 7 - 5 = 2 blue stars and three unlit ones; level 5 isn't blue yet and has all
    // five lit.
    const int lit = isBlue ? level - starPlaces : level;
    // Taking 2 from the index centres the five places on the node, from -72 over 0 to 72.
    for (int star = 0; star < starPlaces; ++star)
        stars
            .make<Sprite>(star >= lit ? "star_com_nor.png"
                          : isBlue    ? "star_com_blue_light.png"
                                      : "star_com_light.png")
            .setPosition({apart * (float(star) - 2), 0});
}

void FashionStrength::showAttributes() {
    const int piece = choice_.toStrengthen(), level = gLordMgr->fashion.getFashionStrengById(piece);
    // Row level + 1 is read below only when this is false, so getNextStep has to report
    // HigherLimit at the last row of fashionLevels.
    const bool isAtLimit = gLordMgr->fashion.getNextStep(piece) == FashionStep::HigherLimit;
    for (const char* part : {"nextTitle", "arrow"}) page_.part(part).setVisible(piece != 0 && !isAtLimit);
    // Each value is a pointer to a member, so one loop can read the same attribute from the
    // current row and from the next.
    for (const auto& [name, value] : lordAttributes) {
        const auto& line = page_.part<Layout>(name);
        line.part<Label>("now").setText(Finished{piece == 0 ? "" : text::of(fashionLevels[level].*value)});
        line.part<Label>("next").setText(
            Finished{piece == 0 || isAtLimit ? "" : text::of(fashionLevels[level + 1].*value)});
    }
}

void FashionStrength::showCost() {
    const int piece = choice_.toStrengthen();
    const FashionStep step = gLordMgr->fashion.getNextStep(piece);
    const bool isAtLimit = step == FashionStep::HigherLimit;
    page_.part("note").setVisible(piece == 0 || isAtLimit);
    page_.part<Label>("note").setText(piece == 0 ? "fashion_choice" : "msg_code_118");
    page_.part("cost").setVisible(piece != 0 && !isAtLimit);
    // From here on there is a piece and a level above its own, which the lookup of the next row
    // needs.
    if (piece == 0 || isAtLimit) return;

    // The price stands in the row of the level to be reached: a piece at level 3 is paid for by
    // row 4.
    const FashionLevelRow& next = fashionLevels[gLordMgr->fashion.getFashionStrengById(piece) + 1];
    const double held = gItemMgr->getItemById(stone);
    page_.part<Label>("need").setText(Finished{text::of(next.FS2)});
    page_.part<Label>("held").setText(Finished{text::of(held)});
    page_.part<Label>("held").setColor(held < next.FS2 ? QVColor::red : QVColor::green);
    // step names a single obstacle at a time, so the hint for stones and the lock are never shown
    // together, and the button works only when there is none.
    page_.part("lack").setVisible(step == FashionStep::Stones);
    const bool isMissing = step == FashionStep::Piece;
    page_.part("lock").setVisible(isMissing || step == FashionStep::LordLevel);
    page_.part<Label>("lock").setText(isMissing ? _T("fashion_notOwned")
                                                : Finished{text::of(_T("word_unlockCondition"), " : ",
                                                                    _T("word_rankOfLord", next.lord_lv))});
    page_.part<QVButton>("btnStrengthen").setIsEnabled(step == FashionStep::Nothing);
}

void FashionStrength::strengthen() {
    const int piece = choice_.toStrengthen();
    // The step is asked for again at the tap, since it may have changed after the page was drawn;
    // in that case the page is only brought up to date.
    if (gLordMgr->fashion.getNextStep(piece) == FashionStep::Nothing)
        gLordMgr->fashion.intensifyFashion(piece);
    else
        refresh();
}

void FashionStrength::createAction() {
    // Each call makes a sprite of its own that goes when its effect ends, so levels gained in
    // quick succession don't cut each other off.
    auto& sprite = page_.part("effect").make<Sprite>(Picture());
    sprite.run(act::sequence({heroView::playEffect("FashionStreng"), act::remove()}));
}
