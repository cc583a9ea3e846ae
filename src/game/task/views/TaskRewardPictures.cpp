/*
 * Flattens a task's reward into one list of codes and amounts, and makes a small picture for a
 * code. The code "exp" joins the two functions and is recognised before the item tables are asked.
 */
#include "game/task/views/TaskRewardPictures.h"

#include "core/tables/ItemTable.h"
#include "engine/nodes/Sprite.h"
#include "game/task/TaskMessages.h"
#include "ui/icons/ItemLook.h"
#include "ui/widgets/ExpBar.h"

static constexpr const char* experience = "exp";

Amounts<double> entriesOf(const TaskReward& reward) {
    Amounts<double> entries;
    if (reward.exp > 0) entries.emplace_back(experience, reward.exp);
    // A code found in both lists becomes one entry: 100 in res and 20 in item give 120. The second
    // loop therefore skips it.
    for (const auto& [code, count] : reward.res.entries())
        entries.emplace_back(code, count.number() + reward.item[code].number());
    for (const auto& [code, count] : reward.item.entries())
        if (!reward.res.has(code)) entries.emplace_back(code, count.number());
    return entries;
}

std::unique_ptr<Node> createRewardPicture(const std::string& code) {
    if (code == experience) return std::make_unique<Sprite>(expIconImage());
    if (item::isCurrency(code)) return std::make_unique<Sprite>(getItemIconPath(code, 28));
    auto picture = std::make_unique<Sprite>(lookOf(code).picture);
    picture->setScale(0.35f);
    return picture;
}
