/*
 * Checks the data side of the older chat without a screen or a server. Records are read from maps
 * by readChatRecord; the history sorts them by time, drops repeated ones and keeps a limited
 * number, while the notice queue hands them out by priority.
 */
#include "game/chat/older/ChatHistory.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

ChatRecordPtr record(const Data& time, int type = 1, const Data& priority = {}) {
    return readChatRecord(
        Data::map({{"tp", 1}, {"chat_type", 1}, {"type", type}, {"mtime", time}, {"priority", priority}}));
}

std::vector<double> timesOf(const std::vector<ChatRecordPtr>& records) {
    std::vector<double> times;
    for (const auto& record : records) times.push_back(record->mtime);
    return times;
}

}  // namespace

TEST(OlderChatHistory, KeepsTheNewestLinesInTheirOrder) {
    ChatHistory history;
    int changes = 0;
    Scope scope;
    history.changed.connect(scope, [&](int) { ++changes; });
    // The last one has the time of one line and the type of another: it is none of them.
    history.add({record("30"), record(10, 2), record(30), record(30, 2), record("soon")});
    // "soon" is no number and counts as time 0. "30" and 30 are the same time with the same type,
    // so five records leave four lines.
    EXPECT_THAT(timesOf(history.lines(1)), ElementsAre(0, 10, 30, 30));
    // A record that is there already changes nothing, and so no signal is sent.
    history.add({record(10, 2)});
    EXPECT_EQ(changes, 1);

    std::vector<ChatRecordPtr> many;
    for (int time = 100; time < 130; ++time) many.push_back(record(time));
    history.add(many);
    // The thirty new lines fill the history and push out the four older ones; 20 is older than the
    // first line, 100, and finds no place.
    history.add({record(20)});  // a poll brings an old one
    EXPECT_EQ(changes, 2);
    EXPECT_EQ(history.lines(1).size(), ChatHistory::CHAT_MAX_STROE_MSG);
    EXPECT_EQ(history.lines(1).front()->mtime, 100);
    EXPECT_TRUE(history.lines(2).empty());
}

TEST(OlderChatHistory, QueuesNoticesByPriorityAndOnceEach) {
    NoticeQueue queue;
    EXPECT_EQ(queue.add({record(1, 7, 4), record(2, 7, 2), record(3, 7)}).size(), 3u);
    EXPECT_EQ(queue.takeNext()->mtime, 2);
    // The lowest number goes first. The record of time 2 has been taken already but is still
    // known, so one of these two is new, and its 3 passes before the waiting 4.
    EXPECT_EQ(queue.add({record(2, 7, 2), record(4, 9, 3)}).size(), 1u);
    EXPECT_EQ(queue.takeNext()->mtime, 4);
    EXPECT_EQ(queue.takeNext()->mtime, 1);
    EXPECT_EQ(queue.takeNext(), nullptr) << "without a priority it doesn't run";
}

TEST(OlderChatHistory, LeavesOutWhatItCantShow) {
    EXPECT_FALSE(readChatRecord(Data::map({{"tp", 3}, {"chat_type", 1}})));
    EXPECT_FALSE(readChatRecord(Data::map({{"tp", 1}, {"chat_type", 5}})));
    EXPECT_FALSE(readChatRecord({}));
}
