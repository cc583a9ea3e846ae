#pragma once

#include "engine/nodes/Node.h"

#include <string>

/// A screen or a part of one that the tutorial, the hints and the statistics know by an id. The tables name
/// some of the ids; all others come from the class.
class ViewNode : public Node {
public:
    const std::string& getViewId() const;
    void setViewId(std::string id) { viewId_ = std::move(id); }
    /// True while an opening plays that the tutorial waits for.
    virtual bool getBolOnScaleShow() const { return false; }
    /// Whether another screen lies over this one, so that to show this one again would change nothing.
    bool isCovered() const;

protected:
    /// Whether the screens below have to wait for this one now. Not so panels, effects and banners.
    virtual bool covers() const { return false; }
    virtual std::string usualViewId() const;
    void tellEntered();  ///< sends `EnterView`
    void tellExited();   ///< sends `ExitView`

private:
    mutable std::string viewId_;
};

/// The id of a view class: `viewIdOf("HeroMainView")` is "view_hero".
std::string viewIdOf(const std::string& className);
