#pragma once

#include "core/language/LangManager.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWorldCommand.h"
#include "game/world/WorldMgr.h"
#include "game/world/cells/views/CellCard.h"
#include "net/ProxyManager.h"
#include "ui/screens/Mediator.h"

#include <optional>
#include <type_traits>

/// The base of the screens with a card for one kind of cell. They follow the changes of their cell, and close
/// when it is no longer of that kind.
///
///     class NestView : public CellScreen<UiScreen<SHOW_NESTVIEW>, TerrainType::Nest> {
///         CellCardContent describe() override { … detail(&MapMeshDetailDataStruct::mapNestDetail) … }
///     };
///     const ScreenRow<CellMediator<NestView>> row{ScreenTable::World, 16, {{1, {118, 250}}}};
template <class Screen, TerrainType Kind>
class CellScreen : public Screen {
public:
    void refershUI() override {
        const auto now = _GPSC<SWorldCommand>()->cellAt(place().meshId);
        if (now ? now->type != Kind : cell_.has_value()) return this->removeUI();
        cell_ = now;
        show();
    }
    void removeUI() override {
        cell_.reset();
        detail_.reset();
        Screen::removeUI();
        _GSN(REMOVE_TILE_SELECTED_SPRITE{});
    }
    /// Those of another cell are not for this card.
    void takeDetail(const MapMeshDetailDataStruct& detail) {
        if (detail.meshId() != place().meshId) return;
        detail_ = detail;
        show();
    }
    MapPlace place() const {
        if constexpr (std::is_base_of_v<MapPlace, typename Screen::ShownBy>)
            return this->options();
        else
            return {_GPHC<HWorldCommand>()->getKingdom(), this->options().meshId};
    }

protected:
    virtual CellCardContent describe() = 0;

    /// What the map shows there; an empty record before it has told.
    MapDataStruct cell() const { return cell_.value_or(MapDataStruct{}); }
    /// What the server has told besides; an empty record until then.
    template <class Detail>
    Detail detail(std::optional<Detail> MapMeshDetailDataStruct::*part) const {
        return detail_ && (*detail_).*part ? *((*detail_).*part) : Detail{};
    }
    /// A number of the details; dots until they have come.
    Finished detailNumber(const auto& number) const { return detail_ ? _N(number) : Finished{"..."}; }

    // --- The buttons that several cards have. Each closes the card and opens another screen.
    template <class Code>
    CellCardContent::Button opens(const char* text, Code code, bool isHostile = false) {
        return {text,
                [this, code = std::move(code)] {
                    removeUI();
                    _GSN(code);
                },
                isHostile};
    }
    MarchTarget target(March_Type march) const { return {place(), march, cell().userName, {}, {}}; }
    CellCardContent::Button scout() {
        return opens("cell_scout", SHOW_INVESTIGATIONVIEW{target(March_Type::MARCH_TP_SCOUT)});
    }
    CellCardContent::Button attack(March_Type march) {
        return opens("word_attack", SHOW_ACTIONVIEW{target(march)}, true);
    }
    CellCardContent::Button rally() {
        auto button = opens("cell_rally", SHOW_MASSVIEW{target(March_Type::MARCH_TP_RALLY_ATK)}, true);
        button.clicked = [open = std::move(button.clicked)] {
            if (WorldMgr::checkCanMassAttack()) open();
        };
        return button;
    }

private:
    void build() override {
        this->lightenBgLayer();
        if constexpr (requires { this->options().detailData; }) detail_ = this->options().detailData;
        card_ = this->add(std::make_unique<CellCard>(place()));
        refershUI();
    }
    void show() {
        CellCardContent content = describe();
        if (!content.picture) content.picture = pictureOf(cell());
        card_->show(std::move(content));
    }

    std::optional<MapDataStruct> cell_;
    std::optional<MapMeshDetailDataStruct> detail_;
    Weak<CellCard> card_;
};

template <class View, class Remove = void>
class CellMediator : public Mediator<View, Remove, UPDATE_MAP_MESH_DATA, SC_BOOKMARK_DATA,
                                     UPDATE_LEGIONINFOVIEW, UPDATE_ACTION_POWER_DATA> {
public:
    using Mediator<View, Remove, UPDATE_MAP_MESH_DATA, SC_BOOKMARK_DATA, UPDATE_LEGIONINFOVIEW,
                   UPDATE_ACTION_POWER_DATA>::Mediator;

    void registerAllNotificationCode() override {
        CellMediator::Mediator::registerAllNotificationCode();
        this->template whileShown<SC_MAP_DETAIL_DATA>(
            [this](const auto& detail) { this->getView().takeDetail(detail.cell); });
        this->template whileShown<UPDATE_MAP_MESH_CELL_DATA>([this](const auto& change) {
            if (change.meshId == this->getView().place().meshId) this->getView().refershUI();
        });
    }
};
