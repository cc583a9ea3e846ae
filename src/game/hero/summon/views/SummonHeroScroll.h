#pragma once

#include "engine/nodes/Node.h"

#include <functional>
#include <string>

class ClipBox;
class Layout;

/// The scroll of a hero's reveal, with his name, stars, quality, class and story.
class SummonHeroScroll : public Node {
public:
    explicit SummonHeroScroll(const std::string& id);

    /// The stars fly in after `done`.
    void unroll(std::function<void()> done);
    /// The list that scrolls the story.
    Node& description() const;

private:
    void showDownTo(float y);
    void addStar(int index);

    ClipBox& window_;
    Layout& page_;
    Node& lowerReel_;
    int stars_;
};
