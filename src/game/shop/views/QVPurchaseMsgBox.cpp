/*
 * Puts a price, as a picture with its count, on the first button of a message box, and for raids
 * can add a link to the month card. createPurchaseBox is the way in: it answers at once when the
 * question is muted, otherwise it hands a new box to showQuestion.
 */
#include "game/shop/views/QVPurchaseMsgBox.h"

#include "core/player/User.h"
#include "engine/nodes/Shapes.h"
#include "game/activity/ActivityMessages.h"
#include "ui/dialogs/ShowQuestion.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <algorithm>
#include <utility>

static constexpr const char* raidKey = "promp_key_dungeon_purchase_raids";

QVPurchaseMsgBox::QVPurchaseMsgBox(PurchaseOptions options)
    : QVMsgBox(std::move(options.box)), id_(std::move(options.id)), num_(options.num) {}

void QVPurchaseMsgBox::createContent() {
    // The base comes first, since the lines below need its first button to exist.
    QVMsgBox::createContent();
    QVButton& button = *getButtons().front();
    button.setText(Finished{""});
    icon_ = &button.add(
        createIcon({.id = id_, .num = num_},
                   {.size = ICON_SIZE::S28_28, .style = ICON_TYPE::ITEM_NO_RRAME, .skipEvent = true}),
        2);
    resetNeedIconPos();
    if (box_.prompt_key == raidKey && gUser->getModuleData("actorInfo").has("month_card")) addMonthCardLink();
}

/// Picture and count together stand in the middle of the button.
void QVPurchaseMsgBox::resetNeedIconPos() {
    // The icon is moved by the distance between the two centres: with the whole centred at x = 60
    // and the button at 50, it goes 10 to the left.
    const Rect whole = icon_->boxWithChildren();
    const Vec2 middle = getButtons().front()->size().at(anchor::centre);
    icon_->setPosition(icon_->position() + middle - whole.centre());
}

void QVPurchaseMsgBox::setOnRequest(bool isUnderWay) { getButtons().front()->setIsEnabled(!isUnderWay); }

/// Who has such a card isn't asked about raids.
void QVPurchaseMsgBox::addMonthCardLink() {
    constexpr float widest = 510;
    LabelOptions text{.text = "package_tips4", .color = QVColor::green, .align = Align::Centre};
    // A text of 600 points is held to 510 and gets a box of that width; a shorter one keeps its
    // own. The underline takes the same width.
    const float width = std::min(Label::measure(text).width, widest);
    if (width == widest) text.box.width = widest;
    auto& link = panel().add(createLabel(text), 2);
    link.setPosition({panel().size().width / 2, 30});
    link.make<Shapes>().line({0, 0}, {width, 0}, QVColor::green);
    link.onTap([this] {
        gSceneMgr->getScene().openView(ActivitySets{.tabIndex = "MONTH_CARD"});
        remove();
    });
    hideCheckBox();
    gUser->getModuleData("actorInfo").bind(scope(), "month_card", [this](const auto&, const Data& card) {
        if (card.whole() == 0) untick();
    });
}

QVPurchaseMsgBox* createPurchaseBox(const Scope& owner, PurchaseOptions options,
                                    std::function<void(const MsgBoxAnswer&)> answered) {
    // The answer runs before this function returns, so it can't rely on the returned pointer.
    if (gPromptMarks->isDoNotPrompt(options.box.prompt_key)) {
        answered({.btnTag = 1, .confirmed = true, .bNotPrompt = true});
        return nullptr;
    }
    // Copied out first, because the options are moved from in the call below.
    Node* parent = options.box.parent;
    const std::optional<int> order = options.box.zorder;
    return &showQuestion(owner, std::make_unique<QVPurchaseMsgBox>(std::move(options)), std::move(answered),
                         parent, order);
}
