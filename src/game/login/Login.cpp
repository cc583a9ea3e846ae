/*
 * Takes an account through a chain of asynchronous steps: login request, basic info, modules,
 * city. send keeps the uid and handleLogin the answer for what follows. A player without a lord
 * turns off into leadNewPlayer, and the chain rests until initData is called with the chosen lord;
 * from there both kinds of player go through handleGetBacisInfo, loginModules and complete. The
 * order matters: the token is set before the basic info is requested, and modules get their turn
 * only after the login steps.
 */
#include "game/login/Login.h"

#include "base/Guard.h"
#include "base/Log.h"
#include "core/DebugSwitches.h"
#include "core/LocalData.h"
#include "core/LorwickConfig.h"
#include "core/MyApp.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/LoginData.h"
#include "core/player/LoginStep.h"
#include "core/player/User.h"
#include "engine/Engine.h"
#include "engine/device/LocalStore.h"
#include "game/guide/GuideBattleMessages.h"
#include "game/guide/GuideMessages.h"
#include "game/login/LoginMessages.h"
#include "game/platform/PlatformMessages.h"
#include "net/http/GameNetwork.h"
#include "net/http/RestartPrompts.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/scenes/TransitionView.h"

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

// Used twice on the same info, with false for the record "actorInfo" and with true for the
// modules, so each field lands on just one side.
Data partOf(const Data& info, bool wantsSections) {
    Data part = Data::map();
    info.each([&](std::string_view name, const Data& value) {
        if (isSection(name) == wantsSections) part.set(name, value);
    });
    return part;
}

const LoginStep keepActorInfo{LoginOrder::ActorInfo, "actorInfo", [](const Data& info) {
                                  // The record is updated before the event goes out, so that
                                  // listeners find the new values.
                                  gUser->updateModuleData("actorInfo", partOf(info, false));
                                  gEvent->dispatchTaskEvent(ActorInfoDataCache{});
                              }};

constexpr const char* lordsChosenHere = "abTestInfo";  ///< accounts that chose their lord on this device
constexpr const char* loginWorld = "LOGIN_WORLD";
// Written over the choice once a login has succeeded; a failed login leaves the choice for the
// next try.
constexpr int noWorld = -1;

/// The server that the player has chosen for the next login, and for that one only.
std::optional<int> chosenWorld() {
    const auto world = engine().machine().store.whole(loginWorld).value_or(0);
    return world == noWorld ? std::nullopt : std::optional(static_cast<int>(world));
}

/// How a new player is led into the game. Whoever has chosen a lord on this device knows the way.
std::string testGroup(const std::string& uid, const std::string& given) {
    // Debug switches win over the rest. Next, a lord chosen on this device gives "a2", whatever
    // the server said. Only then does the server's group count, with "a0" in place of an empty
    // one.
    for (const char* group : {"a0", "a1", "a2", "a3", "ss"})
        if ((*gDebug)[group]) return group;
    if (gLocal->getData(lordsChosenHere)[uid].truth()) return "a2";
    return given.empty() ? "a0" : given;
}

/// What has entered itself, by its place; those of one place by name.
template <class Kind, class Place>
std::vector<std::pair<std::string, Kind>> inOrder(const std::map<std::string, Kind, std::less<>>& entries,
                                                  Place place) {
    std::vector<std::pair<std::string, Kind>> sorted(entries.begin(), entries.end());
    std::stable_sort(sorted.begin(), sorted.end(), [&](const auto& a, const auto& b) {
        return std::invoke(place, a.second) < std::invoke(place, b.second);
    });
    return sorted;
}

}  // namespace

void Login::login(const LoginAccount& account) {
    LoginRequest request{account};
    if (const auto world = chosenWorld()) {
        request.account.world = *world;
        tell(CommitInfoToSDK{"SelectServer", Data::map({{"serverID", *world}})});
    }
    send(request, account.uid);
}

void Login::loginByVK(const LoginAccount& account) {
    LoginRequest request{account, LoginRequest::Way::VK};
    // Unlike login, this falls back to the account's own world when no choice is waiting.
    request.account.world = chosenWorld().value_or(account.world);
    send(request, account.uid, true);
}

void Login::loginParms(const Data& fields) { send(PartnerLoginRequest{fields}, fields["uid"].text()); }

template <class Request>
void Login::send(const Request& request, const std::string& uid, bool get) {
    // testGroup and the list of accounts that chose their lord here need this uid after the
    // answer, so it is kept before the request goes out.
    uid_ = uid;
    started();
    gNetwork->request(scope_, request,
                      [this](const Reply<Request>& reply) {
                          // An answer without an access token counts as a failure, even if the
                          // request itself went through.
                          if (reply && !reply.answer.access_token.empty())
                              handleLogin(reply.answer);
                          else
                              handleLoginError("error service");
                      },
                      {.get = get, .hearsFailure = true});
}

void Login::handleLoginError(const std::string& reason) {
    gEvent->dispatchTaskEvent(M_HandleLoginError{reason});
    failed();
}

