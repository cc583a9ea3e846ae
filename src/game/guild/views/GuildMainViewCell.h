#pragma once

#include "engine/nodes/Node.h"
#include "game/guild/GuildRecords.h"

class Layout;

/// A wonder that a guild holds: what it gives, and how long the fight for it, or the peace, lasts.
class GuildMainViewCell : public Node {
public:
    explicit GuildMainViewCell(const GuildWonder& wonder);

private:
    void UpdateLabel();

    Layout* page_;
    double endTime_;
    TimerId timer_ = 0;
};
