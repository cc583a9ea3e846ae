#pragma once

#include "base/Data.h"
#include "engine/layout/Layout.h"

/// The two newest messages of the guild, along the upper edge of the older main screen.
class ChatStrip : public Node {
public:
    static constexpr float height = 56;

    /// Follows the channels of the chat manager.
    explicit ChatStrip(const Data& channels);

private:
    void updateChatList(const Data& messages);

    Layout& page_;
};
