#pragma once

#include "engine/nodes/Node.h"

#include <optional>
#include <string>

/// The ids of the three fashion pieces of a figure. A missing one is the default of the player's own race.
struct FashionOptions {
    std::optional<int> dressClothes;
    std::optional<int> dressSword;
    std::optional<int> dressWing;  ///< 0: no wings
};

/// A lord's whole figure, 300 x 400 around the node's origin. It takes no touches.
///
///     page.part("figure").make<FashionCell>(FashionOptions{lord.fashion, lord.weapon, lord.wing});
class FashionCell : public Node {
public:
    /// While the game's full package is missing, the defaults stand in for the pieces of suits.
    explicit FashionCell(const FashionOptions& options = {});

    /// What the player's own lord wears.
    static FashionOptions ofPlayer();
    /// Frees the sprite sheets of all figures. Figures that are still shown keep their pictures.
    static void freeSheets();
    /// The sheet that has the still pictures of a piece.
    static std::string sheetOf(int piece);

    /// Takes the ids that the options carry, as they are; `lordFashion` draws them.
    void setOptions(const FashionOptions& options);
    const FashionOptions& getOptions() const { return pieces_; }
    void lordFashion();

private:
    FashionOptions pieces_;
};
