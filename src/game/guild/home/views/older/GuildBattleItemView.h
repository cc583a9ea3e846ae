#pragma once

#include "engine/nodes/Node.h"
#include "game/guild/home/GuildSampleTables.h"

#include <optional>

class Layout;

/// A rally with the time that is left until it starts.
class GuildBattleItemView : public Node {
public:
    explicit GuildBattleItemView(SampleRallyRow rally);

private:
    void tick(double left);

    Layout& page_;
    SampleRallyRow rally_;
    std::optional<double> since_;  ///< the time that was left when the bar moved last
};
