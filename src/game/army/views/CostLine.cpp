/*
 * Shows one button per resource. The buttons are rebuilt only when the codes or their order
 * change; otherwise just the amounts are updated.
 */
#include "game/army/views/CostLine.h"

#include "game/items/views/QVResourceNumBtn.h"

#include <algorithm>

namespace {

constexpr int perLine = 3;
constexpr Vec2 step{160, -42};

}  // namespace

void CostLine::show(const Amounts<double>& resources) {
    if (!std::ranges::equal(codes_, resources, {}, {}, &std::pair<std::string, double>::first)) {
        removeChildren();
        codes_.clear();
        for (const auto& [code, amount] : resources) {
            const int index = int(codes_.size());
            auto& cell = make<QVResourceNumBtn>(ResourceNumOptions{.id = code});
            cell.setName(code + "Node");
            cell.setPosition({step.x * float(index % perLine), step.y * float(index / perLine)});
            codes_.push_back(code);
        }
    }
    for (const auto& [code, amount] : resources)
        static_cast<QVResourceNumBtn*>(child(code + "Node"))->updateNums(amount);
}
