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

struct SkillButtonLook {
    const char* layout = "skillButton.layout";
    bool showsRank = true;  ///< by its frame
    Color disabled{80, 80, 80};
    // --- Animations
    const char* flash = "anger_cycle";
    float flashScale = 1;
    const char* appearance = "anger_appear";  ///< of the flash
    const char* explosion = "SkillEffectBoom";
};

/// A hero's portrait with his stars, blood and anger, which flashes when his ultimate is ready. It is 80 x 80
/// with its anchor in the middle; stars and bars hang below.
class SkillButtonView : public Node {
public:
    explicit SkillButtonView(SkillButtonOptions options, SkillButtonLook look = {});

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

protected:
    bool isFull() const { return percent_ >= 100; }
    /// The anger of a button that is not disabled was set to full.
    virtual void onFull() { flash(); }

private:
    void showStars();
    void flash();
    void stopFlash();
    void startTimeCount(int seconds);
    void removeTimeCount();
    Node& addCentred(std::unique_ptr<Node> node);

    SkillButtonOptions options_;
    SkillButtonLook look_;
    Layout& page_;
    PushButton* portrait_;
    Bar& blood_;
    Bar& anger_;
    Label& leftTime_;
    Weak<Node> flash_;
    double percent_ = 0;
    bool unabled_ = false;
};
