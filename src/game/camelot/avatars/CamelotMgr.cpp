/*
 * Speaks with the server of the town: requests go out as `Data` maps, and records that come in are
 * read into structs and handed to listeners. `login` prepares the socket, whose `connected` signal
 * leads to `enter`; the server's answer then reaches the listener set by `reisterLogin`. What
 * belongs to one login hangs on `connection_`, which the next login or `closeSocket` ends.
 * Listeners registered from outside hang on the scope their owner passes, so they don't end with a
 * login.
 */
#include "game/camelot/avatars/CamelotMgr.h"

#include "base/Log.h"
#include "core/tables/ServerRecord.h"
#include "game/lord/UserLordMgr.h"

#include <stdexcept>
#include <utility>

namespace {

constexpr int messageKind = 101, version = 1;
constexpr GridPoint firstPlace{50, 60};

Data actorInfo() { return gUser->getModuleData("actorInfo"); }
Data ownGuild() { return gUser->getModuleData("guildInfo")["group"]; }

// Shared by entering and changing, so that both send a look under the same keys.
void addLook(Data& message, const AvatarLook& look) {
    for (const auto& [name, piece] :
         {std::pair{"m", look.mount}, {"c", look.clothes}, {"w", look.wing}, {"wp", look.weapon}})
        message.set(name, piece);
}

template <class Record>
void listen(SocketBase& socket, const Scope& owner, SOCKET_STP code, const Protocol& form, const char* name,
            std::function<void(const Record&)> callback) {
    // Checked before anything is registered, as an empty function would otherwise throw only when
    // a record arrives.
    if (!callback) throw std::invalid_argument(text::of(name, " 不是一个有效的函数"));
    // The listener outlives this call, so it keeps its own copy of the form and takes over the
    // callback.
    socket.addRecordListener(owner, code, [form, callback = std::move(callback)](ByteBuffer& buffer) {
        callback(readServerRecord<Record>(form.readStream(buffer)));
    });
}

}  // namespace

GridPoint CamelotMgr::getLastPos() const {
    const Data last = actorInfo()["last_xy"];
    return last ? GridPoint{int(last["x"].whole()), int(last["y"].whole())} : firstPlace;
}

void CamelotMgr::login(Entered done, std::optional<GridPoint> place, const std::string& uid,
                       std::optional<int> level) {
    // This also holds while a connection is still being made. The arguments of this call, `done`
    // among them, are then dropped.
    if (socket_.getState() == SocketState::STATUS_ALREADY_CONNECTED ||
        socket_.getState() == SocketState::STATUS_ALREADY_IN_PROGRESS)
        return log::info("CamelotMgr:login ", static_cast<int>(socket_.getState()));
    // Settled once: a later reconnect enters at this place, not where the player has walked to
    // since.
    const GridPoint entry = place.value_or(getLastPos());
    const Data actor = actorInfo();
    socket_.init(actor["multiplayer_url"].text(), static_cast<int>(actor["multiplayer_port"].whole()), true);

    // Must come before the new listeners, which use the same scope. Without it a second login
    // would enter twice and call the earlier `done` as well.
    connection_.end();
    socket_.connected.connect(connection_, [this, entry, uid, level] {
        log::info("卡美洛服务器连接成功");
        enter(entry, uid, level);
    });
    socket_.failed.connect(connection_, [] { log::info("卡美洛服务器连接失败"); });
    socket_.closed.connect(connection_, [] { log::info("卡美洛服务器关闭连接"); });
    reisterLogin(connection_, [entry, done = std::move(done)](const CamelotPlayers& there) {
        // The place is noted only when the server's record has come, and only if there is a
        // `last_xy` to write to. `done` is called after that.
        if (Data last = actorInfo()["last_xy"]) last.set("x", entry.x), last.set("y", entry.y);
        if (done) done(there);
    });
    // Comes last, so that no signal or record can arrive before its listener is in place.
    socket_.connect();
}

// Each message of this class starts from this map, and its sender adds the rest. The code is sent
// as the value that `gProtocolNames` has for it.
Data CamelotMgr::request(SOCKET_STP code) {
    const Data actor = actorInfo();
    return Data::map({{"ct", messageKind},
                      {"stp", gProtocolNames->valueOf(code)},
                      {"a", actor["app_id"]},
                      {"z", actor["zone"]}});
}

// Runs whenever the socket has connected. Name, title, guild and look are read at that moment, so
// a reconnect sends the present ones, while the place, the uid and a given level are still those
// passed to `login`.
void CamelotMgr::enter(const GridPoint& place, const std::string& uid, std::optional<int> level) {
    Data message = request(SOCKET_STP{"CAMELOT_ENTER"});
    const Data guild = ownGuild();
    for (const auto& [name, value] : std::initializer_list<std::pair<const char*, Data>>{
             {"ver", version},
             {"u", uid.empty() ? gLordMgr->getLordUid() : uid},
             {"n", gLordMgr->getLordName()},
             {"title", gLordMgr->titles.getLordTitleId()},
             {"vip", actorInfo()["vip_lv"].whole()},
             {"x", place.x},
             {"y", place.y},
             {"lv", level.value_or(gLordMgr->getLordLv())},
             {"g", guild["g_name"].text()},
             {"gid", guild["gid"].whole()}})
        message.set(name, value);
    // The look is that of the player's own lord even when another uid was given.
    addLook(message, getLordInfo());
    socket_.sendMsg(message);
}

