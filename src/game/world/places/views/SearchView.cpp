/*
 * Turns two typed numbers into a map cell and moves the map there, within the kingdom that
 * HWorldCommand reports. typed() reads a field, cellAt() fits the numbers to the grid, and go()
 * closes the screen only when both have succeeded.
 */
#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/world/HWorldCommand.h"
#include "game/world/WorldMessages.h"
#include "game/world/map/MapFocus.h"
#include "game/world/places/TypedPlace.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// Leads to a place whose coordinates the player types.
class SearchView : public UiScreen<SHOW_SEARCHVIEW> {
    void build() override {
        page_ = &add(Layout::load("placeSearch.layout"));
        page_->part<FrameLayout>("frame").closeButton().onClicked([this] { removeUI(); });
        page_->part<QVButton>("btnGo").onClicked([this] { go(); });
    }

    std::optional<int> typed(const char* field) const {
        const auto number = text::toWhole(page_->part<TextField>(field).text());
        return number ? std::optional(int(*number)) : std::nullopt;
    }

    void go() {
        const auto x = typed("x"), y = typed("y");
        // A field without a whole number gives no cell, just like a place off the map. Typing 7
        // and 4 gives an odd sum, so x is lowered and the cell is 6, 4.
        const auto cell = x && y ? cellAt(*x, *y) : std::nullopt;
        if (!cell) return showMsg("place_unknown");
        removeUI();
        meshIdGoto({_GPHC<HWorldCommand>()->getKingdom(), *cell});
    }

    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<SearchView>> row{ScreenTable::World, 5};
