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
    /// The z-orders of overlays, among a scene's direct children.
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

    /// False until the boot scene has handed over to the game.
    bool hasScene() const;
    BaseScene& getScene() const;

    /// The scene is the current one at once, and enters with the next frame.
    void replaceScene(std::unique_ptr<BaseScene> scene);
    /// Loads the pictures behind the loading screen, then calls `ready`, which replaces the scene.
    void enterNextScene(std::vector<std::string> pictures, std::function<void()> ready, int background = 1);
    /// Loads and enters the city. `background` is a `TransitionView::Background`.
    void enterMainCity(int background = 3);
    void enterWorld();
    /// Shows the login view, after signing the player in if the edition's service can.
    void loginGame();

    // --- Shortcuts that several features use
    /// Leads to the arena's NPC if the lord has level 17 or more, or with `force`.
    void goToArenaNPC(bool force = false) const;
    /// Tells the player that the place is closed, and calls `then` at once.
    void gotoKingGiftInOtherScene(const std::function<void()>& then) const;
    /// Leads to the dungeon portal. Does nothing in scenes that have no way there.
    void goToTransferDungeon(std::function<void()> then) const;

    Node& addView(std::unique_ptr<Node> node) const;
    Node& addTopView(std::unique_ptr<Node> node, int level = TOP_LEVEL_1) const;
    /// Calls a function after a delay, unless the current scene is destroyed first.
    void performWithDelay(std::function<void()> call, float seconds) const;

    /// A counter of z-orders that puts each view above those opened earlier, whatever its kind.
    int zOrder() const { return zOrder_; }
    int raiseZOrder();

private:
    void enter(const char* name, std::vector<std::string> pictures, int background);

    int zOrder_ = 1;
};

inline constexpr Service<SceneMgr> gSceneMgr;
