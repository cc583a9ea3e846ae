#pragma once

#include "core/Services.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class BaseScene;
class Node;

/// Knows which scene is on the screen, and changes it.
class SceneMgr {
public:
    /// Orders of what lies over a scene, among its direct children.
    enum Level {
        TOP_LEVEL_2 = 5046,
        TOP_LEVEL_1 = 5047,    ///< the scene's UI layer, prompts
        MASK_TIPS = 5048,      ///< tips of icons and buttons
        MASK_LEVEL = 5049,     ///< what blocks touches while a dialog opens
        GUIDE_LEVEL_2 = 5050,  ///< the guide mask
        GUIDE_LEVEL = 5051,    ///< arrows and fingers of the tutorial
        LOADING_LEVEL = 5060,  ///< the loading mask, banners, the question before quitting
        MAXIMUM_LEVEL = 9999,  ///< boxes that must cover everything
    };

    /// There is none before the game has been handed over by the boot scene.
    bool hasScene() const;
    BaseScene& getScene() const;

    /// The scene is the current one at once, and enters with the next frame.
    void replaceScene(std::unique_ptr<BaseScene> scene);
    /// Loads the pictures behind the loading screen, then calls `ready`, which replaces the scene.
    void enterNextScene(std::vector<std::string> pictures, std::function<void()> ready, int background = 1);
    /// The background is one of `TransitionView`.
    void enterMainCity(int background = 3);
    void enterWorld();
    /// The login view; where the edition's service can, the player is signed in first.
    void loginGame();

    // --- Ways that lead on from several features
    /// For lords of level 17 and more, or with `force`.
    void goToArenaNPC(bool force = false) const;
    /// The place is closed: says so and goes on at once.
    void gotoKingGiftInOtherScene(const std::function<void()>& then) const;
    /// Does nothing in scenes without a way there.
    void goToTransferDungeon(std::function<void()> then) const;

    Node& addView(std::unique_ptr<Node> node) const;
    Node& addTopView(std::unique_ptr<Node> node, int level = TOP_LEVEL_1) const;
    /// Goes with the scene that is current now.
    void performWithDelay(std::function<void()> call, float seconds) const;

    /// What opens later lies above what opened earlier, whichever kind it is.
    int zOrder() const { return zOrder_; }
    int raiseZOrder();

private:
    void enter(const char* name, std::vector<std::string> pictures, int background);

    int zOrder_ = 1;
};

inline constexpr Service<SceneMgr> gSceneMgr;
