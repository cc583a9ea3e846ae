#pragma once

#include "base/Data.h"
#include "base/Words.h"
#include "engine/nodes/Node.h"

#include <functional>
#include <memory>

/// The base of news that slide in from the right and stay until the player closes them. Their origin lies
/// below the middle of the ground.
class SlidingNotice : public Node {
public:
    /// Puts a notice on the scene's UI layer.
    static SlidingNotice& show(std::unique_ptr<SlidingNotice> notice);

    /// Slides the notice out.
    void onClose();

protected:
    enum class Form { Full, Low };
    static constexpr float width = 324;

    /// `told` is the data of the events `FloatMsgShow`, sent when the notice has arrived and when it goes.
    SlidingNotice(Form form, Data told);
    /// The button of the full form.
    void addButton(const Words& caption, std::function<void()> clicked);
    void onNodeEvent(NodeEvent event) override;

private:
    void tell(bool isShown);

    Data told_;
};
