/*
 * Turns the server's pushes about the map, marches and rallies into tables and tells the screens
 * through messages. Full pushes replace a table, others change single entries. Cells and marches
 * that leave the map are also kept in removeMapData_ and removeMarchData_. Marches on the map are
 * shared records that are updated in place, so whoever holds one sees its changes. The player's
 * own marches have a table of their own, marchQueueData_, which countMarches() also tidies by
 * time.
 */
#include "game/world/SWorldCommand.h"

#include "base/Log.h"
#include "core/ServerClock.h"
#include "core/messages/Questions.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/cityfunctions/prison/HPrisonCommand.h"
#include "game/hero/HHerosCommand.h"
#include "game/hud/HudMessages.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/lord/HLordCommand.h"
#include "game/redtips/RedTipChecks.h"
#include "game/world/HWorldCommand.h"
#include "game/world/SWonderCommand.h"
#include "game/world/SWorldProxy.h"
#include "game/world/WorldMgr.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "game/world/map/MapGeometry.h"
#include "game/world/map/MapPushes.h"
#include "net/CommandRows.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/UiBaseNode.h"

#include <algorithm>
#include <utility>

namespace {

const SocketRow<SWorldCommand, SWorldProxy> row{5};

const SWorldProxy& proxy() { return *_GPSP<SWorldProxy>(); }

/// Whoever keeps the entry sees the new values.
template <class Record>
void merge(SWorldCommand::ById<Record>& entries, const std::string& id, const Record& record) {
    // For a new id the index creates an empty pointer, which the else branch fills at once, so no
    // empty entry is left behind.
    if (auto& entry = entries[id])
        *entry = record;
    else
        entry = std::make_shared<Record>(record);
}

bool isKnown(MeshId cell) {
    if (!isOnMap(cell)) log::warn("the map has no cell ", cell.key());
    return isOnMap(cell);
}

bool isMapShown() {
    // The screen may not exist, or may exist without being shown; both count as not shown.
    const UiBaseNode* map = gNotificationCenter->findScreen("WorldMap");
    return map && map->isShowUI();
}

/// A march may have ended it, which only the server knows. Until it answers, the next march asks as if the
/// shield were still there.
void askForShield() {
    if (_GPHC<HCityIncreaseCommand>()->checkHaveShield())
        _GPHP<HCityIncreaseProxy>()->requestCityIncreaseData({.isWaitedFor = false});
}

}  // namespace

SWorldCommand::SWorldCommand() {
    listenToMap();
    listenToMarches();
    listenToRallies();
    answerOthers();
}

void SWorldCommand::answerOthers() {
    gQuestions->answer<Rallies>(scope(), [this](const auto&) {
        Rallies::Answer rallies;
        // Copies the guilds of both sides, so the answer doesn't change with later pushes.
        for (const auto& [id, rally] : massData_)
            rallies.push_back({rally->publisher.guildId, rally->assailant.guildId});
        return rallies;
    });
}

std::optional<MapDataStruct> SWorldCommand::cellAt(MeshId place) const {
    const auto found = mapData_.find(place.key());
    // Returns a copy, which stays usable when the next push clears or changes mapData_.
    return found == mapData_.end() ? std::nullopt : std::optional(found->second);
}

void SWorldCommand::cleanData() {
    // Own marches and rallies are left alone, so clearing the map doesn't affect the queue.
    mapData_.clear();
    removeMapData_.clear();
    marchData_.clear();
    removeMarchData_.clear();
    deliveryMeshIdData_.clear();
}

std::vector<MeshId> SWorldCommand::takeDeliveries() {
    std::vector<MeshId> cells;
    // The exchange empties the member while its old content is read, so each cell is handed out
    // once. Since the table goes by key, a cell that changed twice before the call appears once.
    for (const auto& [key, cell] : std::exchange(deliveryMeshIdData_, {})) cells.push_back(cell);
    return cells;
}

