#pragma once

#include "engine/nodes/Node.h"
#include "game/lord/fashion/FashionChoice.h"

class FashionFigure;
class FashionPieceCell;
class FashionSuitCell;
class Layout;

/// The tab on which pieces are tried on, worn and bought.
class FashionCollection : public Node {
public:
    explicit FashionCollection(FashionChoice& choice);

    /// Lists the suits anew: another one may have come.
    void createPokedexRightView();

private:
    void createPokedexLeftView();
    std::unique_ptr<FashionSuitCell> createSuit(int suit);
    void onTouch(FashionPieceCell& cell);
    void refreshSuits();
    void showFigure();
    void showChoice();
    void showSave();
    void showPrice();
    void tellSummary();

    void save();
    void buy();
    /// The player has agreed to the price.
    void pay(int piece);

    FashionChoice& choice_;
    Layout& page_;
    FashionFigure* figure_ = nullptr;
    std::vector<FashionSuitCell*> suits_;
};
