#pragma once

#include "base/Registry.h"
#include "engine/nodes/Node.h"

#include <functional>
#include <memory>

class RedTip;

/// What the reward centre gives to a page.
struct RewardCentreRoom {
    Size size;
    std::function<void()> close;  ///< of the centre, before the page leads elsewhere
};

struct RewardCentreTab {
    const char* title;  ///< of the centre while the page is shown
    std::unique_ptr<Node> (*create)(const RewardCentreRoom& room);
    RedTip& (*dot)() = nullptr;    ///< what waits on the page
    bool (*isWanted)() = nullptr;  ///< nothing: always
};

/// The pages of the reward centre by the functions that they belong to. A page enters itself from its own
/// source file and ends with its node. It shows once its function's row has `activity_entrance`:
///
///     const RewardCentreTabs::Entry tab{"VIPGIFT", {"word_VIPGIFT", createPage, vipDot}};
using RewardCentreTabs = Registry<RewardCentreTab>;

/// The usual `create`, for pages that take the room's size.
template <class Page>
std::unique_ptr<Node> createCentrePage(const RewardCentreRoom& room) {
    return std::make_unique<Page>(room.size);
}
