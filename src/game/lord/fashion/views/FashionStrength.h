#pragma once

#include "engine/nodes/Node.h"
#include "game/lord/fashion/FashionChoice.h"

#include <vector>

class FashionSuitCell;
class Layout;

/// The tab on which owned pieces are strengthened, one level a tap.
class FashionStrength : public Node {
public:
    explicit FashionStrength(FashionChoice& choice);

    /// The animation of a level that the server has given.
    void createAction();

private:
    void createList();
    void refresh();
    void showStars(int level);
    void showAttributes();
    void showCost();
    void strengthen();

    FashionChoice& choice_;
    Layout& page_;
    std::vector<FashionSuitCell*> suits_;
};
