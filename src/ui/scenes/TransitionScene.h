#pragma once

#include "ui/scenes/BaseScene.h"

#include <functional>
#include <string>
#include <vector>

class TransitionView;

/// The scene between two others: it frees the old one's pictures, loads the new one's and shows the progress.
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
