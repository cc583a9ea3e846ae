/*
 * Fills a tree node with the player's state of one technology: its level, lock, ban mark and
 * countdown. The level, lock and ban mark are worked out once in the constructor; the countdown
 * alone goes on changing.
 */
#include "game/research/views/TechnologyCell.h"

#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/text/Label.h"
#include "game/research/HTechnologyCommand.h"
#include "game/research/TechnologyMgr.h"
#include "game/research/TechnologyTable.h"
#include "game/research/views/RunningResearch.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"

// Hands the level on to the private constructor, so that the name, picture, lock and bar all use
// the same one.
TechnologyCell::TechnologyCell(const Technology& technology)
    : TechnologyCell(technology, TechnologyMgr::shownLevel(technology.id)) {}

TechnologyCell::TechnologyCell(const Technology& technology, int lv)
    : TechnologyNode(_T(technology.level(lv)->name_key).text, technology.level(lv)->mb_pic_key,
                     [id = technology.id] { _GSN(SHOW_TECHNOLOGYVIEW{id}); }),
      lv_(lv) {
    setName(technology.id);
    const bool isUnlocked = TechnologyMgr::checkTechnologyUnLock(technology.id, lv);
    showLocked(!isUnlocked);
    showLevel(lv, technology.maxLv);
    // Null at the highest level, where the ban mark therefore stays hidden.
    const TechnologyRow* next = technology.level(lv + 1);
    // Shown for an unlocked technology whose next level needs a higher institute: with the
    // institute at 4 and a need of 5 it appears.
    page_.part("img_ban").setVisible(isUnlocked && next &&
                                     _GPHC<HTechnologyCommand>()->getLv() < next->up_need_buildlv);
    followResearch(*this, technology.id, [this](double left) {
        page_.part("countdown").setVisible(left > 0);
        page_.part<Label>("timeLabel").setText(Finished{getTimeString(left)});
    });
}
