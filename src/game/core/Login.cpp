/*
 * Takes the player from the server's basic info into the main city. The info is split: the login
 * steps see all of it, while the modules get only the named sections. Steps run first and in
 * order, then each module that takes part in the login is started and reports its end through a
 * `Done`. When the last share of that `Done` is gone, `complete` announces the login, lets the
 * story play and enters the city, through the gate if there is one.
 */
#include "game/core/Login.h"

#include "base/Guard.h"
#include "base/Log.h"
#include "game/core/GlobalEvent.h"
#include "game/core/LoginData.h"
#include "game/core/LoginMessages.h"
#include "game/core/LoginStep.h"
#include "game/core/PlotEvents.h"
#include "game/core/SceneMgr.h"
#include "game/core/User.h"

#include <algorithm>
#include <array>
#include <vector>

namespace {

/// What goes to the modules and is no part of the record "actorInfo".
constexpr std::array<std::string_view, 14> sections{"group",
                                                    "task_data",
                                                    "lord",
                                                    "maincity",
                                                    "soldier_list",
                                                    "client_data",
                                                    "techView",
                                                    "vipView",
                                                    "getAllMail",
                                                    "heroView",
                                                    "bagView",
                                                    "dungeonView",
                                                    "fourteenpayView",
                                                    "ViewAccumulateReward"};

bool isSection(std::string_view name) {
    return std::find(sections.begin(), sections.end(), name) != sections.end();
}

// Called once with false and once with true, it splits the info without overlap: "lord" goes to
// the modules, a name missing from `sections` goes to "actorInfo".
Data partOf(const Data& info, bool wantsSections) {
    Data part = Data::map();
    info.each([&](std::string_view name, const Data& value) {
        if (isSection(name) == wantsSections) part.set(name, value);
    });
    return part;
}

// The record is stored before the event goes out, so that listeners find the new one in `gUser`.
const LoginStep keepActorInfo{LoginOrder::ActorInfo, "actorInfo", [](const Data& info) {
                                  gUser->updateModuleData("actorInfo", partOf(info, false));
                                  gEvent->dispatchTaskEvent(ActorInfoDataCache{});
                              }};

/// What has entered itself, by its place; those of one place by name.
template <class Kind, class Place>
std::vector<std::pair<std::string, Kind>> inOrder(const std::map<std::string, Kind, std::less<>>& entries,
                                                  Place place) {
    std::vector<std::pair<std::string, Kind>> sorted(entries.begin(), entries.end());
    // The map yields its entries by name and a stable sort keeps that order among equals: a at 2,
    // b at 1 and c at 1 come out as b, c, a.
    std::stable_sort(sorted.begin(), sorted.end(), [&](const auto& a, const auto& b) {
        return std::invoke(place, a.second) < std::invoke(place, b.second);
    });
    return sorted;
}

}  // namespace

void Login::handleGetBacisInfo(const Data& info, double serverTime, EnterGate gate) {
    // `time` is set on the clone; the steps get `info` itself, and the modules get the time as a
    // field of its own.
    lowLevelBasicInfo_ = info.clone();
    lowLevelBasicInfo_.set("time", serverTime);
    for (const auto& [name, step] : inOrder(LoginSteps::all(), &LoginStepKind::order))
        guarded("login step " + name, [&] { step.take(info); });

    // This `LoginData` is a temporary that ends with the statement, so a module that finishes
    // later must copy what it still needs.
    loginModules({.sections = partOf(info, true), .serverTime = serverTime},
                 {scope_, [this, gate = std::move(gate)] { complete(gate); }});
}

// `all` is held until the loop has ended, so modules that finish at once can't complete the login
// while others are still to be started. If no module takes part, the login completes on return.
void Login::loginModules(const LoginData& login, Done all) {
    for (const auto& [name, kind] : inOrder(Modules::all(), &ModuleKind::row)) {
        if (kind.atLogin == AtLogin::No) continue;
        log::info("模块 ", name, " onLogin");
        Done done(
            scope_,
            [name, all = all.another().asFunction()] {
                log::info("模块 ", name, " onEnd");
                all();
            },
            "模块重复回调onEnd, " + name);
        // If this throws, the `Done` is destroyed and thereby counts as finished, so a failing
        // module doesn't keep the player out of the city.
        guarded("login of " + name, [&] { gUser->getModule(name)->onLogin(login, std::move(done)); });
    }
}

void Login::complete(const EnterGate& gate) {
    gEvent->dispatchTaskEvent(LoginComplete{});
    // The gate is copied into the callback, which may run after the reference passed to `complete`
    // has ended.
    gEvent->dispatchTaskEvent(PrePlayStory{.bNewUser = false}, {scope_, [gate] {
                                                                    const auto enterCity = [] {
                                                                        gSceneMgr->enterMainCity();
                                                                    };
                                                                    gate ? gate(enterCity) : enterCity();
                                                                }});
}
