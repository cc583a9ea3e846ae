#pragma once

#include "core/tables/Cost.h"
#include "game/gifts/newserver/NewServerRecords.h"

#include <optional>
#include <string>

/// The goals and the race of a new server. Both managers ask for it, each at its own times.
struct ViewNewServer {
    static constexpr auto action = "FeedAction.newServerActView";
    using Answer = NewServerView;
    static Answer read(const Data& info) { return NewServerView::read(info); }
};

struct ClaimNewServerGoal {
    static constexpr auto action = "FeedAction.getNewServerActReward";
    std::string type;  ///< the goal's kind, or a number for the race
    int index = 0;     ///< the goal's number among them
    Data fields() const { return Data::map({{"type", type}, {"index", index}}); }
    struct Answer {
        std::optional<Amounts<double>> item_list;
    };
};

/// Gives what a gift code brings, or names the lord who has invited the player.
struct ActivateCode {
    static constexpr auto action = "FeedAction.activateSerialNumber";
    std::string code;
    bool isOfInviter = false;
    Data fields() const { return Data::map({{"code", code}, {"type", isOfInviter ? Data(1) : Data()}}); }
    struct Answer {
        Amounts<double> item_list;
    };
};