int SWorldCommand::countMarches() {
    // Counting also drops marches whose time is up, without waiting for the server, unless they
    // stay somewhere. At time 100, one that ended at 90 goes, one with the same end in state Stay
    // remains, and so does one that ends at 110. The time is read once, so all entries are
    // measured against the same moment.
    std::erase_if(marchQueueData_, [now = getServerTime()](const auto& entry) {
        return entry.second->endTime <= now && entry.second->state != March_State::Stay;
    });
    return static_cast<int>(marchQueueData_.size());
}

// --- The map

void SWorldCommand::listenToMap() {
    on<Ack_Map_Data_Recv>([this](const Ack_Map_Data_Recv& map) {
        // The push holds the whole visible map, so cells missing from it are dropped. The messages
        // follow only when the table is complete.
        mapData_.clear();
        for (const MapDataStruct& cell : map.list)
            if (isKnown(cell.meshId())) mapData_[cell.meshId().key()] = cell;
        _GSN(UPDATE_MAP_MESH_DATA{});
        _GSN(SHOW_REQUEST_DATA_LOADING{false});
    });
    on<Ack_Synchronize_Map_Data_Recv>([this](const auto& push) { onRecvSynchronizeMapData(push); });
    on<Ack_Castle_Point>([this](const Ack_Castle_Point& castle) { onRecvCastlePointData(castle.meshId); });
    on<Ack_Map_Mesh_Detailed_Data_Recv>([](const auto& push) { _GSN(SC_MAP_DETAIL_DATA{push.cell}); });
}

void SWorldCommand::onRecvSynchronizeMapData(const Ack_Synchronize_Map_Data_Recv& push) {
    if (!isKnown(push.meshId)) return;
    const std::string key = push.meshId.key();
    // A push without a cell means that the place has become empty.
    const bool isRemove = !push.cell;
    // Has to run before mapData_ changes, because contains() tells a new cell from a changed one.
    // A first push for a cell notes it as a delivery, a second one that only changes it doesn't,
    // and its removal does again.
    if (isRemove || !mapData_.contains(key)) deliveryMeshIdData_[key] = push.meshId;
    if (isRemove) {
        mapData_.erase(key);
        removeMapData_.push_back(push.meshId);
    } else {
        mapData_[key] = *push.cell;
    }
    _GSN(UPDATE_MAP_MESH_CELL_DATA{push.meshId});
    // Asks whether anything is still waiting for takeDeliveries(), so it can also be sent for a
    // cell that has merely changed.
    if (!deliveryMeshIdData_.empty()) _GSN(UPDATE_MAP_MESH_DELIVERY_DATA{{push.meshId}});
}

void SWorldCommand::onRecvCastlePointData(MeshId meshId) {
    if (meshId == _GPHC<HWorldCommand>()->getSelfMeshId()) return;  // each login at the gate tells it
    // Stored before the messages, so that whoever reacts to them finds the new place.
    _GPHC<HWorldCommand>()->setSelfMeshId(meshId);
    // A shown map moves to the new place, and the city scene is left for the world. In other
    // scenes the player only gets the prompt.
    if (isMapShown())
        _GSN(MOVE_MAP_NODE{meshId});
    else if (gSceneMgr->getScene().getSceneId() == SceneId::CityScene)  // a battle goes on
        gSceneMgr->enterWorld();
    showMsg("mail_function_269");
}

// --- Marches

