/*
 * Makes an account by running the local server's own login handler, without a request from the
 * game. The token it returns finds the account, which must be set in caller before giveLord() and
 * Tasks use it.
 */
#include "game/login/NewPlayer.h"

#include "localserver/task/Tasks.h"

void addBeginner(TestGame& game, const std::string& uid, const std::string& mainTask) {
    using namespace localserver;
    expectNewPlayers(game);
    game.server.with([&](World& world) {
        Caller caller{world, game.clock.now(), nullptr, {}};
        const Data fields = Data::map({{"uid", uid}, {"name", uid}, {"pw", "x"}});
        const Answer entered = findAction("IndexAction.index")->handler(caller, fields);
        caller.account = &world.accounts.at(entered.info["access_token"].text());
        giveLord(caller, 1001);
        if (!mainTask.empty()) Tasks(caller).setMainTask(mainTask);
    });
}
