#pragma once

#include "engine/nodes/Node.h"
#include "game/guild/GuildRecords.h"

class Layout;

/// A box of the guild: closed with the time that is left, opened with what it held, or too old.
class GuildGiftViewCell : public Node {
public:
    explicit GuildGiftViewCell(const GuildGiftDataStruct& gift);

private:
    void showState();

    const GuildGiftDataStruct gift_;
    Layout& page_;
    TimerId countdown_ = 0;
};
