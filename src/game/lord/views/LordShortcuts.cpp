/*
 * Builds the shortcuts to the lord's other functions and handles taps on them. One table holds the
 * pictures, caption, unlock key, red tip and opening call of each function, and both the builders
 * and the tap handler look their row up there. A slot shows its lock as it stands when built, but
 * a tap passes on just the function, so that clickLordOtherFunction tests the lock anew. That
 * handler then chooses between the download, the lock message and opening the view.
 */
#include "game/lord/views/LordShortcuts.h"

#include "base/Text.h"
#include "core/language/LangManager.h"
#include "core/player/FunctionUnlock.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/lord/FineryMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/fashion/HLordFashionCommand.h"
#include "game/lord/gems/GemMessages.h"
#include "game/lord/talent/TalentMessages.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "game/task/achievements/AchievementMessages.h"
#include "game/update/MissingPackage.h"
#include "net/ProxyManager.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

// A row joins what a slot shows with what a tap does. A null `redTip` means that the slot gets no
// dot.
struct Shortcut {
    LordFunction function;
    const char* key;  ///< what the names of its pictures begin with
    const char* caption;
    std::string_view unlock;  ///< its row in the table of functions; none: always open
    RedTip LordTips::*redTip;
    void (*open)();
};
// Each LordFunction needs its row here, because shortcutOf dereferences what it finds without a
// test. A new function therefore takes an enumerator and a row together.
constexpr Shortcut shortcuts[] = {
    {LordFunction::Talents,
     "HeroMainView_icon_skill_",
     "word_talents",
     {},
     &LordTips::talentData,
     _GSN<SHOW_LORDTALENTVIEW>},
    {LordFunction::Suits, "HeroMainView_icon_suit_", "word_LORD_SUIT", "LORD_SUIT", &LordTips::suitData,
     _GSN<SHOW_LORD_SUIT_VIEW>},
    {LordFunction::Gems, "HeroMainView_icon_gem_", "word_GEM", "GEM", &LordTips::gemData,
     [] { gLordMgr->openView(GemTab{}); }},
    {LordFunction::Fashion, "HeroMainView_icon_fashion_", "word_FASHION", "FASHION", nullptr,
     _GSN<SHOW_LORDFASHIONVIEW>},
    {LordFunction::Mount, "HeroMainView_icon_title_", "word_MOUNT", "MOUNT", &LordTips::mountData,
     [] { _GPHP<HLordFashionProxy>()->lordMountMassage(); }},
    {LordFunction::Titles, "HeroMainView_icon_ach_title_", "word_TITLE", "TITLE", nullptr,
     [] { gLordMgr->openView(AchievementTitle{.tab = 1}); }},
    {LordFunction::Peerage,
     "HeroMainView_icon_peerage_",
     "",
     {},
     nullptr,
     [] { gLordMgr->openView(Peerage{}); }},
};

const Shortcut& shortcutOf(LordFunction function) {
    return *std::ranges::find(shortcuts, function, &Shortcut::function);
}

/// Only the mount asks for more than a level.
bool isUnlockLordOtherFunction(const Shortcut& shortcut) {
    if (shortcut.function == LordFunction::Mount) return functions::boolUnlock(shortcut.unlock);
    // The empty key is tested first, so the level check is never asked about a function without a
    // row, such as the talents.
    return shortcut.unlock.empty() || functions::bolUnlockByLordLv(shortcut.unlock);
}

// Called for locked shortcuts, whose key is never empty: one without a key counts as open.
void tellLock(const Shortcut& shortcut) {
    const FunctionRow& row = functions::getConfigById(shortcut.unlock);
    // The fashion may add a second condition to the same prompt, if its row has an svip level
    // above 0.
    Finished prompt = _T("word_unlockL", row.lord_lv);
    if (shortcut.function == LordFunction::Fashion && row.svip_level > 0)
        prompt.text += _T("SIPV_tips7", row.svip_level).text;
    showMsg(prompt);
}

/// All of a shortcut but its icon.
std::unique_ptr<Layout> createSlot(const Shortcut& shortcut) {
    auto slot = Layout::load("lordShortcut.layout");
    // The beginning of the picture names serves as the slot's name too, for example
    // "HeroMainView_icon_gem_".
    slot->setName(shortcut.key);
    slot->part<Label>("caption").setText(shortcut.caption);
    slot->part("lock").setVisible(!isUnlockLordOtherFunction(shortcut));
    if (shortcut.redTip) slot->part("dot").make<RedTipPoint>().bind(gRedTips->lord.*shortcut.redTip);
    return slot;
}

/// Its icon is a picture: a button would lose the grey with its first press.
std::unique_ptr<Layout> createShortcut(LordFunction function, const std::function<void()>& closeScreen) {
    const Shortcut& shortcut = shortcutOf(function);
    auto slot = createSlot(shortcut);
    auto& icon = slot->part("iconPlace").make<Sprite>(text::of(shortcut.key, "normal.png"));
    icon.setName("icon");
    // Captures the function and a copy of the callback, not the slot or its lock, so a lock that
    // has opened meanwhile no longer stops the tap.
    icon.onTap([function, closeScreen] { clickLordOtherFunction(function, closeScreen); });
    // Relies on createSlot having set the lock's visibility already.
    if (slot->part("lock").isVisible()) icon.setShader(Shader::grey());
    return slot;
}

}  // namespace

void clickLordOtherFunction(LordFunction function, const std::function<void()>& closeScreen) {
    const Shortcut& shortcut = shortcutOf(function);
    // The talents go first because they need neither the lock nor the download check. Here the
    // view opens before the screen closes; for the others it is the reverse.
    if (function == LordFunction::Talents) {
        shortcut.open();
        return closeScreen();
    }
    const bool isLocked = !isUnlockLordOtherFunction(shortcut);
    // A locked mount tells its lock at once. Any other locked function asks for the download
    // first, so while that one opens, locked suits lead to the download and not to the lock
    // message. The screen stays open in both cases.
    const bool lockComesFirst = isLocked && function == LordFunction::Mount;
    if (!lockComesFirst && openPackageDownload()) return;
    if (isLocked) return tellLock(shortcut);
    closeScreen();
    // `shortcut` refers to the constant table, so it is still valid after the screen has closed.
    shortcut.open();
}

std::unique_ptr<Node> createLoadChooseIcon(const std::function<void()>& closeScreen) {
    using enum LordFunction;
    constexpr float apart = 88;
    auto row = std::make_unique<Node>();
    float x = 0;
    for (const LordFunction function : {Talents, Suits, Gems, Fashion, Mount}) {
        // The slots stand at x = 0, 88, 176, 264 and 352.
        row->add(createShortcut(function, closeScreen)).setPosition({x, 0});
        x += apart;
    }
    return row;
}

std::unique_ptr<Node> createTitleShortcut(const std::function<void()>& closeScreen) {
    const Shortcut& shortcut = shortcutOf(LordFunction::Titles);
    const std::string normal = text::of(shortcut.key, "normal.png");
    auto slot = createSlot(shortcut);
    // A real button with a pressed picture, unlike the icons of the row: when locked, it is the
    // lock that is grey and not the icon.
    auto button = createButton({.images = {normal, text::of(shortcut.key, "press.png"), normal}});
    button->align(anchor::centre, {});
    button->onClicked([closeScreen] { clickLordOtherFunction(LordFunction::Titles, closeScreen); });
    slot->part("iconPlace").add(std::move(button));
    slot->part<Sprite>("lock").setShader(Shader::grey());
    return slot;
}
