#pragma once

#include "engine/device/SoundDevice.h"
#include "engine/nodes/Node.h"

#include <functional>

/// The story that a new player is told before the first city: a foreword and nine pictures with subtitles. It
/// can be skipped at any time, and each tap beside that goes on to what comes next.
class LoginStory : public Node {
public:
    /// Over the login screen, or over the besieged city, where it has another pace and a narrator.
    enum class Telling { AtLogin, InSiege };

    /// `ended` is called once, when the story is over or has been skipped, and has gone. Its music is left
    /// playing.
    explicit LoginStory(std::function<void()> ended, Telling telling = Telling::AtLogin);

    void init();

private:
    struct Scene;
    struct Script;
    static const Scene loginScenes[], siegeScenes[];
    static const Script scripts[];

    void addSkipControl();
    void narrate(std::size_t number);
    void showForeword(int line);
    void endForeword();
    void openCurtains();
    void openCurtain(bool isUpper);
    void showScene(std::size_t number);
    Node& addPicture(const Scene& scene);
    Node& addSubtitle(const Scene& scene);
    /// After these seconds, or at the next tap.
    void then(float seconds, std::function<void()> next);
    void turnPage();
    void end();

    const Script& script_;
    std::function<void()> ended_, next_;
    Sound voice_;
    Node* foreword_ = nullptr;
    Weak<Node> picture_, subtitle_;
    double due_ = 0;      ///< of the next page, on the engine's clock
    double leftOut_ = 0;  ///< seconds that taps have saved since the count-down began
};
