/*
 * Lets the player pick how many ready traps of one kind to take apart, and sends that count to the
 * server. The stock is read once while the page is built and sets both the figures and the end of
 * the slider. The page closes as soon as the request is sent, without waiting for the answer.
 */
#include "game/army/SoldierTable.h"
#include "game/wall/CityWallMgr.h"
#include "game/wall/HCityWallCommand.h"
#include "game/wall/TrapRules.h"
#include "game/wall/WallMessages.h"
#include "game/wall/views/TrapParts.h"
#include "game/wall/views/WallPage.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"

/// Takes ready traps of one kind apart, to make room on the wall.
class CityWallDestroyView : public UiScreen<SHOW_CITY_WALL_DESTROY_VIEW> {
    void build() override {
        const SoldierRow* row = trap::rowOf(options().id);
        // Leaves before anything is made, since the name and the icon both need the row.
        if (!row) return removeUI();
        const int ready = gCityWallMgr->readyOf(options().id);
        auto& page = make<WallPage>("cityWallTrapDestroy.layout", close);
        page.setText("Text_7", Words::key(row->name));
        page.setNumber("Text_8", ready);
        page.setText("labelLimit", Finished{text::of("/", ready)});
        addTrapIcon(page.part("iconTrap"), *row);
        // The slider starts at 0, so nothing is destroyed unless the player moves it.
        addCountSlider(page.part("slider"), 0, ready, [this](int count) { count_ = count; });
        page.onButton("Button_1", [this] {
            _GPHP<HCityWallProxy>()->requestDestoryTraps(options().id, count_);
            close();
        });
    }

    static void close() { _GSN(REMOVE_CITY_WALL_DESTROY_VIEW{}); }

    int count_ = 0;
};

static const ScreenRow<Mediator<CityWallDestroyView, REMOVE_CITY_WALL_DESTROY_VIEW>> row{
    ScreenTable::City, 12, {"T1"}};
