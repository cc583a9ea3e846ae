#pragma once

#include "base/Data.h"
#include "base/Scope.h"
#include "core/messages/GlobalEvent.h"

#include <string>

// The life-cycle and game events that go through `gEvent`. The tutorial tables refer to them by the structs'
// names and compare the values that `fields` returns.

class BaseScene;
class Node;
class ViewNode;

// --- Scenes and views
struct SceneReplaceTransitionDidStart {};
struct EnterScene {
    Weak<BaseScene> scene;
    Data fields() const;
};
struct ExitScene {
    Weak<BaseScene> scene;
    Data fields() const;
};
struct EnterView {
    Weak<ViewNode> view;
    Data fields() const;
};
struct ExitView {
    Weak<ViewNode> view;
    Data fields() const;
};
/// A tab was chosen, or the opening of a view with tabs is over.
struct ViewTabBarChange {
    Weak<ViewNode> view;
    int index = 0;
    std::string h_id;  ///< the hero, from the hero view only
    Data fields() const;
};
struct ViewHeroChange {
    Weak<ViewNode> view;
    std::string h_id;
    Data fields() const;
};
struct FloatMsgShow {
    bool bShow = false;
    Weak<Node> view;
    Data data;  ///< what the message was made from
    Data fields() const { return Data::map({{"bShow", bShow}, {"data", data}}); }
};
struct RegisteredControl {
    std::string controlId;
    Data fields() const { return Data::map({{"controlId", controlId}}); }
};
struct CameraComplete {};   ///< the city has moved back after the building picker
struct UserLongStandby {};  ///< nobody has touched the screen for long

// --- Login
struct LoginComplete {};
/// Sent before the first scene of a login; a listener that plays a story keeps the `Done` until it ends.
struct PrePlayStory {
    bool bNewUser = false;
    Data fields() const { return Data::map({{"bNewUser", bNewUser}}); }
};
struct PreChangeName {};
/// A request that carried data for the player's store was answered.
struct ExtendData {
    int id = 0;
    Data response;
    Data fields() const { return Data::map({{"id", id}, {"response", response}}); }
};

// --- City
struct EnterCity {
    bool isFirst = false;  ///< the first visit to the city in this run
    Data fields() const { return Data::map({{"isFirst", isFirst}}); }
};
struct EnterPreStCity {};
struct PreCityMoveComplete {};
struct BuildComplete {
    int slot = 0;
    std::string build_id;
    Data fields() const { return Data::map({{"slot", slot}, {"build", build_id}}); }
};
struct HarvestResources {
    std::string resId;
    Data fields() const { return Data::map({{"resId", resId}}); }
};
struct StartTrain {
    std::string id;  ///< the soldier's id
    Data fields() const { return Data::map({{"id", id}}); }
};
struct TrainComplete {
    std::string id;
    Data fields() const { return Data::map({{"id", id}}); }
};
struct HarvestSoldires {
    std::string id;
    Data fields() const { return Data::map({{"id", id}}); }
};

// --- Tasks and tutorial, by their ids
struct TaskStart {
    std::string task;
    Data fields() const { return Data::map({{"task", task}}); }
};
struct TaskAccept {
    std::string task;
    Data fields() const { return Data::map({{"task", task}}); }
};
struct TaskComplete {
    std::string task;
    Data fields() const { return Data::map({{"task", task}}); }
};
struct TaskOver {
    std::string task;
    Data fields() const { return Data::map({{"task", task}}); }
};
struct GuideStepComplete {
    std::string stepId;
    Data fields() const { return Data::map({{"stepId", stepId}}); }
};
struct GuideWeakStepOver {
    std::string step_id;
    Data fields() const { return Data::map({{"step_id", step_id}}); }
};
struct ForceGuideOver {};
struct ActivityStateChange {};

// --- Heroes and lord
struct UserStateChange {
    std::string key;
    bool value = true;
    Data fields() const { return Data::map({{"key", key}, {"value", value}}); }
};
struct MilitarySet {
    std::string itemId;  ///< empty when all items were set at once
    Data fields() const { return Data::map({{"itemId", itemId}}); }
};
struct LordMountChange {
    bool bFstGuideRideEnd = false;
    Data fields() const { return Data::map({{"bFstGuideRideEnd", bFstGuideRideEnd}}); }
};

// --- Battle. Most of these hold the battle until every listener is done.
struct PreEnterBattle {};
struct EnterBattle {
    int b_type = 0;
    std::string b_id;
    Data fields() const { return Data::map({{"b_type", b_type}, {"b_id", b_id}}); }
};
struct BattleMeet {
    std::string self, enemy;  ///< heroes
    Data fields() const { return Data::map({{"self", self}, {"enemy", enemy}}); }
};
struct BattleSurround {
    std::string self;
    Data fields() const { return Data::map({{"self", self}}); }
};
struct PowerFull {
    std::string hero;
    Weak<Node> button;
    Data fields() const { return Data::map({{"hero", hero}}); }
};
struct PreBattleEnd {
    int result = 0;  ///< 1 won, 2 lost
    Data fields() const { return Data::map({{"result", result}}); }
};
struct BattleEnd {
    int result = 0;
    Data fields() const { return Data::map({{"result", result}}); }
};
struct BattlePlotEnd {};
