#pragma once

#include "ui/scenes/BaseScene.h"

#include <functional>
#include <string>
#include <vector>

class TransitionView;

/// Stands between two scenes: frees what the old one held, loads the pictures of the new one and shows how
/// far it is.
class TransitionScene : public BaseScene {
public:
    /// `ready` makes the new scene current.
    TransitionScene(std::vector<std::string> pictures, std::function<void()> ready, int background);

protected:
    void onEnter() override;

private:
    void load();

    std::vector<std::string> pictures_;
    std::function<void()> ready_;
    int background_;
    Weak<TransitionView> view_;
};