void Login::handleLogin(const LoginRequest::Answer& answer) {
    tell(ClickLoginButton{});
    tell(SetInitLocalPaymentInfo{});
    if (gLocal->get(isQQSpace) == 1) gLocal->set(hasBoundQQ, 1);
    answer_ = answer;
    hasSelectLord_ = false;
    // Token and server must be in place before initData sends the next request.
    gNetwork->setToken(answer.access_token);
    if (!answer.host.empty()) gNetwork->changeServer(answer.host);
    if (chosenWorld()) engine().machine().store.set(loginWorld, noWorld);

    abTest_ = testGroup(uid_, answer.ab);
    log::info("ab test: ", abTest_);
    if (answer.have_lord)
        initData();
    else
        gEvent->dispatchTaskEvent(PrePlayStory{.bNewUser = true}, {scope_, [this] { leadNewPlayer(); }});
}

void Login::leadNewPlayer() {
    if (SKIP_GUIDE || abTest_ == "a2" || abTest_ == "a3") {
        tell(RemoveLoginView{});
        // A true result means that somebody has taken over. Otherwise both branches fall through
        // to the warning and the return to the login.
        if (tell(SelectHero{})) return;
    } else {
        tell(PrepareGuideSteps{});
        if (tell(EnterPreGuidScene{.step = 1})) return;
    }
    log::warn("there is nobody who lets a new player choose a lord");
    gApp->returnToLogin();
}

// Players who already have a lord come here straight from handleLogin with no arguments, new ones
// with their choice. The gate is handed on from callback to callback until complete uses it.
void Login::initData(const std::string& chosenLord, EnterGate gate) {
    hasSelectLord_ = true;
    gNetwork->request(scope_, BasicInfoRequest{chosenLord},
                      [this, chosenLord, gate = std::move(gate)](const Reply<BasicInfoRequest>& reply) {
                          if (!reply) {
                              // A refusal with a message is shown to the player; one without leads
                              // to restartGame2. Both then end in M_HandleLoginError.
                              if (reply.msg.empty())
                                  restartGame2("err_code_12");
                              else
                                  refuse(reply.msg, !chosenLord.empty());
                              return handleLoginError(reply.msg);
                          }
                          // Noted only after the server has accepted the lord, so a refused choice
                          // does not put the account into group "a2" at its next login.
                          if (!chosenLord.empty()) {
                              Data accounts = gLocal->getData(lordsChosenHere);
                              accounts.set(uid_, true);
                              gLocal->writeData(lordsChosenHere, accounts);
                          }
                          handleGetBacisInfo(reply.answer.info, reply.time, gate);
                      },
                      {.hearsFailure = true});
}

/// Who was choosing a lord has no login view any more that could let him try again.
void Login::refuse(const std::string& reason, bool isChoosingLord) {
    constexpr float timeToRead = 2.5f;
    showMsg(Words::key(reason));
    if (isChoosingLord) engine().after(scope_, timeToRead, [] { gApp->returnToLogin(); });
}

void Login::handleGetBacisInfo(const Data& info, double serverTime, EnterGate gate) {
    // Cloned so that adding `time` does not change the info that the steps and modules get.
    lowLevelBasicInfo_ = info.clone();
    lowLevelBasicInfo_.set("time", serverTime);
    // The steps get the whole info, sections included, and have all been called before the first
    // module's turn; the modules get the sections alone.
    for (const auto& [name, step] : inOrder(LoginSteps::all(), &LoginStepKind::order))
        guarded("login step " + name, [&] { step.take(info); });

    loginModules({.sections = partOf(info, true), .serverTime = serverTime},
                 {scope_, [this, gate = std::move(gate)] { complete(gate); }});
}

void Login::loginModules(const LoginData& login, Done all) {
    auto modules = inOrder(Modules::all(), &ModuleKind::row);
    // Modules that take no part in the login must go before the count is taken, or `left` would
    // never reach 0 in the log.
    std::erase_if(modules, [](const auto& module) { return module.second.atLogin == AtLogin::No; });
    // Shared, because a module may finish after this method has returned. The number serves the
    // log only; the way on depends on the shares of `all` that another() gives out.
    const auto left = std::make_shared<std::size_t>(modules.size());
    for (const auto& [name, kind] : modules) {
        log::info("模块 ", name, " onLogin");
        Done done(
            scope_,
            [name, left, all = all.another().asFunction()] {
                log::info("模块 ", name, " onEnd , left:", --*left);
                all();
            },
            "模块重复回调onEnd, " + name);
        guarded("login of " + name, [&] { gUser->getModule(name)->onLogin(login, std::move(done)); });
    }
}

// LoginComplete goes out before the story, and the city waits for the story's end. Without a gate
// the city opens right then; a gate gets enterCity instead and decides when to call it.
void Login::complete(const EnterGate& gate) {
    gEvent->dispatchTaskEvent(LoginComplete{});
    gEvent->dispatchTaskEvent(PrePlayStory{.bNewUser = false},
                              {scope_, [gate] {
                                   const auto enterCity = [] {
                                       gSceneMgr->enterMainCity(TransitionView::Animated);
                                   };
                                   gate ? gate(enterCity) : enterCity();
                               }});
}
