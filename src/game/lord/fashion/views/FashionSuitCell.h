#pragma once

#include "engine/nodes/Node.h"
#include "ui/widgets/QVColor.h"

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

class FashionPieceCell;
class Layout;

struct FashionSuitOptions {
    struct Bonus {
        Finished name, value;
    };

    int suit = 0;
    std::vector<int> pieces;     ///< from the left; 0 leaves a place empty
    std::vector<Bonus> bonuses;  ///< what the whole suit adds; without them the cell is narrower
    /// The colours that a complete suit gives to its title and to the names of its bonuses.
    Color completeTitle = QVColor::green, completeBonus = QVColor::yellowbrown;
    bool showsLevels = true;
};

/// A suit in the lists of both fashion screens.
class FashionSuitCell : public Node {
public:
    explicit FashionSuitCell(FashionSuitOptions options);

    const std::vector<FashionPieceCell*>& pieces() const { return pieces_; }
    /// Follows what the lord owns.
    void refresh();
    /// Shows the time until then, on the server's clock; nothing once it is over.
    void showEndOfSale(std::int64_t end);

private:
    void addBonuses();

    const FashionSuitOptions options_;
    Layout& page_;
    std::vector<FashionPieceCell*> pieces_;
};
