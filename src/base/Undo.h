#pragma once

#include "base/Scope.h"

#include <functional>
#include <memory>

/// Takes back what was changed ahead of an answer, such as a resting button. The callback holds it, and a
/// request lets go of its callback however it ends: also after a refusal, and when no usable answer comes.
///
///     button.setIsEnabled(false);
///     const Undo rest(scope(), [&button] { button.setIsEnabled(true); });
///     gDungeonMgr->resetDungeon(stage, {scope(), [this, rest](bool granted) { if (granted) onClose(); }});
class Undo {
public:
    /// `undo` is called when the last copy goes, unless the owner has gone before.
    Undo(const Scope& owner, std::function<void()> undo);

    /// The change lasts beyond the answer.
    void forget() const;

private:
    struct Change;
    std::shared_ptr<Change> change_;
};
