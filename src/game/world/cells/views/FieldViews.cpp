// Places that armies occupy: fields of resources, and camps on open land.

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "game/guide/FunnelMessages.h"
#include "game/world/cells/Holders.h"
#include "game/world/cells/views/CellScreen.h"
#include "game/world/orders/OrdersToMarches.h"

namespace {

/// Calls the player's own army home, or sends one against that of a stranger.
template <class Screen, TerrainType Kind>
class OccupiedScreen : public CellScreen<Screen, Kind> {
protected:
    /// The usual name of a place that somebody holds is his.
    static Finished placeName(const MapDataStruct& cell) {
        // A camp has one fixed name. For a field, the type completes the key and the level
        // follows: type "2" at level 3 reads "res_point_2" and ends in 3.
        if (Kind == TerrainType::Camp) return _T("transport_function_7");
        return {text::of(_T("res_point_" + cell.info.type).text, ' ', _T("Lv_tips").text, cell.lv)};
    }
    Holder holder() const { return holderOf(this->cell().uid, this->cell().guildId); }
    // Adds the holder's line, the name of a held place and the buttons that depend on whose army
    // stands there. Used by both views below, which add what is special to them.
    void addHolder(CellCardContent& card) {
        const MapDataStruct cell = this->cell();
        // Guild and name are joined without a space: guild Oak and user Ash give "[Oak]Ash".
        const std::string guild = cell.guildName.empty() ? "" : "[" + cell.guildName + "]";
        card.lines.push_back(
            {"cell_holder", cell.userName.empty() ? _T("cell_nobody") : Finished{guild + cell.userName}});
        // For a place that nobody holds the name stays empty, and CellCard::show() falls back to
        // the common one.
        if (!cell.userName.empty()) card.name = placeName(cell);
        // Asked by cell and before holder(), so a place with the player's own army never offers
        // scouting or attack.
        const auto army = ownArmyAt(this->place().meshId);
        if (army) {
            card.lines.push_back({"cell_soldiers", _N(army->legionScale)});
            // The army is copied into the callback, which outlives this call. The card stays open
            // if marchBack() returns false.
            card.buttons.push_back({"cell_call_home", [this, army = *army] {
                                        if (marchBack(army)) this->removeUI();
                                    }});
        } else if (holder() == Holder::Stranger) {
            card.buttons.push_back(this->scout());
            card.buttons.push_back(this->attack(March_Type::MARCH_TP_ATK));
        }
    }
};

class ResourcesView : public OccupiedScreen<UiScreen<SHOW_RESOURCESVIEW>, TerrainType::Resource> {
    CellCardContent describe() override {
        const auto field = detail(&MapMeshDetailDataStruct::mapResDetail);
        CellCardContent card;
        card.lines.push_back({"cell_amount", _N(cell().info.num)});
        addHolder(card);
        // The end time counts only if the details name the same holder as the map's record. The
        // test for empty is needed too: before the details come, both ids can be empty and would
        // match.
        if (!field.uid.empty() && field.uid == cell().uid)
            card.lines.push_back({.caption = "cell_gathered_in", .until = field.endTime});
        if (holder() == Holder::Nobody) card.buttons.push_back(gather());
        return card;
    }

    CellCardContent::Button gather() {
        auto button = opens("cell_gather", SHOW_ACTIONVIEW{target(March_Type::MARCH_TP_COLLECT)});
        button.controlId = "btn_gather";
        // Wraps the callback of opens(). The message is told first, because open() closes this
        // card before it shows the next screen.
        button.clicked = [open = std::move(button.clicked)] {
            tell(ClickCollectBtn{});
            open();
        };
        return button;
    }
};

class CampsiteView : public OccupiedScreen<UiScreen<SHOW_CAMPSITEVIEW>, TerrainType::Camp> {
    CellCardContent describe() override {
        CellCardContent card;
        addHolder(card);
        return card;
    }
};

const ScreenRow<CellMediator<ResourcesView>> field{ScreenTable::World, 6, {{1, {124, 246}}}};
const ScreenRow<CellMediator<CampsiteView>> camp{ScreenTable::World, 18, {{1, {128, 242}}}};

}  // namespace
