#pragma once

#include "engine/nodes/Node.h"
#include "game/lord/mount/MountMgr.h"
#include "game/lord/mount/Riding.h"

#include <memory>
#include <string>
#include <vector>

class Layout;
class ListView;

/// What both tabs of the older mount screen share: the chosen mount with the buttons to ride it, and a strip
/// of all mounts, from which another one can be chosen.
class MountMainView : public Node {
protected:
    struct Kind {
        int type;            ///< a `RideRow::Type`
        const char* first;   ///< chosen unless he rides one of them; its pictures are in every package
        const char* column;  ///< the layout of the right side
        std::vector<std::string> mounts;
    };
    explicit MountMainView(Kind kind);

    /// Only when the tab is complete.
    void start();
    /// Draws the right side for the chosen mount.
    virtual void showColumn() = 0;
    virtual MountState stateOf(const std::string& id) const = 0;
    virtual bool canChoose(const std::string& id) const = 0;

    const std::string& chooseId() const { return chooseId_; }
    Layout& page() const { return page_; }
    Layout& column() const { return column_; }
    static const MountInfo& mounts() { return *gMountMgr->getModuleMsg(); }

private:
    void choose(const std::string& id);
    void refresh();
    void touchCell(const std::string& id, Node& cell);
    void showMount();
    void turnStrip(float way);
    void showArrows();
    /// Plays the effect of a rise, and a word for each training that gave more.
    void createAction(int crit);

    const Kind kind_;
    Layout& page_;
    Layout& column_;
    ListView& strip_;
    std::string chooseId_;
    std::string shownId_;  ///< whose picture plays
};

/// The tabs of `MountHostView`.
std::unique_ptr<Node> createNormalMountView();
std::unique_ptr<Node> createSpecialMountView();
