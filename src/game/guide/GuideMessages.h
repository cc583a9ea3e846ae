#pragma once

#include "core/player/PlayerMessages.h"

#include <string>

/// For a new player: the tutorial makes its steps before the intro story begins.
struct PrepareGuideSteps {};
/// The intro story lets a new player choose the first hero, then the lord.
struct SelectHero {};

// --- For the statistics of the first steps
struct ClickWorldTile {};
/// The city stands again: they know where the player has been.
struct ReportReturnToCity {};
struct ClickBuilding {
    std::string build_id;
    int build_idu = 0;
    bool opens = false;  ///< its buttons; otherwise they go
};
struct ClickHeroListViewItem {
    std::string hero;
};
struct ClickSummonHeroBtnInHeroListView {
    std::string hero;
};
/// The single normal summon, free or paid.
struct ClickSummonNormalFreeBtn {};
/// The single top summon, when it is free.
struct ClickSummonHighFreeBtn {};
/// The first tap on a hero's reveal, and its OK.
struct ClickSummonCardHeroContine {
    std::string hero;
};
struct ClickSummonCardHeroComfirmBtn {
    std::string hero;
};
struct ClickExitBtnInHeroListView {};
struct ClickHeroWearEquipBtn {
    std::string hero;
};
struct ClickHeroLvUpMilitaryBtn {
    std::string hero;
};
/// The button of the result panel, of any kind.
struct ClickHeroLvUpMilitaryShowViewComfirmBtn {
    std::string hero;
};
struct ClickExitBtnHeroMainView {
    std::string hero;
};
struct ClickBuildHarvestRes {
    std::string build_id;
    int build_idu = 0;
};
/// A step that is counted with its building.
struct BuildingStep {
    std::string build_id;
    int build_idu = 0;
};
struct BuildingComplete : BuildingStep {};
struct ClickEnterBarracksBuildingBtns : BuildingStep {};
struct ClickTrainSoldierBtns : BuildingStep {
    std::string soldier_id;
};
struct ClickTrainSoldierImmediatelyBtns : BuildingStep {};
struct ClickTrainSoldierImmediatelyConsumeDiamondsComfirmBtn : BuildingStep {};
struct ClickCityVacantLand {
    std::string type;
    int pos = 0;
};
/// The build buttons of the building picker: that of its wheel, and that of its conditions.
struct ClickBuildSelectTypeComfirmBtn {
    std::string build_id;
    int pos = 0;
};
struct ClickBuildComfirmBtn {
    std::string build_id;
    int pos = 0;
};
/// For the same: a new player doesn't want the story.
struct ClickSkipLoginStoryBtn {};
/// Drops the steps that wait, and what they wait for.
struct ForgetGuideSteps {};

// --- Steps of new players, for the statistics
struct ClickMainUiBtn {
    std::string id;
};
/// From where he comes back to the city.
struct SetReturnCityFlag {
    std::string source;
    std::string brId;  ///< the stage of a battle
};
