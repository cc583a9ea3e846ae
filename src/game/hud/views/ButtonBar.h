#pragma once

#include "core/tables/CommonEnums.h"
#include "engine/nodes/Node.h"

#include <string_view>
#include <vector>

class MainUiCell;
class QVScrollList;

struct ButtonBarOptions {
    MAINUI_POS bar{};
    int columns = 1;       ///< at most so many buttons side by side
    bool scrolls = false;  ///< only the first row shows, the others can be dragged there
    Size cell{90, 90};
};

/// The buttons of one bar of the main screen, as the function-unlock table has them for this scene and this
/// player. It is as large as it needs to be.
class ButtonBar : public Node {
public:
    explicit ButtonBar(ButtonBarOptions options) : options_(options) {}

    void rebuild();
    /// Nothing when the bar doesn't have this button.
    MainUiCell* cell(std::string_view id) const;
    MAINUI_POS direction() const { return options_.bar; }
    /// The middles of its buttons on the screen, as the next `rebuild` will set them, for each function of
    /// `functions::getAllOfDirection`. One that gets no button has the place of the next that does.
    std::vector<Vec2> places() const;

private:
    void addRowArrow();
    Size sizeFor(int buttons) const;

    ButtonBarOptions options_;
    QVScrollList* list_ = nullptr;
};
