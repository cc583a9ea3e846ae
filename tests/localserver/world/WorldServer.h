/*
 * Runs the local server's command and action handlers directly in one World of its own. Each body
 * is parsed from JSON text and given to the handler with a newly made Caller. What the handlers
 * push is kept as copies until a test takes it by name, while other results are read from the
 * account's state. The clock stands still unless a test moves it.
 */
#pragma once

#include "base/Json.h"
#include "base/Text.h"
#include "localserver/Actions.h"
#include "localserver/Chores.h"
#include "localserver/state/StartData.h"
#include "localserver/world/Land.h"
#include "localserver/world/MarchReport.h"

#include <optional>
#include <string>
#include <vector>

namespace localserver {

/// One account at the gate, without a connection. Bodies are written as JSON.
class WorldServer {
public:
    // The state of a new account replaces the whole of the old one, so the ids and the name are
    // set only after it.
    explicit WorldServer(const std::string& uid = "guest") : account_(world_.accounts["token"]) {
        account_.state = startOfAccount(world_, uid, now);
        account_.state.set("uid", uid);
        for (const char* key : {"uid", "uidk"}) account_.state["lord"].set(key, uid);
        account_.state["lord"].set("name", "Tester");
    }

    // The command has to be registered, as the result of the search is used unchecked. Nothing is
    // returned: look into the state or the pushes.
    void send(const std::string& command, const std::string& body = "{}") {
        Caller caller = this->caller();
        findCommand(command)->handler(caller, readJson(body).data);
    }
    Answer ask(const std::string& action, const std::string& fields = "{}") {
        Caller caller = this->caller();
        return findAction(action)->handler(caller, readJson(fields).data);
    }
    /// The chores are done once, at the end: as for a player who has been away.
    void pass(double seconds) {
        now += seconds;
        Caller caller = this->caller();
        doChores(caller);
    }

    /// Orders a march with soldiers of the first kind, and tells whether it has set out.
    bool march(MarchKind kind, Place to, int soldiers, const std::string& more = "") {
        const std::size_t before = marches().size();
        // With 5 soldiers the list holds {"k": "S1", "v": 5}; with 0 it stays empty.
        const std::string army = soldiers ? text::of(R"({"k": "S1", "v": )", soldiers, "}") : "";
        // The extra text lands right behind the formation, inside the outer object, so it has to
        // begin with its own comma.
        send("Req_March",
             text::of(R"({"tp": )", int(kind), R"(, "x": )", to.x, R"(, "y": )", to.y,
                      R"(, "formation": {"lord": 0, "hero": [], "soldier": [)", army, "]}", more, "}"));
        return marches().size() > before;
    }

    /// The last push of this name since the last call; nothing without one.
    Data pushed(const std::string& name) {
        Data found;
        // Takes out every push of this name and leaves the others: of A1, B1, A2, asking for A
        // gives A2 and keeps B1.
        std::erase_if(pushes_, [&](const auto& push) {
            if (push.first == name) found = push.second;
            return push.first == name;
        });
        return found;
    }
    /// What the map shows there.
    Data cell(Place place) {
        send("Req_Map_Data", text::of(R"({"x": )", place.x, R"(, "y": )", place.y, "}"));
        for (const Data& cell : pushed("Ack_Map_Data_Recv")["mapCellData"].values())
            if (placeOf(cell) == place) return cell;
        return {};
    }
    /// The nearest one to the castle that nobody holds.
    Place nearest(CellKind kind, int id) {
        send("Req_Map_Data",
             text::of(R"({"x": )", state()["x"].text(), R"(, "y": )", state()["y"].text(), "}"));
        std::optional<Place> found;
        // Squared distance, enough for comparing: offsets 3, 4 give 25 and beat 0, 6 with 36. Of
        // equally near cells the first stays.
        std::int64_t least = 0;
        for (const Data& cell : pushed("Ack_Map_Data_Recv")["mapCellData"].values()) {
            if (cell["tp"].whole() != int(kind) || cell["info"]["id"].whole() != id || cell.has("uid"))
                continue;
            const std::int64_t x = cell["x"].whole() - state()["x"].whole(),
                               y = cell["y"].whole() - state()["y"].whole();
            if (!found || x * x + y * y < least) found = placeOf(cell), least = x * x + y * y;
        }
        // Without a match this is a default Place, not an error.
        return found.value_or(Place{});
    }

    LandKind landAt(Place place) { return localserver::landAt(caller(), place); }

    Data state() { return account_.state; }
    Data marches() { return state()["more"]["marches"]; }
    Data soldiers() { return state()["soldier_list"]["S1"]; }
    double money(const char* code) { return state()["user_info"]["score"][code].number(); }
    Data all() {
        Caller caller = this->caller();
        return shared(caller);
    }
    void joinRavens() {
        all()["guilds"]["1"]["members"].set(
            state()["uid"].text(), Data::map({{"uid", state()["uid"]}, {"name", "Tester"}, {"status", 1}}));
    }

    double now = 1'500'000'000;

private:
    Caller caller() {
        return {world_, now, &account_, [this](const std::string& name, const Data& body) {
                    // Copies of Data share their contents, so without the clone a later change to
                    // the body would alter the noted push.
                    pushes_.emplace_back(name, body.clone());
                }};
    }

    // Has to stand before the account, which is a reference into this world. The paths are
    // relative to the working directory.
    World world_{.assets = "assets", .tables = localserver::Tables("assets/config")};
    Account& account_;
    std::vector<std::pair<std::string, Data>> pushes_;
};

}  // namespace localserver
