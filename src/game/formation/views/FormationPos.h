#pragma once

#include "game/formation/FormationEnums.h"
#include "game/formation/views/DragBoxBase.h"

#include <string>

class Sprite;

/// One place of a full-size formation. Its anchor is its middle.
class FormationPos : public DragBoxBase {
public:
    static constexpr Size DEFAULT_SIZE{130, 88};

    FormationPos(int id, FormationSide side, Size size = DEFAULT_SIZE);

    int getId() const { return id_; }
    // --- The faces. Of several the one named first shows.
    void isCol(bool on);    ///< a dragged hero is held over it
    void isFixed(bool on);  ///< it is chosen
    void isLack(bool on);   ///< its squad is short of soldiers
    /// The name of the picture that shows now.
    std::string getRes() const;

private:
    void set(bool& flag, bool on);

    int id_;
    FormationSide side_;
    bool col_ = false, fixed_ = false, lack_ = false;
    Sprite* face_;
};
