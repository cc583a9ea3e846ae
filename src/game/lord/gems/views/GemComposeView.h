#pragma once

#include "engine/nodes/Node.h"

#include <string>

class GemLevelList;
class Layout;
class TextField;

/// The compose tab: four gems of one kind and level make one of the next level.
class GemComposeView : public Node {
public:
    GemComposeView();

private:
    void aimAtSelection();
    void refresh();
    void showMaterials();
    void showBonus(const std::string& side, const std::string& gem);
    void setCount(int count);
    void checkTyping();
    void takeTyped();
    void compose();
    std::string target() const;
    std::string material() const;
    int most() const;

    Layout& page_;
    TextField& input_;
    GemLevelList* list_;
    int level_ = 0, kindIndex_ = 0;  ///< of the target; a tap on a header leaves it as it is
    int count_ = 0;                  ///< of targets to make
};
