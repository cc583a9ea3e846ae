#pragma once

#include "base/Words.h"
#include "engine/nodes/Node.h"
#include "ui/icons/QVCommonIcon.h"

class Layout;
class QVProgressBar;

/// The top panel, 515 x 94, of the dialogs in which a hero or the lord gets experience items: portrait, name,
/// level, the bar and a count of the uses.
class UseExpHeader : public Node {
public:
    UseExpHeader(const CommonIconOptions& portrait, const Words& name, int level);

    QVCommonIcon& portrait() const { return *portrait_; }
    /// Empty until its owner fills it.
    QVProgressBar& bar() const;
    void setLevel(int level);
    /// Writes "X3" at the right end.
    void setUseCount(int uses, const char* times = "X");
    /// Writes what the chosen items would bring behind the level and the bar.
    void showAhead(int levels, std::int64_t exp);
    /// Lets "Level+2" rise from the panel.
    Node& floatLevelsGained(int levels, float rise = 60);

private:
    Layout& page_;
    QVCommonIcon* portrait_;
};
