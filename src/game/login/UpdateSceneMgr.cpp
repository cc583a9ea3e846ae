/*
 * Asks the player about updates in message boxes and removes the folders of the earlier updater.
 * Most questions go through ask(), which maps buttons to callbacks and treats closing the box as a
 * separate answer. The optional update handles its box itself, since its skip button leads to a
 * second question while the first box stays open.
 */
#include "game/login/UpdateSceneMgr.h"

#include "base/Files.h"
#include "engine/Engine.h"
#include "game/ui/QVMsgBox.h"

namespace {

const ModuleRow<UpdateSceneMgr> row{0, "updateSceneMgr", "app.UpdateScene.UpdateSceneMgr"};

// A callback may be empty, which means that nothing is to happen.
void answer(const UpdateSceneMgr::Answer& answer) {
    if (answer) answer();
}

/// The buttons by their places. `closed` follows when the player leaves the box in another way.
void ask(MsgBoxOptions options, std::vector<UpdateSceneMgr::Answer> buttons, UpdateSceneMgr::Answer closed = {}) {
    // Shared by both handlers: it is set before the box closes, so a button's answer isn't
    // followed by the one for closing.
    const auto isAnswered = std::make_shared<bool>();
    QVMsgBox& box = *createMsgBox(std::move(options));
    box.answered.connect(box.scope(), [isAnswered, buttons](const MsgBoxAnswer& given) {
        *isAnswered = true;
        given.close();
        // Tags count from 1, so tag 2 takes buttons[1]; a tag beyond the list makes at() throw.
        answer(buttons.at(given.btnTag - 1));
    });
    box.closed.connect(box.scope(), [isAnswered, closed] {
        if (!*isAnswered) answer(closed);
    });
}

}  // namespace

void UpdateSceneMgr::cleanData() const {
    for (const char* folder : {"upd/src", "upd/res"}) files::removeTree(engine().writableFolder(), folder);
}

void UpdateSceneMgr::openForceUpdateView(const Words& text, Rewards rewards, Answer onClose,
                                         Answer onConfirm) const {
    // Cleaning follows the callback whether the player confirms or closes the box.
    const auto thenClean = [this](Answer first) {
        return [this, first = std::move(first)] {
            answer(first);
            cleanData();
        };
    };
    ask({.text = text, .type = MsgBoxType::eUpdateForce, .reward_list = std::move(rewards)},
        {thenClean(std::move(onConfirm))}, thenClean(std::move(onClose)));
}

void UpdateSceneMgr::openNormalUpdateView(const Words& text, Rewards rewards, Answer onContinue,
                                          Answer onUpdate) const {
    QVMsgBox& box = *createMsgBox(
        {.text = text, .type = MsgBoxType::eUpdateNormal, .reward_list = std::move(rewards)});
    const auto goOn = std::make_shared<Answer>(std::move(onContinue));
    // The exchange empties the shared callback before it runs, so onContinue can't run twice.
    const auto once = [goOn] { answer(std::exchange(*goOn, {})); };
    box.closed.connect(box.scope(), once);
    box.answered.connect(box.scope(), [this, &box, goOn, onUpdate](const MsgBoxAnswer& given) {
        constexpr int skip = 1;
        // Confirming the second question closes this box, and its closed handler then runs
        // onContinue. The other button does nothing, and the player is back at the first question.
        if (given.btnTag == skip) return openNormalUpdateViewTips("toUpdate_tips2", [&box] { box.onClose(); });
        *goOn = {};
        answer(onUpdate);
        given.close();
        cleanData();
    });
}

void UpdateSceneMgr::openNormalUpdateViewTips(const Words& text, Answer onConfirm) const {
    ask({.text = text, .type = MsgBoxType::eQuery}, {std::move(onConfirm), {}});
}

void UpdateSceneMgr::openNonWifiViewTips(const Words& text, Answer onLeave, Answer onUpdate) const {
    // Closing the box counts as leaving, just like the first button.
    ask({.text = text, .type = MsgBoxType::eNonWifi}, {onLeave, std::move(onUpdate)}, onLeave);
}
