#pragma once

#include "core/SceneId.h"
#include "core/TestCore.h"
#include "core/player/User.h"
#include "engine/text/RichText.h"
#include "localserver/TestServer.h"
#include "net/ProxyManager.h"
#include "net/gate/SocketProxy.h"
#include "net/http/GameNetwork.h"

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

    /// In frames of the usual length. Before each and at the end, everything under way on the connections
    /// arrives.
    void pass(double seconds) {
        for (long frames = std::lround(seconds / Engine::frameInterval); frames > 0; --frames) {
            server.settle(network);
            frame();
        }
        server.settle(network);
    }

    /// As after the player's login.
    void enterGate() {
        gSocketProxy->setAddress("127.0.0.1", server.ports().gate);
        gProxyManager->initSocketModule();
        gProxyManager->connectSocket();
        pass(0.4);
    }

    bool isMasked() {
        const auto& nodes = scene().children();
        return std::any_of(nodes.begin(), nodes.end(), [](const auto& node) {
            return node->isVisible() && node->order() == SceneMgr::LOADING_LEVEL;
        });
    }
    /// What the player reads for a moment.
    std::string prompt() {
        const Node* shown = scene().child("prompt");
        const auto* plate = shown ? shown->children().front().get() : nullptr;
        return plate ? dynamic_cast<const RichText&>(*plate->children().front()).text() : "";
    }

    TestServer server{clock};
};
