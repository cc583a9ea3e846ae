/*
 * Runs a Downloader against a local server under a manual clock and compares what its listeners
 * hear. The fixture turns every call of a listener into a word in one string, so the order, the
 * number and the contents of the calls are checked together. Time moves only when a test passes
 * it, frame by frame.
 */
#include "engine/network/Download.h"

#include "base/Files.h"
#include "base/TemporaryFolder.h"
#include "engine/network/Online.h"

#include <memory>
#include <string>

namespace {

struct DownloadTest : testing::Test {
    Online online;
    Scope scope;
    std::string events;

    // Each file is ten times its own letter, so the data shows which file it came from.
    DownloadTest() {
        for (const char* name : {"a", "b", "c"}) online.server.serve(name, std::string(10, *name));
    }

    // Writes "a:now,soFar,expected" for progress, "a=data" for the end and "a failed status" for
    // an error. The name is captured by copy because the listeners outlive the argument.
    DownloadListeners listeners(const std::string& name) {
        return {.done = [=, this](const std::string& data) { events += name + "=" + data + " "; },
                .failed =
                    [=, this](const DownloadError& error) {
                        events += name + " failed " + std::to_string(error.status) + " ";
                    },
                .progress =
                    [=, this](const DownloadProgress& progress) {
                        events += name + ":" + std::to_string(progress.now) + "," +
                                  std::to_string(progress.soFar) + "," + std::to_string(progress.expected) +
                                  " ";
                    }};
    }

    // Empties the record as it returns it, so the next call tells only of its own stretch of time.
    std::string eventsOf(double seconds) {
        online.pass(seconds);
        return std::exchange(events, "");
    }
};

TEST_F(DownloadTest, CarriesSoManyAtOnceAndTellsHowFarTheyAre) {
    // With room for one download, b and c have to wait until the one before them has ended, well
    // or badly.
    Downloader downloader(online.network, 1);
    online.server.upset("a", {.pieces = 2});
    online.server.upset("b", {.status = 500});
    for (const char* name : {"a", "b", "c"})
        downloader.fetch(scope, online.server.address() + name, listeners(name));
    EXPECT_EQ(eventsOf(0.1), "a:5,5,10 ");
    EXPECT_TRUE(online.server.received("b").empty());
    // The second piece brings 5 new bytes, 10 so far. The failure of b carries the server's
    // status, reports no progress and makes room for c.
    EXPECT_EQ(eventsOf(1), "a:5,10,10 a=aaaaaaaaaa b failed 500 c:10,10,10 c=cccccccccc ");
}

TEST_F(DownloadTest, OnlyOneThatStandsStillHasFailed) {
    Downloader downloader(online.network);
    online.server.serve("long", std::string(200, 'x'));
    // The 200 pieces take longer than the silent download is given, yet this one finishes: the
    // limit is on the time without any data, not on the whole duration.
    online.server.upset("long", {.pieces = 200});
    online.server.upset("a", {.silent = true});
    std::string ended;
    for (const char* name : {"long", "a"})
        downloader.fetch(scope, online.server.address() + name,
                         {.done = [&](const std::string& data) { ended += std::to_string(data.size()); },
                          .failed = [&](const DownloadError& error) { ended += error.text + ", "; }});
    online.pass(29);
    EXPECT_EQ(ended, "");
    online.pass(12);
    EXPECT_EQ(ended, "nothing came for too long, 200");
}

TEST_F(DownloadTest, AFileAppearsWhole) {
    const TemporaryFolder folder;
    Downloader downloader(online.network);
    online.server.upset("b", {.cut = true});
    // The folder "new" doesn't exist beforehand and has to be made along the way.
    downloader.fetch(scope, online.server.address() + "a", listeners("a"), folder / "new/a");
    downloader.fetch(scope, online.server.address() + "b", listeners("b"), folder / "b");
    // An ordinary file stands where a folder is needed, so c can't be stored. It fails with status
    // 200, since the server's answer itself was fine.
    files::write(folder / "file", "");
    downloader.fetch(scope, online.server.address() + "c", {.failed = listeners("c").failed},
                     folder / "file/c");
    online.pass(1);
    EXPECT_EQ(files::read(folder / "new/a"), "aaaaaaaaaa");
    EXPECT_FALSE(files::exists(folder / "b"));
    // Data that went into a file isn't handed over again, so done gets an empty string.
    EXPECT_NE(events.find("a= "), std::string::npos) << events;
    EXPECT_NE(events.find("b failed 0 "), std::string::npos) << events;
    EXPECT_NE(events.find("c failed 200 "), std::string::npos) << events;
}

TEST_F(DownloadTest, ReportsOnlyToThoseWhoAreThere) {
    auto downloader = std::make_unique<Downloader>(online.network, 1);
    const std::string address = online.server.address();
    auto owner = std::make_unique<Scope>();
    EXPECT_EQ(downloader->fetch(*owner, address + "a", listeners("a")), 1u);
    const auto second = downloader->fetch(scope, address + "b", listeners("b"));
    downloader->fetch(scope, address + "c", {.done = [&](const std::string&) {
                          // Destroys the downloader from within its own callback, which it must
                          // survive. The new one counts its ids from 1 again.
                          downloader = std::make_unique<Downloader>(online.network);
                          EXPECT_EQ(downloader->fetch(scope, address + "a", listeners("next")), 1u);
                      }});
    // The first download loses its owner and the second is stopped; neither may report anything,
    // nor keep c from its turn.
    owner.reset();
    downloader->stop(second);
    EXPECT_EQ(eventsOf(1), "next:10,10,10 next=aaaaaaaaaa ");
}

}  // namespace
