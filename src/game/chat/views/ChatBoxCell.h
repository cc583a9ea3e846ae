#pragma once

#include "engine/nodes/Node.h"
#include "game/chat/SChatCommand.h"

/// One message in the chat window, as high as its text needs.
class ChatBoxCell : public Node {
public:
    explicit ChatBoxCell(const ChatEntry& entry);

private:
    void createChatMsgNode(const ChatDataStruct& message);
    void createSystemMsgNode(const AddSystemMessage& line);
};
