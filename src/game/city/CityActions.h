#pragma once

#include "game/city/CityRequests.h"

#include <algorithm>
#include <cstddef>

/// The name of a server action, as a part of a type.
template <std::size_t length>
struct ActionName {
    constexpr ActionName(const char (&name)[length]) { std::copy_n(name, length, text); }
    char text[length]{};
};

/// An order of which nothing comes back but the player's counts, and perhaps a building:
///
///     gCityMgr->requests.send(SendGroupHelp{Data::map({{"build_idu", 45}, {"type", 1}})});
template <ActionName name>
struct CityOrder {
    static constexpr const char* action = name.text;
    Data form = Data::map();
    Data fields() const { return form; }
    using Answer = CityAnswer;
    static Answer read(const Data& info) { return Answer::read(info); }
};

using RunIndex = CityOrder<"IndexAction.run">;
using RaiseHero = CityOrder<"buildingAction.heroLvUp">;
using ViewUseItem = CityOrder<"ItemAction.viewUseItem">;
using ViewTenSummons = CityOrder<"FeedAction.Lottery10">;
using HurryUpgrade = CityOrder<"BuildingAction.speedupBuildingUpgrade">;
using HarvestBuilding = CityOrder<"BuildingAction.win">;  ///< {build_idu}: a single one

using SendGroupHelp = CityOrder<"GroupAction.sendGroupHelp">;  ///< {build_idu, type}
using ViewGroupHelp = CityOrder<"GroupAction.viewGroupHelp">;
using AgreeGroupHelp = CityOrder<"GroupAction.agreeHelp">;

// --- At the institute
using ViewInstitute = CityOrder<"BuildingAction.techView">;
using StudyAtInstitute = CityOrder<"BuildingAction.studyTech">;
using StudyAtInstituteAtOnce = CityOrder<"BuildingAction.immediatelyStudyTech">;
