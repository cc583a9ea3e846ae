#pragma once

#include "engine/Label.h"
#include "game/core/SceneId.h"
#include "game/core/TestCore.h"
#include "game/core/User.h"
#include "game/net/GameNetwork.h"
#include "localserver/LocalServer.h"

#include <algorithm>
#include <string>

/// A player in an empty city, with the game server behind him.
class TestNet : public TestCore {
public:
    TestNet() {
        enter(SceneId::CityScene);
        gNetwork->changeServer(server.address());
        gNetwork->setToken("token");
        server.with([](localserver::World& world) { world.accounts["token"].token = "token"; });
        gUser->updateModuleData("actorInfo",
                                Data::map({{"user_info", Data::map({{"score", Data::map({{"D", 100}})}})}}));
    }

    /// In frames of the usual length. Before each, everything under way on the connections arrives.
    void pass(double seconds) {
        for (long frames = std::lround(seconds / Engine::frameInterval); frames > 0; --frames) {
            while (!(network.isQuiet() & server.isQuiet())) {
            }
            frame();
        }
    }

    bool isMasked() {
        const auto& nodes = scene().children();
        return std::any_of(nodes.begin(), nodes.end(), [](const auto& node) {
            return node->isVisible() && node->order() == SceneMgr::LOADING_LEVEL;
        });
    }
    /// What the player reads for a moment.
    std::string prompt() {
        const Node* prompt = scene().child("prompt");
        const auto* label = prompt ? dynamic_cast<const Label*>(prompt->children().front().get()) : nullptr;
        return label ? label->text() : "";
    }

    localserver::LocalServer server{clock, "assets"};
};
