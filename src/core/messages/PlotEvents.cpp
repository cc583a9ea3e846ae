/*
 * Registers the events that tables may refer to by their text names.
 */
#include "core/messages/PlotEvents.h"

namespace {

// Constructing this object does the registering. An event left out can still be heard by its type,
// but addTaskListener with its text name returns 0.
const PlotEvent::Names<
    ActivityStateChange, BattleEnd, BattleMeet, BattlePlotEnd, BattleSurround, BuildComplete, CameraComplete,
    EnterBattle, EnterCity, EnterPreStCity, EnterScene, EnterView, ExitScene, ExitView, ExtendData,
    FloatMsgShow, ForceGuideOver, GuideStepComplete, GuideWeakStepOver, HarvestResources, HarvestSoldires,
    LoginComplete, LordMountChange, MilitarySet, PowerFull, PreBattleEnd, PreChangeName, PreCityMoveComplete,
    PreEnterBattle, PrePlayStory, RegisteredControl, StartTrain, TaskAccept, TaskComplete, TaskOver,
    TaskStart, TrainComplete, UserLongStandby, UserStateChange, ViewHeroChange, ViewTabBarChange>
    names;

}  // namespace
