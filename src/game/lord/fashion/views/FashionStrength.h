#pragma once

#include "engine/nodes/Node.h"
#include "game/lord/fashion/FashionChoice.h"

#include <vector>

class FashionSuitCell;
class Layout;
class QVScrollList;

/// The tab on which owned pieces are strengthened, one level a tap.
class FashionStrength : public Node {
public:
    explicit FashionStrength(FashionChoice& choice);

    /// Brings the chosen piece into sight.
    void scrollToChosen();
    /// The animation of a level that the server has given.
    void createAction();

private:
    void createList();
    std::unique_ptr<FashionSuitCell> createSuit(int suit);
    void refresh();
    void showStars(int level);
    void showAttributes();
    void showCost();
    void strengthen();

    FashionChoice& choice_;
    Layout& page_;
    QVScrollList& list_;
    std::vector<FashionSuitCell*> suits_;
};
