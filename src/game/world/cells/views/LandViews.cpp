// Open land: the card that a tap on it opens, and the question before the city moves there.

#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/items/UserItemMgr.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/world/SWorldProxy.h"
#include "game/world/cells/views/CellScreen.h"
#include "game/world/map/WorldData.h"
#include "game/world/map/views/objects/TilePictures.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/icons/ItemLook.h"
#include "ui/widgets/QVButton.h"

namespace {

// The zero value of the enum. In refershUI() a missing record is fine as long as none was there
// before, so the card stays on open land and closes once a record of another kind appears.
constexpr TerrainType nothing{};
constexpr const char* relocation = "TRANSFER_DESIGNATED";

// Drawn from gWorldData, since open land may have no record that pictureOf() could use.
std::unique_ptr<Node> landAt(MeshId cell) {
    constexpr float scale = 0.56f;
    const Terrain land = gWorldData->terrainAt(cell);
    auto picture = std::make_unique<Node>();
    // Ground goes in before overlay, and tile 0 means that there is none: ground 5 with overlay 0
    // gives a single sprite.
    for (const int tile : {land.ground, land.overlay})
        if (tile != 0) picture->make<Sprite>(tilePicture(tile)).setScale(scale);
    return picture;
}

class TransferView : public CellScreen<UiScreen<SHOW_TRANSFERVIEW>, nothing> {
    CellCardContent describe() override {
        // Setting the picture here keeps CellScreen::show() from asking pictureOf().
        CellCardContent card{.picture = landAt(place().meshId)};
        // Barren land returns early and so gets no buttons: neither a camp nor the city can go
        // there.
        if (gWorldData->getTileProperties(place().meshId) == TileProperties::NoBuildings) {
            card.lines = {{"cell_land", _T("cell_land_barren")}};
            return card;
        }
        card.lines = {{"cell_land", _T("cell_land_free")}};
        // Both close this card first. The second only opens the question below; nothing moves yet.
        card.buttons = {opens("cell_pitch_camp", SHOW_ACTIONVIEW{target(March_Type::MARCH_TP_OCCUPY)}),
                        opens("cell_relocate", SHOW_DELIVERYVIEW{place().meshId})};
        return card;
    }
};

// Asks before the city moves, and shows how many of the needed items the player holds. It borrows
// the layout for buying items, which is why the cost is hidden.
class DeliveryView : public UiScreen<SHOW_DELIVERYVIEW> {
    void build() override {
        page_ = &add(Layout::load("itemBuy.layout"));
        auto& frame = page_->part<FrameLayout>("frame");
        frame.title().setText("cell_relocate");
        frame.closeButton().onClicked([this] { removeUI(); });
        const MeshId cell = options().meshId;
        page_->part<Sprite>("picture").setPicture(itemPicture(relocation));
        page_->part<Label>("name").setText(item::getNameById(relocation));
        page_->part<Label>("description").setText(_T("cell_relocate_ask", cell.x, cell.y));
        // Needs page_ to be set. It runs once here and again whenever the bag reports a change of
        // this item.
        showHeld();
        UserItemMgr::bag().bindUpdate(contentScope(), [this](const std::string& item, const Data&) {
            if (item == relocation) showHeld();
        });
        page_->part("cost").setVisible(false);
        page_->part<QVButton>("btnUse").onClicked([this] { relocate(); });
    }

    void showHeld() const {
        page_->part<Label>("held").setText(_T("teleport_function_12", gItemMgr->getItemById(relocation)));
    }

    // With none held it opens the purchase of one and leaves this dialog open, so the count can
    // update behind it. Otherwise it sends the request, and closes only if that call returns true.
    void relocate() {
        if (gItemMgr->getItemById(relocation) < 1)
            return _GSN(SHOW_BATCHBUYVIEW{.item_id = relocation, .item_num = 1});
        if (_GPSP<SWorldProxy>()->requestDeliveryDesignPos(options().meshId, relocation)) removeUI();
    }

    Layout* page_ = nullptr;
};

const ScreenRow<CellMediator<TransferView>> transfer{ScreenTable::World, 14, {{122, 242}}};
const ScreenRow<Mediator<DeliveryView>> delivery{ScreenTable::World, 15, {{122, 242}}};

}  // namespace
