/*
 * Keeps the floating tips of a session and serves the messages that show, remove or look for one.
 * `show` replaces an open tip of the same key and records the new one in `open_`; its button leads
 * to a page for some tips, calls the tip's callback and then removes the tip. The handlers
 * registered at session start share one `FloatTips`.
 */
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "game/gifts/FloatTipMessages.h"
#include "game/gifts/GiftMgr.h"
#include "game/hud/JumpEntryMgr.h"
#include "ui/prompts/QVFloatMsgView.h"

#include <map>

namespace {

/// Where the button of some tips leads before its callback is called.
void followTip(const std::string& id) {
    if (id == FLOAT_MSG_TYPE::LV_GROW_GIFT)
        gJumpEntryMgr->goTo("loginReward", Data::map({{"tabIndex", "LEVEL_GIFT"}}));
    if (id == FLOAT_MSG_TYPE::NEW_MOUNT) gJumpEntryMgr->goTo("mount", Data::map({{"tabIndex", 2}}));
}

/// The tips with a button that are open. They lie over each other; one of the same key takes the older one's
/// place.
class FloatTips {
public:
    void show(const ShowFloatMsgTip& tip) {
        if (!GiftMgr::isTimeForFloatTips()) return;
        const auto create = [&tip]() -> QVFloatMsgView& {
            return QVFloatMsgView::show({.id = tip.id,
                                         .num = tip.num,
                                         .eqId = tip.eqId,
                                         .text1 = tip.text1,
                                         .text2 = tip.text2,
                                         .btntext = tip.btntext,
                                         .isLabel = tip.isLabel});
        };
        // A label is shown but not recorded, so it replaces nothing and can be neither removed nor
        // found by key.
        if (tip.isLabel) return void(create());
        const std::string key = tip.key();
        remove(key);
        QVFloatMsgView& view = create();
        // `tip` is a reference that need not outlast this call, so the button keeps copies of it
        // and of the key.
        view.onBtnClicked([this, tip, key] {
            followTip(tip.id);
            if (tip.callback) tip.callback();
            remove(key);
        });
        open_[key] = {tip, view};
    }

    void remove(const std::string& key) {
        const auto found = open_.find(key);
        if (found == open_.end()) return;
        // The tip may have closed by itself; then there is just the entry to drop.
        if (found->second.view) found->second.view->onClose();
        open_.erase(found);
    }

    std::optional<ShowFloatMsgTip> find(const std::string& key) const {
        const auto found = open_.find(key);
        // An entry outlives a view that closed by itself, so it alone doesn't count as an open
        // tip.
        if (found == open_.end() || !found->second.view) return {};
        return found->second.tip;
    }

private:
    struct Open {
        ShowFloatMsgTip tip;
        Weak<QVFloatMsgView> view;
    };
    std::map<std::string, Open> open_;
};

const SessionStart floatTips(
    "float tips", {[](const Scope& session) {
        // The handlers own it together, so it lives as long as the last of them.
        const auto tips = std::make_shared<FloatTips>();
        gQuestions->obey<ShowFloatMsgTip>(session, [tips](const auto& tip) { tips->show(tip); });
        gQuestions->obey<RemoveFloatMsgTip>(session, [tips](const auto& tip) { tips->remove(tip.id); });
        gQuestions->answer<OpenFloatMsgTip>(session, [tips](const auto& tip) { return tips->find(tip.id); });
    }});

}  // namespace
