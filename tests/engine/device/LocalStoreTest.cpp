/*
 * Checks that stored values survive restarts, damaged files and refused writes, using real SQLite
 * files in temporary folders. A store writes what is pending when it is flushed or destroyed, so
 * tests close one by a block or a temporary, spoil the file or its copy, and open it anew. A
 * folder in the place of the `-wal` file stands for a disk without room. LoggedErrors gathers what
 * was reported, so that it can be counted.
 */
#include "engine/device/LocalStore.h"

#include "base/LoggedErrors.h"
#include "base/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <string>

TEST(LocalStore, KeepsTheLastValuesForTheNextRun) {
    const TemporaryFolder folder;
    const std::string file = folder / "local.db";
    // Both kinds of quotes and a zero byte must come back unchanged; the length of 7 keeps the
    // string from ending at the zero.
    const std::string odd("a'b\"\0\xC3\xA9", 7);
    {
        LocalStore store(file);
        EXPECT_FALSE(store.text("account"));
        for (int run = 0; run <= 20; ++run) store.set("runs", run);
        store.set("account", odd);
        EXPECT_EQ(store.whole("runs"), 20);
    }
    LocalStore store(file);
    EXPECT_EQ(store.text("account"), odd);
    // Text that is no number gives no whole, while a whole can be read as text.
    EXPECT_EQ(store.whole("account"), std::nullopt);
    EXPECT_EQ(store.whole("runs"), 20);
    EXPECT_EQ(store.text("runs"), "20");
}

TEST(LocalStore, IsReadableByItsOwnerOnly) {
    const TemporaryFolder folder;
    LocalStore store(folder / "local.db");
    store.set("account", "lord");
    // Brings the files onto the disk before the folder is listed, so that the copy is checked as
    // well.
    store.flush();
    for (const auto& entry : std::filesystem::directory_iterator(folder.path()))
        EXPECT_EQ(entry.status().permissions() & std::filesystem::perms(0777), std::filesystem::perms(0600))
            << entry.path();
}

TEST(LocalStore, ADamageCostsNothingThatWasKeptBefore) {
    const TemporaryFolder folder;
    const std::string file = folder / "local.db", copy = file + ".copy";
    {
        LocalStore store(file);
        // 500 values of 100 characters fill more than twelve pages of 4096 bytes, so page 5
        // exists.
        for (int i = 0; i < 500; ++i) store.set("key" + std::to_string(i), std::string(100, 'x'));
    }
    const auto damage = [](const std::string& path, int page) {
        // Opening for both reading and writing keeps the rest of the file; writing alone would
        // empty it.
        std::fstream(path, std::ios::in | std::ios::out | std::ios::binary).seekp(page * 4096)
            << std::string(4096, '\xA5');
    };
    // Page 0 holds the SQLite header, page 5 lies further in. The second round also needs the
    // first to have left a working file and copy.
    for (const int page : {0, 5}) {
        damage(file, page);
        EXPECT_TRUE(LocalStore(file).text("key1")) << "page " << page;
        EXPECT_TRUE(std::filesystem::exists(file + ".damaged"));
    }
    // With the file and the copy both broken the old values are gone, but the store must start
    // afresh and keep new ones.
    damage(file, 0);
    damage(copy, 0);
    LocalStore store(file);
    EXPECT_FALSE(store.text("key1"));
    store.set("fresh", 1);
    store.flush();
    EXPECT_EQ(LocalStore(file).whole("fresh"), 1);
}

TEST(LocalStore, TheCopyKnowsWhatAnEmptyOrMissingFileHasLost) {
    for (const bool isMissing : {false, true})
        for (const bool hasRoom : {false, true}) {
            SCOPED_TRACE(std::string(isMissing ? "missing" : "empty") + (hasRoom ? "" : ", no room"));
            const TemporaryFolder folder;
            const std::string file = folder / "local.db";
            // The temporary store closes at the end of the statement, which leaves both a file and
            // a copy.
            LocalStore(file).set("account", "lord");
            std::filesystem::remove(file);
            if (!isMissing) std::ofstream(file).flush();
            if (!hasRoom) std::filesystem::create_directory(file + "-wal");  // which SQLite needs to write
            LoggedErrors errors;
            EXPECT_EQ(LocalStore(file).text("account"), "lord");
            EXPECT_EQ(errors.take().size(), hasRoom ? 0u : 1u);
            // Asked again, since the first opening must not have spoilt the only copy.
            EXPECT_EQ(LocalStore(file).text("account"), "lord");
        }
}

TEST(LocalStore, WhatAFullDiskRefusesIsWrittenOnceThereIsRoom) {
    for (const bool atTheEnd : {false, true}) {
        SCOPED_TRACE(atTheEnd);
        const TemporaryFolder folder;
        const std::string file = folder / "local.db";
        LocalStore(file).set("account", "lord");
        std::filesystem::remove(file);                     // the copy alone still knows him
        std::filesystem::create_directory(file + "-wal");  // which SQLite needs to write
        LoggedErrors errors;
        // Opens a second store, so it sees only what has reached the disk.
        const auto expectAll = [&] {
            const LocalStore next(file);
            EXPECT_EQ(next.text("account"), "lord");
            EXPECT_EQ(next.text("device"), "d1");
        };
        {
            LocalStore store(file);
            store.set("device", "d1");
            // Refused for lack of room; the value has to wait in memory.
            store.flush();
            std::filesystem::remove(file + "-wal");
            // Once there is room, either the next flush writes what waited or, at the end, the
            // destructor does.
            if (!atTheEnd) {
                store.set("runs", 1);
                store.flush();
                expectAll();
            }
        }
        expectAll();
        // The refusals together are reported once, not at every try.
        EXPECT_EQ(errors.take().size(), 1u);
    }
}

TEST(LocalStore, IsCopiedOnlyWhenThereIsSomethingNew) {
    const TemporaryFolder folder;
    const std::string copy = folder / "local.db.copy";
    LocalStore store(folder / "local.db");
    for (const bool hasNews : {true, false, true}) {
        if (hasNews) store.set("runs", 1);
        store.flush();
        // Removing succeeds only if the flush has made a copy. The third round sets the same value
        // again, and that counts as news too.
        EXPECT_EQ(std::filesystem::remove(copy), hasNews);
    }
}

TEST(LocalStore, WorksInMemoryWhereNothingCanBeWritten) {
    const TemporaryFolder folder;
    LoggedErrors errors;
    // The folder "missing" is never made, so no file can be opened there.
    LocalStore store(folder / "missing/local.db");
    store.set("runs", 3);
    store.flush();
    EXPECT_EQ(store.whole("runs"), 3);
    EXPECT_EQ(errors.take().size(), 1u);
}

TEST(LocalStore, WhatItHoldsIsThereWhereNothingMoreCanBeWritten) {
    const TemporaryFolder folder;
    // In a SQLite URI a bare question mark would begin the parameters and cut the name short.
    const std::string file = folder / "local store?.db";
    LocalStore(file).set("account", "lord");
    std::filesystem::create_directory(file + "-wal");  // there is no room for what SQLite needs
    LoggedErrors errors;
    EXPECT_EQ(LocalStore(file).text("account"), "lord");
    EXPECT_EQ(errors.take().size(), 1u);
}