void SWorldCommand::listenToMarches() {
    on<Ack_Map_March_Recv>([this](const Ack_Map_March_Recv& push) { onRecvMapMarch(push.list); });
    on<Ack_Map_March_Synchro_Recv>([this](const Ack_Map_March_Synchro_Recv& push) {
        if (push.isThere) onRecvSynchroMapMarch(push.list);
    });
    on<Ack_Synchro_Self_Soldier_Num>(onRecvSynchroSelfSoldierNum);
    on<Ack_March_Queue_List_Data>([this](const Ack_March_Queue_List_Data& push) {
        // The list is complete, so marches that ended unnoticed vanish here without a push of
        // their own.
        marchQueueData_.clear();
        for (const MarchQueueDataStruct& march : push.list) takeOwnMarch(march);
        askForShield();  // others may have come and gone while the gate was away
        _GSN(UPDATE_LEGIONINFOVIEW{});
        _GSN(UPDATE_QUEUE_VIEW{EnumQueue::march});
        WorldMgr::checkHaveMarchs();
    });
    on<Ack_March_Queue_Data>([this](const Ack_March_Queue_Data& push) {
        const auto before = marchQueueData_.size();
        takeOwnMarch(push.march);
        // Only a new march makes the table grow: from 2 to 3 asks about the shield, while a change
        // (2 to 2) or an end (2 to 1) doesn't.
        if (marchQueueData_.size() > before) askForShield();
        _GSN(UPDATE_LEGIONINFOVIEW{});
        _GSN(UPDATE_QUEUE_VIEW{EnumQueue::march});
        WorldMgr::checkHaveMarchs();
        _GSN(UPDATE_USE_ITEM_LIST_VIEW{});
    });
    on<Ack_Reinforce_DATA>([](const Ack_Reinforce_DATA& push) {
        _GSN(REFRESH_CHECK_GUILD_HELP_VIEW{push.now, push.max});
    });
    on<Ack_Arrest_Lord>(
        [](const Ack_Arrest_Lord& push) { _GPHC<HPrisonCommand>()->setPrisonerNums(push.num); });
    on<Ack_Buff>([](const auto&) {});
}

/// All marches that the map shows: whatever isn't among them leaves it.
void SWorldCommand::onRecvMapMarch(const std::vector<MarchDataStruct>& marches) {
    // The old table is set aside and each march in the push is taken out of it; what is left at
    // the end has disappeared. With A, B and C known, a push of B, an ended C and a new D keeps B
    // and D and moves A and C to the removed ones.
    auto old = std::exchange(marchData_, {});
    for (const MarchDataStruct& march : marches) {
        const auto known = old.extract(march.marchId);
        if (march.state == March_State::End) {
            // Matters only if the same march came earlier in this push, since marchData_ starts
            // empty.
            marchData_.erase(march.marchId);
            merge(removeMarchData_, march.marchId, march);
        } else {
            // Puts the old pointer back first, so that merge() writes into the record that others
            // hold. Otherwise they would keep an outdated one.
            if (known) marchData_.emplace(march.marchId, known.mapped());
            merge(marchData_, march.marchId, march);
        }
    }
    // Moves over only ids that the target lacks; a march already noted as removed keeps its entry
    // there.
    removeMarchData_.merge(old);
    _GSN(UPDATE_MAP_MARCH_DATA{});
}

void SWorldCommand::onRecvSynchroMapMarch(const std::vector<MarchDataStruct>& marches) {
    std::vector<std::string> changed;
    for (const MarchDataStruct& march : marches) {
        // Ended marches are listed as well, so that listeners know to look for them among the
        // removed ones.
        changed.push_back(march.marchId);
        if (march.state == March_State::End) {
            merge(removeMarchData_, march.marchId, march);
            marchData_.erase(march.marchId);
            continue;
        }
        // Must be asked before merge(), which adds the march and would make it look known.
        const bool isNew = !marchData_.contains(march.marchId);
        merge(marchData_, march.marchId, march);
        // A new march of this type may concern the garrison on show, so that is requested again.
        // The question can go unanswered or be answered with no wonder; value_or() folds both
        // cases into one empty value.
        if (isNew && march.type == March_Type::MARCH_TP_HELP)
            if (const auto wonder = ask(ShownGarrison{}).value_or(std::nullopt))
                _GPSP<SWonderProxy>()->requestWonderArmyData(_GPHC<HWorldCommand>()->getKingdom(), *wonder);
    }
    _GSN(UPDATE_MAP_MARCH_DATA{changed});
}

void SWorldCommand::takeOwnMarch(const MarchQueueDataStruct& march) {
    // An end for a march that isn't in the queue does nothing, as erasing an absent id has no
    // effect.
    if (march.state == March_State::End)
        marchQueueData_.erase(march.marchId);
    else
        merge(marchQueueData_, march.marchId, march);
}

