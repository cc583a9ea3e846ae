/*
 * Makes one button of the main screen out of its id: the id chooses the picture, caption, kind of
 * badge, guide id and lock. The constructor puts all of it together, and afterwards only the badge
 * and the lock change. A click clears the guide's arrow and then either explains the lock or runs
 * the function and tells the others.
 */
#include "game/hud/views/MainUiCell.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "engine/drawing/Shader.h"
#include "game/guide/GuideMessages.h"
#include "game/hud/views/HudButtons.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "game/task/TaskMessages.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

// These show a figure in the badge; all others show a plain point.
constexpr std::string_view withNumber[] = {"MAIL", "UNION", "MARCH", "INCREASE"};

/// Some badges follow their counts by themselves; the main screen sets the others.
RedTip* ownCountOf(std::string_view id) {
    // None of these ids may also stand in the main screen's `badges`, or two sources would set the
    // same point.
    if (id == "SEVENDAY") return &gRedTips->sevenDays[0];
    if (id == "SEVENDAY2") return &gRedTips->sevenDays[1];
    if (id == "ACTIVITY") return &gRedTips->activity.totalNums;
    if (id == "STRENGTHEN") return &gRedTips->enhance.totalNums;
    if (id == "BARRIERALL") return &gRedTips->campaign.totalNums;
    return nullptr;
}

/// Phones may have a shorter word.
Words nameOf(std::string_view id) {
    const std::string key = id == "CS" ? "word_customService" : functions::getConfigById(id).name;
    // For "CS" this tries "word_customService_MB" and then "word_customService". A text equal to
    // its key counts as missing; if both are missing, the caption stays empty.
    for (const std::string& wanted : {key + "_MB", key})
        if (std::string text = gLanguage->trygetData(wanted); text != wanted)
            return Finished{std::move(text)};
    return {};
}

}  // namespace

MainUiCell::MainUiCell(std::string id, Size size) : id_(std::move(id)) {
    setName(id_);
    setSize(size);
    button_ = &add(createButton({.images = hudImagesOf(id_)}));
    button_->align(anchor::centre, size.at(anchor::centre));
    button_->onClicked([this] { onClicked(); });
    const float scale = id_ == "TOTALLOGIN" ? 0.8f : 1;
    button_->setScale(scale);
    // The margin is scaled with the button, so the height is divided first. For a cell 80 high, a
    // scale of 0.8 and a button of 60, the margin is (100 - 60) / 2 = 20, and (60 + 2 * 20) * 0.8
    // is 80 again.
    button_->touchMargin((size.height / scale - button_->size().height) / 2);  // down to the caption's end
    if (id_ != "TASK") addLabel();
    addLock();
    addRedTip();
    registerForGuide(guideIdOf(id_), *button_);
}

void MainUiCell::addRedTip() {
    if (std::ranges::find(withNumber, id_) != std::end(withNumber)) {
        redPoint_ = &make<RedTipNum>();
        redPoint_->setPosition(size().at({0.65f, 0.8f}));
    } else {
        auto& point = make<RedTipPoint>();
        point.setPosition(size().at({0.85f, 0.8f}));
        // Hidden before it is bound, so that this can't undo what the bound count shows.
        point.setVisible(false);
        if (RedTip* tip = ownCountOf(id_)) point.bind(*tip);
        redPoint_ = &point;
    }
    redPoint_->setName("redTip");
}

void MainUiCell::showRedTip(int count) {
    redPoint_->setVisible(count > 0);
    // Both kinds of badge are kept as a plain node; only the one with a figure has a text to
    // renew.
    if (auto* number = dynamic_cast<RedTipNum*>(redPoint_)) number->updateLabel(count);
}

void MainUiCell::addLabel() {
    constexpr int aboveLock = 1;
    constexpr float margin = 3, lineHeight = 22;
    add(createLabel({.text = nameOf(id_),
                     .size = QVFont::qv_16,
                     .color = QVColor::gold,
                     .outline = QVColor::black,
                     .box = {size().width - 2 * margin, lineHeight},
                     .align = Align::Centre,
                     .verticalAlign = VerticalAlign::Middle}),
        aboveLock)
        .setPosition(size().at({0.5f, 0.1f}));
}

void MainUiCell::addLock() {
    // Other functions get no lock here, whatever their level.
    if (id_ != "UNION" || functions::bolUnlockByLordLv(id_)) return;
    // A grey copy of the picture covers the button, which stays beneath and still takes the click.
    auto& lock = make<Sprite>(hudImagesOf(id_).normal);
    lock.setShader(Shader::grey());
    lock.setPosition(button_->position());
    lock.make<Sprite>("lock_icon.png").setPosition(lock.size().at({0.5f, 0.4f}));
    lock_ = lock;
}

void MainUiCell::removeLock() {
    // May be called again or without a lock. `isLocked` asks the same pointer, so no separate flag
    // has to be kept.
    if (lock_) lock_->remove();
}

void MainUiCell::onClicked() {
    _GSN(REMOVE_MAIN_TASK_GUIDE_ARROW{});
    // A locked button only names the level it needs: the function doesn't run, and no click is
    // told.
    if (isLocked()) return showMsg(_T("guild_Unlock", functions::getLordLvByItemType(id_)));
    pressHudButton(id_, *button_);
    tell(ClickMainUiBtn{id_});
}
