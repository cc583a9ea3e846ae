#pragma once

#include "core/SceneId.h"
#include "core/messages/PlotEvents.h"

#include <optional>
#include <string>

class BaseView;

/// What the hints know of the screen: which view lies on top, the hero and tab in question, the float
/// message.
class GuideWeakHelp {
public:
    /// The view that was opened last; null without one. The broadcast strip doesn't count.
    static BaseView* getCurViewInfo();
    static SceneId getCurSceneId();
    /// The player is in the city, in small Camelot or in a battle, and has no screen open.
    static bool bolOnScene();

    /// Forgotten at the end of every hint.
    struct HeroTabInfo {
        std::optional<int> cur_tab_idx;  ///< of the last view event that named one
        std::string tag_h_id;            ///< the hero whom a check has chosen
    } heroTabInfo;

    /// What the float message on the screen was made from; nothing without one.
    const Data& getFloatMsgData() const { return floatMsg_.data; }
    void noteFloatMsg(const FloatMsgShow& event);
    void forgetFloatMsg() { floatMsg_ = {}; }

private:
    FloatMsgShow floatMsg_;
};
