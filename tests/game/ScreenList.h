#pragma once

#include <functional>
#include <ostream>
#include <string>
#include <vector>

class TestGame;

/// A registered screen of any kind: scene, view, mediator screen, tips, page of the settings or of the login.
struct ListedScreen {
    using Close = std::function<void()>;

    std::string name;                      ///< an identifier, and no other screen's
    std::function<Close()> open;           ///< with its sample arguments; what closes it may be empty
    std::string smallScene = "CityScene";  ///< where it opens on a small display
    std::string largeScene = smallScene;

    bool isScene() const { return name == smallScene; }
    bool isOfLogin() const { return smallScene == "LoginScene"; }
};
void PrintTo(const ListedScreen& screen, std::ostream* out);

/// Those whose name holds the word.
std::vector<ListedScreen> allScreens(const std::string& word = "");

/// Signs in as somebody who has something to see on every screen.
void loginForScreens(TestGame& game);
void enterScene(TestGame& game, const std::string& name);
