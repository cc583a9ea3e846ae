#include "game/Game.h"

#include "game/core/GlobalEvent.h"
#include "game/core/NotificationCenter.h"
#include "game/core/SceneMgr.h"
#include "game/login/StartScene.h"
#include "game/ui/LangManager.h"

Game::Game(Machine& machine, GameOptions options)
    : options_(std::move(options)),
      engine_(machine, {.resourceRoots = {options_.assets}, .writableFolder = options_.writableFolder}) {
    const auto& language = services_.make<LangManager>();
    engine_.setTranslator([&language](const std::string& key) { return language.getData(key); });

    services_.make<GlobalEvent>();
    services_.make<SceneMgr>();
    services_.make<NotificationCenter>();

    engine_.show(std::make_unique<StartScene>(options_.server));
}
