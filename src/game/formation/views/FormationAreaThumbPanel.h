#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"
#include "game/formation/FormationRecords.h"

#include <array>
#include <vector>

class Layout;
class ThumbFormationPos;

/// A formation in small, 192 x 211, with its power. The whole panel is one button.
class FormationAreaThumbPanel : public Node {
public:
    struct Entry {
        int id = 0;         ///< the place; one outside 1 to 9 is ignored
        std::string hId;    ///< the hero; empty leaves the picture as it is
        bool flag = false;  ///< shows the place as empty
    };

    explicit FormationAreaThumbPanel(FormationSide side = FormationSide::eEnemy);

    Signal<> clicked;

    /// Places that are not named keep their look.
    void updateFormationByAry(const std::vector<Entry>& entries);
    /// Counts up to a number, and shows any other text as it is.
    void setSword(const std::string& value);
    /// Both of the above.
    void show(const EnemyFormation& enemy);
    void showRectLight(bool on);

private:
    Layout* page_;
    std::array<ThumbFormationPos*, formation::places> places_;
};
