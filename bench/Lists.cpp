#include "Fling.h"

#include "base/Text.h"
#include "core/tables/ItemTable.h"
#include "game/chat/ChatMessages.h"
#include "game/guild/GuildGame.h"
#include "game/items/ItemsMessages.h"
#include "game/items/UserItemMgr.h"
#include "game/mail/MailMessages.h"
#include "ui/lists/LongList.h"

#include <benchmark/benchmark.h>

namespace {

constexpr int few = 50, many = 5000;

/// Copies the first entry under ids of their own, until there are so many.
void multiply(Data entries, const char* idField, int count) {
    const Data first = entries.values().front();
    for (int number = int(entries.size()); number < count; ++number) {
        const std::string id = text::of("copy", number);
        Data copy = first.clone();
        copy.set(idField, id);
        entries.set(id, copy);
    }
}

struct LongScreen {
    const char* name;
    void (*open)(TestGame& game, int rows);
    const char* place;  ///< the part that is the list or holds it
};

const LongScreen screens[] = {
    {"bag",
     [](TestGame&, int rows) {
         constexpr int columns = 4;
         for (int kind = 0; kind < rows * columns; ++kind) {
             ItemRow row = items["EXPH1"];
             row.id = text::of("KIND", kind);
             items.overlay(row.id, row);
             gItemMgr->setItem(row.id, 1);
         }
         gItemMgr->openView(Bag{});
     },
     "grid"},
    {"mail",
     [](TestGame& game, int rows) {
         game.server.with([rows](localserver::World& world) {
             for (const auto& [token, account] : world.accounts)
                 if (const Data reports = account.state["more"]["mails"]["6"]; reports.size() > 0)
                     multiply(reports, "id", rows);
         });
         _GSN(SHOW_FRAMEVIEW{});
         game.pass(0.5s);
         game.tap("reportBtn");
         // As if the player had pulled at the end once a second for long enough.
         dynamic_cast<LongList&>(game.part("mailList.ListView")).grow(rows);
     },
     "mailList.ListView"},
    {"members",
     [](TestGame& game, int rows) {
         joinGuild(game);
         game.server.with([rows](localserver::World& world) {
             multiply(world.shared["guilds"]["1"]["members"], "uid", rows);
         });
         _GSN(SHOW_GUILD_MEMBER_VIEW{});
         game.pass(1s);
         game.tap("grade_R5");
     },
     "list"},
    {"ranking",
     [](TestGame& game, int rows) {
         game.server.with(
             [rows](localserver::World& world) { multiply(world.shared["lords"], "uid", rows); });
         _GSN(SHOW_RANKVIEW{});
     },
     "content.list"}};

LongList& listIn(Node& place) {
    if (auto* list = dynamic_cast<LongList*>(&place)) return *list;
    return dynamic_cast<LongList&>(*place.children().back());
}

/// Pulls past the end, which asks for the next page.
void pull(TestGame& game, LongList& list) {
    list.setOffset({list.offset().x, 0});
    list.setOffset({list.offset().x, 150});
    list.ended(Touch{});
    game.pass(0.1s);
}

double flingOf(const LongScreen& screen, int rows) {
    TestGame game;
    game.login("veteran");
    screen.open(game, rows);
    game.pass(1s);
    LongList& list = listIn(game.part(screen.place));
    while (list.rowCount() < rows) pull(game, list);
    return flingFrame(list, FlingFrom::Top, [&] { game.pass(1s / 30.0); });
}

/// How many times more a frame of a fling costs with 5,000 rows than with 50: at most 1.2. The number is that
/// of the screen.
void longLists(benchmark::State& state) {
    const LongScreen& screen = screens[state.range(0)];
    for (auto _ : state) {
        const double small = flingOf(screen, few), large = flingOf(screen, many);
        state.counters[text::of(screen.name, " ms")] = large;
        state.counters[text::of(screen.name, " x")] = large / small;
    }
}

}  // namespace

BENCHMARK(longLists)->DenseRange(0, std::ssize(screens) - 1)->Iterations(1);
