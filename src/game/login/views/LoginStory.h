#pragma once

#include "engine/nodes/Node.h"

#include <functional>

/// The story that a new player is told before the first city: a foreword and nine pictures with subtitles. It
/// can be skipped at any time.
class LoginStory : public Node {
public:
    /// `ended` is called once, when the story is over or has been skipped, and has gone. Its music is left
    /// playing.
    explicit LoginStory(std::function<void()> ended) : ended_(std::move(ended)) {}

    void init();

private:
    struct Scene;
    static const Scene scenes[];

    void showForeword(int line);
    void endForeword();
    void openCurtains();
    void openCurtain(bool isUpper);
    void showScene(std::size_t number);
    Node& addPicture(const Scene& scene);
    Node& addSubtitle(const Scene& scene);
    void end();

    std::function<void()> ended_;
    Node* foreword_ = nullptr;
};
