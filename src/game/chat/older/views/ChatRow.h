#pragma once

#include "engine/text/RichText.h"
#include "game/chat/older/OlderChatRecords.h"

#include <memory>
#include <vector>

/// A text of the older chat. A tap on its link raises `CHAT_EVENT_ON_LINK_CLICKED`.
std::unique_ptr<RichText> createChatText(const ChatRecordPtr& record, std::vector<RichRun> runs,
                                         RichTextOptions options);

/// A line or a notice, as wide as the list.
std::unique_ptr<Node> createChatRow(const ChatRecordPtr& record, float width);
