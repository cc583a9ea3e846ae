#pragma once

#include "core/SceneId.h"
#include "game/guide/GuideDialogMessages.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

enum class HintTrigger { EnterScene, EnterView, LongStandby, UserStateChange, ActivityStateChange };
enum class HintAction { None, clickRect, showGuideDlg };

/// The tip beside a control, which has only `content`, or a line of a dialog.
struct HintText : SpokenLine {};

/// A weak hint. Hints form chains across screens: a root, which is recorded once the player has followed it,
/// and lead-ins, which show the way to it as long as it is pending.
struct HintRow {
    std::string id;
    HintAction action = HintAction::None;
    std::string control;  ///< that "clickRect" points at
    std::vector<HintText> text;

    HintTrigger trigger = HintTrigger::EnterScene;
    std::vector<SceneId> scenes;  ///< EnterScene; empty: any
    std::string viewId;           ///< EnterView
    std::optional<int> tab_index;
    std::string stateKey;  ///< UserStateChange
    bool stateValue = true;

    std::string checkMethod;  ///< empty: the level is all that counts
    std::vector<std::string> checkParam;
    int open_lv = 0, close_lv = 0;
    int sort = 9999;        ///< the lower comes first
    std::string depend_id;  ///< a lead-in's root
    /// "LongStandby" or "ActivityStateChange": it waits until the player is idle, and is never recorded.
    std::string specialKey;

    bool isForScene(SceneId scene) const;
};

/// The config table "guide_weak".
namespace guide_weak {

/// In the order of their `sort`.
const std::vector<HintRow>& getData();
/// An empty row for an unknown id.
const HintRow& getConfigById(std::string_view id);
/// A root, followed by its lead-ins.
std::vector<std::string> getAryIdByRecordId(const std::string& root);
/// Whether the hint is among those that are switched off. As a root it doesn't hold its lead-ins back.
bool isFiltered(std::string_view id);

/// Lord levels, both included.
struct LevelWindow {
    int lowest = 99, highest = 1;
    bool holds(int level) const { return lowest <= level && level <= highest; }
};
/// From the lowest `open_lv` to the highest `close_lv`: of all hints, and of the idle hints.
LevelWindow getLimitLordLv();
LevelWindow getLimitLordLvForLongStandby();

}  // namespace guide_weak
