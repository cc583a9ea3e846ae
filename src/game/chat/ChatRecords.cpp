/*
 * Maps the keys of the server's chat data to the members of the chat records, one table for each
 * struct. A new member is not read from the server until it has a line here.
 */
#include "game/chat/ChatRecords.h"

#include "base/Record.h"

template <>
Fields<ChatDataStruct> fieldsOf() {
    using Message = ChatDataStruct;
    return {
        {"msgId", &Message::msgId},
        {"channel", &Message::channel},
        {"content", &Message::content},
        {"lang", &Message::lang},
        {"time", &Message::time},
        {"uid", &Message::uid},
        {"name", &Message::name},
        {"nickname", &Message::nickname},
        {"head", &Message::head},
        {"img", &Message::img},
        {"k", &Message::k},
        {"gid", &Message::gid},
        {"gSN", &Message::gSN},
        {"gFN", &Message::gFN},
        {"vipActive", &Message::vipActive},
        {"vipLv", &Message::vipLv},
        {"title", &Message::title},
        {"grade", &Message::grade},
    };
}

template <>
Fields<MsgTranslateDataStruct> fieldsOf() {
    // `source` is left out: it comes with `TakeTranslation`, not through this table.
    return {{"msgId", &MsgTranslateDataStruct::msgId}, {"content", &MsgTranslateDataStruct::content}};
}

template <>
Fields<BlackListPeopleMassageStruct> fieldsOf() {
    using Person = BlackListPeopleMassageStruct;
    // The key "uid" fills `uidk`, the one name that differs from its member. It is required
    // because the list of blocked players is keyed by it.
    return {
        {"uid", &Person::uidk, required},
        {"name", &Person::name},
        {"nikename", &Person::nikename},
        {"head", &Person::head},
        {"img", &Person::img},
        {"lv", &Person::lv},
        {"sword", &Person::sword},
        {"kill_num", &Person::kill_num},
        {"k", &Person::k},
        {"x", &Person::x},
        {"y", &Person::y},
    };
}
