#pragma once

#include "base/Words.h"
#include "core/tables/Cost.h"
#include "engine/nodes/Node.h"
#include "game/world/WorldMessages.h"

#include <functional>
#include <memory>
#include <vector>

class Layout;

/// What a card says of its cell, and what the player can do there.
struct CellCardContent {
    struct Line {
        const char* caption = "";
        Finished value;
        double until = 0;  ///< counts down to this moment of the server's clock instead
    };
    struct Button {
        const char* text = "";  ///< also its name: "btn_" and this key
        std::function<void()> clicked;
        bool isHostile = false;
        const char* controlId = nullptr;  ///< by which the tutorial points at it
    };

    Words name;                     ///< none: the usual one of the cell
    std::unique_ptr<Node> picture;  ///< none: what the map shows
    std::vector<Line> lines;
    Amounts<double> rewards;
    std::vector<Button> buttons;
};

/// The card that a tap on the map opens: the picture and the name of what stands on the cell, a few lines, a
/// button for bookmarks and those of the cell. It keeps to the edge of the screen that leaves the cell in
/// view.
class CellCard : public Node {
public:
    explicit CellCard(const MapPlace& place);

    /// Buttons that stay are not made anew: the player may be touching one.
    void show(CellCardContent content);

private:
    void showLines(const std::vector<CellCardContent::Line>& lines, bool hasRewards);
    void showButtons(std::vector<CellCardContent::Button> buttons);

    const MapPlace place_;
    Layout& page_;
    std::vector<CellCardContent::Button> buttons_;
};

/// What the map shows on the cell, as a picture of the card's size. Nothing before it is known.
std::unique_ptr<Node> pictureOf(const MapDataStruct& cell);

/// Whether the map shows the cell in its lower half, so that cards belong at the upper edge.
bool isLowOnScreen(MeshId cell);
