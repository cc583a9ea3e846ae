/*
 * Decides which screen a tap on the world map opens. A tap is looked up among the cells known from
 * the gate: a cell opens the screen for its type and has its details requested, while open land
 * offers a transfer. Resource fields take two steps once the guide is finished, as their screen
 * opens only when the details arrive and the field is still the one touched last. Taps on marches,
 * arrivals at monsters and bookmarks come in as messages too, so nothing here works before
 * `registerLogicMsg` has run.
 */
#include "game/world/WorldLogicControler.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "core/player/GuideState.h"
#include "game/guide/GuideMessages.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWorldProxy.h"
#include "game/world/WorldMessages.h"
#include "game/world/WorldMgr.h"
#include "game/world/cells/Holders.h"
#include "game/world/kingdom/KingdomRecords.h"
#include "game/world/map/MapGeometry.h"
#include "game/world/map/WorldData.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/UiBaseNode.h"

namespace {

void touchCastle(const MapDataStruct& cell, const MapPlace& place) {
    const Holder holder = holderOf(cell.uid, cell.guildId);
    if (holder == Holder::Own)
        _GSN(SHOW_LOOKCASTLEJOINVIEW{place});
    else if (holder == Holder::Guild)
        _GSN(SHOW_LOOKCASTLEPLAYVIEW{place});
    else
        _GSN(SHOW_LOOKCASTLEATTACKVIEW{place, cell.guildId});
    // Comes on top of the castle's own view, whoever holds it, and is sent after it.
    if (cell.info.jail > 0) _GSN(SHOW_CASTLE_WANTED_VIEW{});
}

// The place is passed on with the cell's own kingdom. A type without a case opens nothing.
void touchCell(const MapDataStruct& cell, const MapPlace& place) {
    switch (cell.type) {
        case TerrainType::Castle:
            return touchCastle(cell, place);
        case TerrainType::Camp:
            return _GSN(SHOW_CAMPSITEVIEW{place});
        case TerrainType::Resource:  // after the guide it waits for the details
            // During the guide the view opens at once without details; afterwards `showField`
            // opens it, so it is never sent twice for one tap.
            if (!isGuideFinished()) _GSN(SHOW_RESOURCESVIEW{place});
            return;
        case TerrainType::Creeps:
            return _GSN(SHOW_VAGUEVIEW{place});
        case TerrainType::Nest:
            return _GSN(SHOW_NESTVIEW{place});
        case TerrainType::Wonder:
            return _GSN(SHOW_WONDER_PROMPT_VIEW{place});
    }
}

void touchTile(const TOUCH_TILE& touch) {
    _GSN(PLAY_DEFAULT_MUSIC{});
    tell(ClickWorldTile{});
    // The sound and `ClickWorldTile` come first, so a tap that hits no cell still counts as a
    // click.
    if (!touch.meshId) return;
    const MeshId meshId = *touch.meshId;
    if (const auto cell = _GPSC<SWorldCommand>()->cellAt(meshId)) {
        touchCell(*cell, {cell->kingdom, meshId});
        // Details are requested for every kind of cell, though `showField` only uses those of
        // resources.
        _GPSP<SWorldProxy>()->requestMeshDetailedData(_GPHC<HWorldCommand>()->getKingdom(), meshId.x,
                                                      meshId.y);
        return;
    }
    // `isOnMap` must be asked first, so that tile properties are read only for places on the map.
    if (isOnMap(meshId) && gWorldData->getTileProperties(meshId) != TileProperties::Wonder)
        _GSN(SHOW_TRANSFERVIEW{meshId});
}

void showField(const MapMeshDetailDataStruct& cell) {
    if (cell.type == TerrainType::Resource && cell.mapResDetail && isGuideFinished())
        _GSN(SHOW_RESOURCESVIEW{{cell.kingdom, cell.meshId()}, March_Type::MARCH_TP_COLLECT, cell});
}

void onMarchArriveCreepPos(const MARCH_CREEP_ARRIVE& march) { tell(ShowAttackOnCreep{march.marchId}); }

void onTouchMarchAnimation(const TOUCH_MARCH_ANIMATION& touch) {
    // The march may have left the map's data by now; then there is nothing to show.
    if (_GPSC<SWorldCommand>()->marchData().contains(touch.marchId))
        _GSN(SHOW_MARCH_INFO_VIEW{touch.marchId});
}

void onOpenBookmark(const OPEN_BOOKMARKERVIEW& open) {
    // Only the `MapPlace` part of `open` goes into the base. The view starts as a new bookmark and
    // becomes a change only further down.
    SHOW_BOOKMARKERVIEW show{open, false, "", open.options};
    const auto bookmark = WorldMgr::checkHaveBookmark(open);
    // A place without a bookmark needs no question, and `noPrompt` skips it even where one exists;
    // that view then still opens as a new bookmark.
    if (!bookmark || open.noPrompt) return _GSN(show);
    show.UpdateBookmark = true;
    show.name = bookmark->name;
    // `show` is captured by copy because the answer comes after this function has returned. The
    // box closes on either answer, but only a confirmed one opens the view.
    createMsgBox(gSceneMgr->getScene().scope(),
                 {.text = _T("mail_function_351", show.name), .type = MsgBoxType::eQuery},
                 [show](const MsgBoxAnswer& answer) {
                     if (answer.confirmed) _GSN(show);
                     answer.close();
                 });
}

}  // namespace

/// Until its details come, the player may have gone on: to another cell, or to a screen over the map.
bool WorldLogicControler::isAwaited(MeshId field) const {
    // An empty `touched_` equals no field, so details are then dropped. A map screen that is not
    // found counts as uncovered.
    const UiBaseNode* map = gNotificationCenter->findScreen("WorldMap");
    return field == touched_ && !(map && map->isCovered());
}

void WorldLogicControler::registerLogicMsg() {
    // The message type is deduced from the handler's parameter, so plain functions need no type
    // named at their registration.
    const auto on = [this]<class Code>(void (*handler)(const Code&)) {
        gNotificationCenter->addEventListener<Code>(scope_, handler);
    };
    gNotificationCenter->addEventListener<TOUCH_TILE>(scope_, [this](const TOUCH_TILE& touch) {
        // Set before the tap is handled, so the details it requests are matched against the new
        // cell. Tap A, then B: A's late details no longer match and are ignored. A tap on no cell
        // clears it.
        touched_ = touch.meshId;
        touchTile(touch);
    });
    gNotificationCenter->addEventListener<SC_MAP_DETAIL_DATA>(scope_,
                                                              [this](const SC_MAP_DETAIL_DATA& detail) {
                                                                  if (isAwaited(detail.cell.meshId()))
                                                                      showField(detail.cell);
                                                              });
    on(onMarchArriveCreepPos);
    on(onTouchMarchAnimation);
    on(onOpenBookmark);
}
