#pragma once

#include <functional>
#include <string>

struct MsgBoxAnswer;

// The questions between a formation and its battle. They open with `openViewEx`, and their buttons leave it
// to `callback` to close them. With a `prompt_key` they offer "don't ask again", which the opener looks up.

/// Fewer heroes are placed than could be. Button 1 goes to battle, button 2 cancels.
struct LackHeroPop {
    std::string prompt_key;
    std::function<void(const MsgBoxAnswer&)> callback;
};
/// Squads lack soldiers. Button 1 stands for adjusting them, button 2 goes to battle.
struct LackSoldierPop {
    std::string prompt_key;
    std::function<void(const MsgBoxAnswer&)> callback;
};
/// Button 1 buys the missing soldiers for `needItem`, button 2 goes to battle without them.
struct SupplySoldierPop {
    struct {
        std::string id = "D";
        double num = 0;
    } needItem;
    std::string prompt_key;
    std::function<void(const MsgBoxAnswer&)> callback;
};
