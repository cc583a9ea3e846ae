/*
 * Turns what the server sends into shared records that can't be changed. A record of an unknown
 * channel or `tp` becomes null, and the list version leaves those out, so its callers get no null
 * pointers.
 */
#include "game/chat/older/OlderChatRecords.h"

ChatRecordPtr readChatRecord(const Data& sent, std::optional<int> channel) {
    ChatRecord record;
    record.tp = CHAT_MSG_TYPE(sent["tp"].whole());
    record.chat_type = channel.value_or(int(sent["chat_type"].whole()));
    const bool hasChannel =
        record.chat_type == CHAT_CHANNEL_TYPE::WORLD || record.chat_type == CHAT_CHANNEL_TYPE::GUILD;
    const bool isKnown = record.tp == CHAT_MSG_TYPE::CHAT_MSG || record.tp == CHAT_MSG_TYPE::SYSTEM_MSG;
    if (!hasChannel || !isKnown) return nullptr;

    const Data feedType = sent["keyTp"].whole() == 1 ? sent["feedType"] : Data();
    record.type = int(sent["type"].whole());
    // The form comes from data.type, else from feedType if keyTp is 1, else from the type itself:
    // type 1 with keyTp 1 and feedType 10 is shown as notice 10.
    record.shownAs = int(sent["data"]["type"].whole(feedType.whole(record.type)));
    record.mtime = sent["mtime"].number();
    record.name = sent["name"].text();
    record.content = sent["content"].text();
    record.g_name = sent["g_name"].text();
    record.vip = int(sent["vip"].whole());
    record.active = sent["active"].whole() != 0;
    // Stays empty when none is sent, and the notice queue then leaves the record out.
    if (const auto priority = sent["priority"].asWhole()) record.priority = int(*priority);
    record.replay = int(sent["replay"].whole(1));
    record.sent = sent;
    return std::make_shared<const ChatRecord>(std::move(record));
}

std::vector<ChatRecordPtr> readChatRecords(const Data& list, std::optional<int> channel) {
    std::vector<ChatRecordPtr> records;
    for (const Data& sent : list.values())
        if (auto record = readChatRecord(sent, channel)) records.push_back(std::move(record));
    return records;
}
