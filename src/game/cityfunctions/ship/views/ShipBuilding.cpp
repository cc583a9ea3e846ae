/*
 * Puts the merchant ship into the city, with a marker that shows while some good is not bought. A
 * new offer reaches the marker through ShowShipMark, which refreshes the building's state.
 */
#include "core/messages/Questions.h"
#include "game/city/BuildingMessages.h"
#include "game/city/CityShowMessages.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/buildings/FloatBtn.h"
#include "game/cityfunctions/ship/HShipCommand.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"

/// The merchant ship, marked while it has something to sell.
class ShipBuilding : public BuildingBase {
    using BuildingBase::BuildingBase;

    void init() override {
        gQuestions->obey<ShowShipMark>(scope(), [this](const auto&) { refreshState(); });
    }
    void showState() override { goods_.show(_GPHC<HShipCommand>()->hasGoods()); }

    bool hasRing() const override { return false; }
    void onTouchEnded() override {
        // The screen opens without waiting for the reply; when it comes, the command sends the
        // update for the screen.
        _GPHP<HShipProxy>()->requestShipViewData();
        _GSN(SHOW_SHIPVIEW{});
    }

    /// The marker is no way round the ship's lock.
    void showGoods() {
        // The base class decides first, as for a touch on the ship itself; if it returns false,
        // nothing is requested or opened.
        if (BuildingBase::onTouchBegan()) onTouchEnded();
    }

    Marker goods_{*this, {.name = "goods", .sign = "icon_build_desc.png", .action = [this] { showGoods(); }}};
};

static const BuildingClass<ShipBuilding> row{"B28"};
