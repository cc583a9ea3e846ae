/*
 * Logs from the test's own thread and from a second one, then reads the lines back from the day's
 * file or from an error listener. Lines don't have to arrive at once, so each test drains the log
 * before it looks: the first by flush, the second by LoggedErrors::take, which calls deliver.
 */
#include "base/Log.h"

#include "base/Files.h"
#include "base/LoggedErrors.h"
#include "base/TemporaryFolder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

using testing::ElementsAre;
using testing::MatchesRegex;

TEST(Log, LinesOfAllThreadsReachTheDaysFile) {
    const TemporaryFolder folder;
    log::openFile(folder.path());
    log::raw(log::Target::File, "plain");
    // The join puts this line after "plain" and before closeFile, and the match on the whole file
    // relies on that order.
    std::thread([] { log::info("level ", 3, ", ", 0.5); }).join();
    log::closeFile();
    log::flush();
    log::info("not in the file");

    const std::string path = std::filesystem::directory_iterator(folder / "debug")->path();
    EXPECT_THAT(path, MatchesRegex(".*/debug/[0-9][0-9]_[0-9][0-9]_[0-9][0-9]\\.txt"));
    EXPECT_THAT(*files::read(path), MatchesRegex("plain\n.*level 3, 0.5\n"));
}

TEST(Log, ErrorsAreHeardOnTheFrameLoopInOrder) {
    LoggedErrors errors;
    log::error("first");
    std::thread([] { log::error("second ", 2); }).join();
    log::warn("no error");
    EXPECT_THAT(errors.take(), ElementsAre("first", "second 2"));
    EXPECT_THAT(errors.take(), ElementsAre());
}