// Here the caller chooses the look, while name, guild and VIP level are read afresh.
void CamelotMgr::actorChange(const AvatarLook& look) {
    Data message = request(SOCKET_STP{"CAMELOT_CHANGE"});
    message.set("p", 0);
    message.set("n", gLordMgr->getLordName());
    message.set("g", ownGuild()["g_name"].text());
    message.set("vip", actorInfo()["vip_lv"].whole());
    addLook(message, look);
    socket_.sendMsg(message);
}

void CamelotMgr::actorMove(const GridPath& path) {
    Data message = request(SOCKET_STP{"CAMELOT_MOVE"}), points = Data::list();
    // The points keep the order of the path. An empty path still sends a message, with an empty
    // list.
    for (const GridPoint& point : path) points.append(Data::map({{"x", point.x}, {"y", point.y}}));
    message.set("pt", points);
    socket_.sendMsg(message);
}

void CamelotMgr::closeSocket() {
    log::info("CamelotMgr:closeSocket 卡美洛socket断开连接");
    // The listeners end first, so that a close that was asked for doesn't set off those of this
    // login.
    connection_.end();
    socket_.close();
}

// --- Records

void CamelotMgr::reisterLogin(const Scope& owner, Entered onLogin) {
    // Like the other forms below, it is built at the first registration and shared by later ones.
    // The buffer is read by it, so its fields have to match what the server writes.
    static const Protocol form =
        mapRecord({defineDesc("list", PT_Array(Protocol(mapPlayerFields()))),
                   defineDesc("robotMinNum", PT_UShort), defineDesc("robotMaxNum", PT_UShort)});
    listen<CamelotPlayers>(socket_, owner, SOCKET_STP{"CAMELOT_ENTER"}, form, "onLogin", std::move(onLogin));
}

void CamelotMgr::registerActorEnter(const Scope& owner,
                                    std::function<void(const CamelotPlayer&)> onActorEnter) {
    // One player, with the same fields as an entry of the list that answers a login.
    static const Protocol form = mapRecord({defineDesc("player", Protocol(mapPlayerFields()))});
    listen(socket_, owner, SOCKET_STP{"CAMELOT_ACTOR_ENTER"}, form, "onActorEnter", std::move(onActorEnter));
}

// The code is the one that `actorMove` sends, but the shape differs: the points go out under "pt"
// and come in under "list", with the uid of who walks.
void CamelotMgr::registerActorMove(const Scope& owner, std::function<void(const CamelotMove&)> onActorMove) {
    static const Protocol form =
        mapRecord({defineDesc("u", PT_MiniString), defineDesc("list", PT_MiniArray(mapPointProtocol()))});
    listen(socket_, owner, SOCKET_STP{"CAMELOT_MOVE"}, form, "onActorMove", std::move(onActorMove));
}

void CamelotMgr::registerActorLeave(const Scope& owner,
                                    std::function<void(const CamelotLeave&)> onActorLeave) {
    static const Protocol form = mapRecord({defineDesc("u", PT_MiniString)});
    listen(socket_, owner, SOCKET_STP{"CAMELOT_LEAVE"}, form, "onActorLeave", std::move(onActorLeave));
}

void CamelotMgr::registerActorChange(const Scope& owner,
                                     std::function<void(const MapPlayer&)> onActorChange) {
    // Spelled out instead of using `mapPlayerFields`, as this record has fewer fields. A listener
    // should take over only these from the `MapPlayer`, not replace a whole player by it.
    static const Protocol form =
        mapRecord({defineDesc("u", PT_MiniString), defineDesc("m", PT_UShort), defineDesc("p", PT_UShort),
                   defineDesc("w", PT_UShort), defineDesc("c", PT_UShort), defineDesc("wp", PT_UShort),
                   defineDesc("n", PT_MiniString), defineDesc("g", PT_MiniString), defineDesc("gid", PT_UInt),
                   defineDesc("vip", PT_UChar)});
    listen(socket_, owner, SOCKET_STP{"CAMELOT_CHANGE"}, form, "onActorChange", std::move(onActorChange));
}

void CamelotMgr::registerRobotNum(const Scope& owner,
                                  std::function<void(const CamelotRobots&)> onRobotNumChange) {
    // The same two numbers also come with the answer to a login, so whoever uses them has to
    // listen to both records.
    static const Protocol form =
        mapRecord({defineDesc("robotMinNum", PT_UShort), defineDesc("robotMaxNum", PT_UShort)});
    listen(socket_, owner, SOCKET_STP{"CAMELOT_ROBOT_NUM"}, form, "onRobotNumChange",
           std::move(onRobotNumChange));
}
