#pragma once

#include "base/Data.h"
#include "base/Signal.h"
#include "core/LorwickConfig.h"
#include "engine/nodes/Node.h"

#include <string>

class Label;

/// Where the texts over an avatar stand, on foot and for one who owns a mount.
struct LabelHeights {
    float name = 170, nameWithMount = 205;
    float title = 215, titleWithMount = 265;
};

struct AvatarTexts {
    std::string name;
    std::string title;  ///< the title's id; empty for none
    Data worn;          ///< instead of it: the lord's record of his title, whose `id` the badge follows
    Data peerage;       ///< a record whose `peerageLv` and `isShow` its badge follows
    bool showsPeerage = PEERAGE;
    LabelHeights heights;
};

/// The name over an avatar, with his title and his peerage. It is the area where he can be tapped.
class AvatarLabels : public Node {
public:
    AvatarLabels(AvatarTexts texts, bool isPlayer);

    const std::string& lordName() const { return texts_.name; }
    void setLordName(const std::string& name);
    Label& mNameLabel() { return name_; }

    bool haveMounts() const { return haveMounts_; }
    void setHaveMounts(bool haveMounts);
    /// For what others hang over him.
    Signal<bool> haveMountsChanged;

private:
    void place();
    void showTitle(const std::string& id);
    void showPeerage();

    AvatarTexts texts_;
    Label& name_;
    Node& title_;
    Node& peerage_;
    bool haveMounts_ = false;
};
