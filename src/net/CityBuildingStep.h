#pragma once

#include "core/player/LoginStep.h"
#include "net/ProxyManager.h"

#include <string>
#include <string_view>

/// Gives a command the `idu` and level of its building at the login. Define it in the command's source file:
///
///     const CityBuildingStep<HAltarCommand> step{"B16"};
template <class Command>
struct CityBuildingStep : LoginStep {
    explicit CityBuildingStep(std::string build_id)
        : LoginStep(LoginOrder::Buildings, "building " + build_id, [build_id](const Data& info) {
              info["maincity"]["building_list"].each([&](std::string_view idu, const Data& building) {
                  if (building["build_id"].text() != build_id) return;
                  _GPHC<Command>()->setIdu(std::string(idu));
                  _GPHC<Command>()->setLv(static_cast<int>(building["build_lv"].whole(1)));
              });
          }) {}
};
