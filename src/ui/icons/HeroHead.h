#pragma once

#include "ui/icons/IconLayout.h"

class Sprite;

/// No icon shows more, whatever the server says.
inline constexpr int mostHeroStars = 10;

struct HeroStars {
    float size = 13;
    float scale = 0.8f;
    Vec2 shift;
};

/// What all icons of heroes share: the portrait in the frame of his military rank, his level and his stars.
class HeroHead : public IconLayout {
protected:
    HeroHead(const IconOptions& options, float portraitScale, HeroStars stars = {});

    /// The z-order for marks above the portrait and the frame.
    static constexpr int marksOrder = 2;

    Vec2 middle() const { return size().at(anchor::centre); }
    Sprite& portrait() const { return *portrait_; }
    void showMilitaryRank(int rank);
    void showLevel(int level);
    void showStars(int count);

private:
    Sprite* portrait_;
    Node* badge_ = nullptr;
    HeroStars stars_;
    Node* starRow_;
};
