#pragma once

#include "base/Signal.h"
#include "engine/layout/Layout.h"
#include "game/hud/views/older/UIViewHelp.h"

#include <map>

/// The six bars of the older main screen with the buttons that fold them. Bars go by the names of
/// `UIViewHelp::getCfgByDir`.
class EntryBars : public Node {
public:
    using Toggles = std::map<std::string, std::function<void()>>;  ///< the `fun` of left entries, by function

    /// The top bars stay below `topInset` points from the screen's upper edge.
    EntryBars(const Toggles& toggles, float topInset);

    /// Shows a bar anew. What was not on offer when the screen was built doesn't come back to the top bars.
    void update(const std::string& bar);
    bool isEmpty(const std::string& bar) const { return page_.part(bar + "Bar").children().empty(); }

    struct IconPos {
        std::string bar;
        int place = 0;  ///< among all open functions of the bar, from 1
    };
    std::optional<IconPos> getIconPos(std::string_view key) const;

    /// Folds the more panel if it is open.
    void reduceMoreButton();
    /// Shows the button that folds the bottom bar away.
    void addReduceBottom();
    Signal<bool> bottomFolding;  ///< true when the bar goes, false when it comes back

private:
    void createScrollList(const std::string& bar, const UIViewHelp::Entries& shown);
    void placeTopBar();
    void moveMore(bool out, std::function<void()> then = {});
    void foldBottom();
    void moveBottom();

    Layout& page_;
    std::map<std::string, UIViewHelp::BarConfig> configs_;
    float topHeight_, moreHeight_;  ///< where these two bars usually stand
    bool isMoreOut_ = false, isBottomFolded_ = false;
};