void SWorldCommand::onRecvSynchroSelfSoldierNum(const Ack_Synchro_Self_Soldier_Num& troops) {
    // The lord's state is optional and is kept when absent, while the title is passed on with each
    // push.
    if (troops.lord) _GPHC<HLordCommand>()->setLordState(static_cast<LordState>(*troops.lord));
    for (const Data& soldier : troops.soldier.values()) _GPHC<HBarracksCommand>()->updateSoldier(soldier);
    // Only a `to` of 1 marks the heroes as marching; other values clear the mark.
    for (const KV& hero : troops.hero) _GPHC<HHerosCommand>()->setMarching(hero.k, troops.to == 1);
    _GPHC<HKingCommand>()->setSelfTitleId(troops.title);
}

// --- Rallies

void SWorldCommand::listenToRallies() {
    // The content of the push isn't used; the whole list of rallies is requested instead.
    on<Ack_Publisher_Repatriate>([](const auto&) { proxy().requestMassData(); });
    on<Ack_Mass_Publisher>([this](const Ack_Mass_Publisher& push) {
        // Puts a new record in place of the old one instead of writing into it as merge() does, so
        // a pointer taken earlier doesn't follow.
        massData_[push.rally.massId] = std::make_shared<MassDataStruct>(push.rally);
        checkGuildMass();
        _GSN(REFERSH_MASS_DATA{});
        _GSN(UPDATE_QUEUE_VIEW{EnumQueue::rally});
    });
    on<Ack_Mass_View_Data>([this](const Ack_Mass_View_Data& push) {
        // Cleared first, so rallies that the list no longer names disappear.
        massData_.clear();
        for (const MassDataStruct& rally : push.list) merge(massData_, rally.massId, rally);
        checkGuildMass();
        _GSN(REFERSH_MASS_DATA{});
        _GSN(REFRESH_PARTAKEMASSVIEW{});
        _GSN(UPDATE_QUEUE_VIEW{EnumQueue::rally});
    });
    on<Ack_Mass_Cancle>([](const auto&) {
        proxy().requestMassData();
        _GSN(REMOVE_PARTAKEMASSVIEW{});
    });
    on<Ack_Mass_Participant>([this](const Ack_Mass_Participant& push) {
        const auto found = massData_.find(push.massId);
        // An unknown rally is ignored, because a record made from this push would lack its
        // publisher.
        if (found == massData_.end()) return;
        found->second->endTime = push.endTime;
        // Overwrites or adds by uid; participants that the push doesn't name stay.
        for (const auto& [uid, lord] : push.participant) found->second->participant[uid] = lord;
    });
    on<Ack_Mass_Accelerate>([this](const auto& push) { onRecvMassAccelerate(push); });
    on<Ack_Mass_Set_Out>([this](const Ack_Mass_Set_Out& push) {
        const auto found = massData_.find(push.massId);
        if (found != massData_.end()) found->second->publisher.isGo = "1";
    });
}

void SWorldCommand::onRecvMassAccelerate(const Ack_Mass_Accelerate& push) {
    if (!push.uid || !push.endTime) return;
    // Without a rally id the march is bound for a wonder, and those participants are kept by
    // SWonderCommand.
    if (!push.massId) return _GPSC<SWonderCommand>()->hurry(*push.uid, *push.endTime);
    const auto found = massData_.find(*push.massId);
    if (found == massData_.end()) return;
    const auto lord = found->second->participant.find(*push.uid);
    if (lord == found->second->participant.end()) return;
    // Reached only when both the rally and the lord are known, so the message below doesn't
    // announce a time that was stored nowhere.
    lord->second.endTime = *push.endTime;
    _GSN(SC_MASS_PARTICIPANT_ACCELEATE{*push.massId, *push.uid, *push.endTime});
}

void SWorldCommand::updateMassData(const std::string& marchId) {
    // Rallies are keyed by their own id, so finding one by the march of its publisher takes a pass
    // over all of them. No message is sent from here.
    std::erase_if(massData_, [&](const auto& entry) {
        const bool isOver = entry.second->publisher.marchId == marchId;
        if (isOver) log::info("the rally ", entry.first, " is over");
        return isOver;
    });
}
