/*
 * Keeps the lines of each channel and, apart from them, the queue of notices still to run. A
 * record's key of type and time tells repeats apart. Records come in through add(), are put in
 * order there, and leave by trimming, forget() or takeNext(). The records must not be null, since
 * add() reads them unchecked.
 */
#include "game/chat/older/ChatHistory.h"

#include <algorithm>

void ChatHistory::add(const std::vector<ChatRecordPtr>& records) {
    // Copied for the comparison at the end. When 30 lines are kept and an older one comes again,
    // it is added, sorted to the front and cut off, which leaves the same pointers and so raises
    // no signal.
    const auto before = channels_;
    std::set<int> grown;
    for (const ChatRecordPtr& record : records) {
        auto& lines = channels_[record->chat_type];
        const auto isKnown = [&](const auto& line) { return line->key() == record->key(); };
        if (std::ranges::any_of(lines, isKnown)) continue;
        lines.push_back(record);
        grown.insert(record->chat_type);
    }
    for (const int channel : grown) {
        auto& lines = channels_[channel];
        std::ranges::stable_sort(lines, {}, [](const auto& line) { return line->mtime; });
        if (lines.size() > CHAT_MAX_STROE_MSG) lines.erase(lines.begin(), lines.end() - CHAT_MAX_STROE_MSG);
    }
    // Every poll brings old lines again, which have no room.
    std::erase_if(grown, [&](int channel) {
        const auto known = before.find(channel);
        return known != before.end() && known->second == channels_[channel];
    });
    for (const int channel : grown) changed(channel);
}

void ChatHistory::forget(int channel) {
    if (channels_.erase(channel)) changed(channel);
}

const std::vector<ChatRecordPtr>& ChatHistory::lines(int channel) const {
    static const std::vector<ChatRecordPtr> none;
    const auto found = channels_.find(channel);
    return found == channels_.end() ? none : found->second;
}

std::vector<ChatRecordPtr> NoticeQueue::add(const std::vector<ChatRecordPtr>& notices) {
    std::vector<ChatRecordPtr> fresh;
    for (const ChatRecordPtr& notice : notices) {
        if (known_.contains(notice->key())) continue;
        fresh.push_back(notice);
        // Without a priority a notice isn't remembered, so it counts as fresh each time it comes.
        if (!notice->priority) continue;
        // Stays after takeNext() too, so a notice that has run doesn't queue again.
        known_.insert(notice->key());
        queue_.push_back(notice);
    }
    std::ranges::stable_sort(queue_, {}, [](const auto& notice) { return *notice->priority; });
    return fresh;
}

ChatRecordPtr NoticeQueue::takeNext() {
    if (queue_.empty()) return nullptr;
    const ChatRecordPtr next = queue_.front();
    queue_.erase(queue_.begin());
    return next;
}
