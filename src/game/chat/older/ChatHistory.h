#pragma once

#include "base/Signal.h"
#include "game/chat/older/OlderChatRecords.h"

#include <map>
#include <set>
#include <vector>

/// The last lines of each channel, the oldest first.
class ChatHistory {
public:
    static constexpr std::size_t CHAT_MAX_STROE_MSG = 30;

    /// Lines that are there already are left out, and the oldest make room.
    void add(const std::vector<ChatRecordPtr>& records);
    /// Empties a channel.
    void forget(int channel);
    const std::vector<ChatRecordPtr>& lines(int channel) const;
    Signal<int> changed;  ///< a channel

private:
    std::map<int, std::vector<ChatRecordPtr>> channels_;
};

/// The notices that still have to run over the screen.
class NoticeQueue {
public:
    /// Queues those that have a priority, and returns all that weren't queued before in this session.
    std::vector<ChatRecordPtr> add(const std::vector<ChatRecordPtr>& notices);
    /// Takes the first one out; null when there is none.
    ChatRecordPtr takeNext();
    bool isEmpty() const { return queue_.empty(); }

private:
    std::vector<ChatRecordPtr> queue_;
    std::set<std::pair<int, double>> known_;
};
