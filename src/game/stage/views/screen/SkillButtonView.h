#pragma once

#include "engine/nodes/Node.h"

#include <functional>
#include <optional>
#include <string>

class Bar;
class Label;
class Layout;
class PushButton;

struct SkillButtonOptions {
    std::string heroId;
    /// Hears each tap on a button that is not disabled. Without it the button takes no taps.
    std::function<void(bool full)> callback;
    int militaryLv = 1;
    int stars = 1;
};

/// A hero's portrait with his stars, blood and anger, which flashes when his ultimate is ready. It is 80 x 80
/// with its anchor in the middle; stars and bars hang below.
class SkillButtonView : public Node {
public:
    explicit SkillButtonView(SkillButtonOptions options);

    const std::string& getHeroId() const { return options_.heroId; }

    /// The anger: from 100 on the button is full.
    void setProgress(double percent, float duration = 0.5f);
    void releaseAnger() { setProgress(0, 0.1f); }
    void setBloodProgress(double percent);
    /// A disabled button is dark and ignores taps. With `seconds` it counts them down.
    void setUnabled(bool unabled, std::optional<int> seconds = {});

    /// The burst of a cast.
    void skillExplosion();
    /// A bubble which says that the ultimate has no target now.
    void tips();

    /// Does what a tap does.
    void buttonHandle();

    /// The frame of a military rank; that of the first for a rank that doesn't exist.
    static std::string frameOf(int militaryLv);

private:
    bool isFull() const { return percent_ >= 100; }
    void showStars();
    void flash();
    void stopFlash();
    void startTimeCount(int seconds);
    void removeTimeCount();
    Node& addCentred(std::unique_ptr<Node> node);

    SkillButtonOptions options_;
    Layout& page_;
    PushButton* portrait_;
    Bar& blood_;
    Bar& anger_;
    Label& leftTime_;
    Weak<Node> flash_;
    double percent_ = 0;
    bool unabled_ = false;
};
