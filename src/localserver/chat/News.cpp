/*
 * Delivers pushes to many players through one shared list of numbered news. `tellEverybody` adds
 * to the list and serves the caller at once; the others get theirs when the chore runs for them.
 * Each account keeps the number of the last news it has passed, so nothing is pushed to it twice.
 */
#include "localserver/chat/News.h"

#include "base/Json.h"
#include "localserver/Chores.h"
#include "localserver/guild/Guilds.h"
#include "localserver/state/Goods.h"
#include "localserver/state/Records.h"
#include "localserver/state/StartData.h"

namespace localserver {

namespace {

Data news(Caller& caller) { return mapAt(shared(caller), "news"); }

/// Each has a number; an account notes the last one that it has heard.
void tellNews(Caller& caller) {
    const Data guild = Guilds(caller).own();
    Data own = more(caller, "chat");
    const std::int64_t heard = own["heard"].whole();
    for (const Data& told : news(caller)["list"].values()) {
        if (told["number"].whole() <= heard) continue;
        // The mark moves on before the guild is tested. News of another guild is thus passed for
        // good, and who joins it later doesn't hear them.
        own.set("heard", told["number"]);
        if (const std::string gid = told["gid"].text(); gid.empty() || gid == guild["gid"].text())
            caller.push(told["command"].text().c_str(), told["body"].clone());
    }
}
const Chore hear(tellNews);

Data noticeOf(int notice, const Data& arguments) {
    Data list = Data::list();
    for (const Data& argument : arguments.values())
        list.append(argument.isContainer() ? argument : Data::map({{"str", argument}}));
    // `data` is a text with JSON inside, not a list. A plain argument has been wrapped as a map
    // with `str`.
    return Data::map({{"tpId", notice}, {"data", writeJson(list)}});
}

}  // namespace

void tellEverybody(Caller& caller, const char* command, const Data& body, const std::string& gid) {
    constexpr std::size_t most = 100;
    Data all = news(caller);
    // Counted apart from the list, because the list loses its oldest entries and its size stops
    // growing at 100. A player who falls further behind than that misses those.
    const std::int64_t number = all["last"].whole() + 1;
    all.set("last", number);
    std::vector<Data> list = all["list"].values();
    if (list.size() == most) list.erase(list.begin());
    list.push_back(Data::map({{"number", number}, {"gid", gid}, {"command", command}, {"body", body}}));
    all.set("list", Data::list(std::move(list)));
    tellNews(caller);
}

void announce(Caller& caller, int notice, const Data& arguments, const std::string& gid) {
    tellEverybody(caller, "Ack_System_Message", noticeOf(notice, arguments), gid);
}

void pushNotice(Caller& caller, int notice, const Data& arguments) {
    caller.push("Ack_System_Message", noticeOf(notice, arguments));
}

void skipNews(Caller& caller) { more(caller, "chat").set("heard", news(caller)["last"].whole()); }

}  // namespace localserver
