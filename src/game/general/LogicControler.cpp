/*
 * Answers notifications by passing them on: as requests through `tell`, as further notifications,
 * or as a view or message box on the current scene. The handlers are free functions that keep no
 * state; `registerLogicMsg` binds them to the controller's scope, and nothing here reacts before
 * it has run. The handlers that lead to the map share `focusOnMap`, a march to be launched is
 * first checked by `endsShield`, and a mail is compared with the rows of `readers` from top to
 * bottom.
 */
#include "game/general/LogicControler.h"

#include "base/Log.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "game/army/queues/QueueMessages.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/mail/MailMessages.h"
#include "game/research/TechnologyMessages.h"
#include "game/world/WorldMessages.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/sound/MusicManager.h"

#include <algorithm>

namespace {

// --- The way to a place on the map

template <class Code>
void focusOnMap(Code code) {
    // In the world scene the notification goes out at once. From another scene it is put into the
    // queue before `enterWorld` is called, so it is already waiting when the change of scene
    // begins.
    if (gSceneMgr->getScene().getSceneId() == SceneId::WorldScene)
        return gNotificationCenter->sendNotification(code);
    gNotificationCenter->addNotificationToQueue(std::move(code));
    gSceneMgr->enterWorld();
}

void marchGoto(const LEGION_MARCH_GOTO& go) { focusOnMap(FOCUS_MARCH_TROOPS{go.march}); }
void meshIdGoto(const MESHI_ID_GOTO& place) { focusOnMap(FOCUS_MESH_POS{place}); }
void autoCollectRes(const START_AUTO_COLLECT_RES& wish) { focusOnMap(AUTO_COLLECT_RES{wish.resType}); }

// --- Orders to marches

void showMarchInfo(const LEGION_MARCH_INFO_SHOW& info) {
    _GSN(SHOW_LEGIONINFORMATIONVIEW{info.march.formation});
}

void marchAccelerate(const LEGION_MARCH_ACCELERATE& march) {
    _GSN(SHOW_USE_ITEM_LIST_VIEW{.show_type = SHOW_USE_ITEM_LIST_VIEW::UnderCountDown,
                                 .item_type = ITEM_TYPE::March_Accelerate,
                                 .march = march});
}

void marchRecall(const LEGION_MARCH_RECALL& march) {
    // The recall is sent by the use of the item, not by opening the view. That happens after this
    // handler has returned, so the callback keeps a copy of the march's id instead of a reference
    // to the notification.
    gSceneMgr->getScene().openView(
        UseItemOfType{.showKind = UseItemOfType::UnderCountDown,
                      .item_type = ITEM_TYPE::March_Recall,
                      .onUsed = [id = march.marchId](const std::string&) { tell(RequestMarchRecall{id}); }});
}

void marchBack(const LEGION_MARCH_BACK& back) {
    constexpr March_Type returning[] = {March_Type::MARCH_TP_COLLECT, March_Type::MARCH_TP_GARRISON,
                                        March_Type::MARCH_TP_HELP, March_Type::MARCH_TP_OCCUPY};
    const MarchQueueDataStruct& march = back.march;
    // A march in another state than `Stay` is logged and left alone. One that stays but has a type
    // outside `returning` is passed over without a log line.
    if (march.state != March_State::Stay)
        return log::info("error LogicControler:marchBack state not is Stay , is ", int(march.state));
    if (std::find(std::begin(returning), std::end(returning), march.type) != std::end(returning))
        tell(RequestMarchHome{march.type, {march.targetKingdom, march.endMeshId()}});
}

void marchMassDismiss(const LEGION_MARCH_DISMISS& rally) { tell(RequestCancleMass{rally.massId}); }

/// Whoever attacks or helps others gives up the shield; a monster's nest doesn't count.
bool endsShield(const MarchOrder& march) {
    // No answer about the shield counts as no shield, and then the target isn't looked up at all.
    if (!ask(HasShield{}).value_or(false)) return false;
    switch (march.tp) {
        case March_Type::MARCH_TP_GARRISON:
        case March_Type::MARCH_TP_HELP:
            return true;
        case March_Type::MARCH_TP_ATK:
        case March_Type::MARCH_TP_SCOUT:
        case March_Type::MARCH_TP_RALLY:
        case March_Type::MARCH_TP_RALLY_ATK: {
            // Both a question without an answer and an answer without a cell end up as an empty
            // `cell`. That counts as "keeps the shield", so the march starts without asking the
            // player.
            const auto cell = ask(MapCellAt{march.target}).value_or(std::nullopt);
            return cell && cell->type != TerrainType::Nest;
        }
        // Other types, such as `MARCH_TP_COLLECT`, leave the shield alone.
        default:
            return false;
    }
}

void requestMarch(const REQUEST_MARCH& march) {
    if (!endsShield(march.order)) return void(tell(RequestLaunchMarch{march.order}));
    BaseScene& scene = gSceneMgr->getScene();
    // With a shield to lose, nothing is sent until the box calls back. The callback launches the
    // march, clears the shield and then closes the box. It holds its own copy of the order,
    // because `march` belongs to a notification that may be gone by then.
    createMsgBox(scene.scope(), {.text = "Maincity_113", .parent = &scene, .zorder = SceneMgr::MAXIMUM_LEVEL},
                 [order = march.order](const MsgBoxAnswer& answer) {
                     tell(RequestLaunchMarch{order});
                     tell(CleanShieldData{});
                     answer.close();
                 });
}

// --- The reader for a mail

template <class Show>
void show(const AllSystemMailDataStruct& mail) {
    _GSN(Show{mail});
}

struct Reader {
    int type;
    int smallType;  ///< 0: any other
    void (*show)(const AllSystemMailDataStruct&);
};
// The first match wins, so rows with a `smallType` must stand before the row with 0 of the same
// type. Type 0 with `smallType` 2 stops at `SHOW_SYSTEMPAYVIEW`, while `smallType` 5 falls through
// to `SHOW_SYSTEMMAILVIEW`. Type 6 has no such row, so an unlisted `smallType` opens nothing.
constexpr Reader readers[] = {
    {0, 1, show<SHOW_SYSTEMREWARDVIEW>},         {0, 2, show<SHOW_SYSTEMPAYVIEW>},
    {0, 0, show<SHOW_SYSTEMMAILVIEW>},           {1, 0, show<SHOW_PERSONALMAILVIEW>},
    {6, 1, show<SHOW_BATTLE_FIGHTVICTORYVIEW>},  {6, 2, show<SHOW_MONSTERVIEW>},
    {6, 3, show<SHOW_BATTLE_FIGHTFILDVIEW>},     {6, 7, show<SHOW_BATTLE_INVESTIGATEVIEW>},
    {6, 8, show<SHOW_BATTLE_COLLECTIONVIEW>},    {6, 9, show<SHOW_BATTLE_TRANSPORTVIEW>},
    {6, 10, show<SHOW_BATTLE_INVESTIGATEDVIEW>}, {6, 11, show<SHOW_BATTLE_INVESTIGATEFILDVIEW>},
};

void readMainMail(const READ_MAIN_MAIL& read) {
    constexpr int saved = 7;
    const AllSystemMailDataStruct& mail = read.options;
    // A saved mail is read as what it was before: type 7 with `sourceType` 6 and `smallType` 2
    // opens `SHOW_MONSTERVIEW`.
    const int type = mail.type == saved ? mail.sourceType : mail.type;
    for (const Reader& reader : readers) {
        if (reader.type != type || (reader.smallType && reader.smallType != mail.smallType)) continue;
        return reader.show(mail);
    }
}

// --- Sounds

void playDefaultMusic(const PLAY_DEFAULT_MUSIC&) { gMusic->playEffect("click_button_public.mp3"); }
void playLvUpMusic(const PLAY_LVUP_MUSIC&) { gMusic->playEffect("building_UP_public.mp3"); }

// --- Research

void sendStudyTechnology(const SEND_STUDY_TECHNOLOGY& study) {
    tell(RequestStudyTechnology{study});
    _GSN(REMOVE_TECHNOLOGYVIEW{});
}

void sendImmediatelyStudyTechnology(const SEND_Immediately_STUDY_TECHNOLOGY& study) {
    tell(RequestImmediatelyStudyTechnology{study});
    _GSN(REMOVE_TECHNOLOGYVIEW{});
}

}  // namespace

// `on` takes the notification's type from the handler's parameter, so a new handler needs no more
// than its line here.
void LogicControler::registerLogicMsg() {
    on(showMarchInfo);
    on(marchAccelerate);
    on(marchRecall);
    on(marchGoto);
    on(meshIdGoto);
    on(marchBack);
    on(marchMassDismiss);
    on(requestMarch);
    on(readMainMail);
    on(autoCollectRes);
    on(playDefaultMusic);
    on(playLvUpMusic);
    on(sendStudyTechnology);
    on(sendImmediatelyStudyTechnology);
}
