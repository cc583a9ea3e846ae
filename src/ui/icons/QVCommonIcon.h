#pragma once

#include "engine/nodes/Node.h"

#include <memory>
#include <optional>
#include <string>

class Label;
class Sprite;

struct CommonIconOptions {
    struct Hero {
        std::optional<int> lv;
        int star = 0;
        std::optional<int> military_lv;
        std::string typeIcon;
    };

    std::string icon;  ///< the picture; empty leaves a bare background, except for a hero
    bool gray = false;
    std::string num;  ///< a count; "0" is red
    std::optional<Hero> hero;
    bool skill = false;
    bool soulStone = false;
    bool heroAdd = false;  ///< a plus: here a hero can be added
};

/// A hero, a skill or an item, 80 x 80, with a picture that the screen names. It takes no touches of its own.
///
///     row.add(createCommonIcon({.icon = "avatar_H1.png", .hero = {{.lv = 8, .star = 2}}}));
class QVCommonIcon : public Node {
public:
    explicit QVCommonIcon(const CommonIconOptions& options);

    void setIcon(const std::string& image);
    void setIconNum(const std::string& count);
    void setHeroLv(int level);
    /// Restores the colours of a grey icon, as when a skill has been learnt.
    void removeGray();
    void setLightFrame(bool on);

    // --- Parts that screens change
    Node& itemIconBg() const { return *ground_; }
    Sprite* itemIconOpen() const { return picture_; }  ///< null if there is no picture
    Node* itemFrame() const { return frame_; }         ///< shows the military rank, like the two below
    Sprite* icon1Bg() const { return badge_; }
    Sprite* icon2Bg() const { return badgeNumber_; }

private:
    void createHero(const CommonIconOptions::Hero& hero);
    void createMilitaryRank(int rank);
    void createThing();
    void addPicture(float scale);

    const CommonIconOptions options_;
    Node* ground_;
    Sprite* picture_ = nullptr;
    Node* frame_ = nullptr;
    Sprite *badge_ = nullptr, *badgeNumber_ = nullptr;
    Label *count_, *level_ = nullptr;
    Node* light_;
};

inline std::unique_ptr<QVCommonIcon> createCommonIcon(const CommonIconOptions& options) {
    return std::make_unique<QVCommonIcon>(options);
}
