/*
 * Makes gems of one target, a kind and a level, out of gems one level lower. A tap in the level
 * list sets the target, and `refresh` then redraws the materials, the bonuses and the count from
 * what the bag holds. Buttons and typing change only the count, which is in gems to make, and
 * `compose` turns it into gems to spend. The bag's changes lead back to `refresh`, so nothing is
 * subtracted here.
 */
#include "game/lord/gems/views/GemComposeView.h"

#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/widgets/TextField.h"
#include "game/items/ItemAccessMessages.h"
#include "game/lord/gems/GemMessages.h"
#include "game/lord/gems/GemMgr.h"
#include "game/lord/gems/GemTables.h"
#include "game/lord/gems/views/GemLevelList.h"
#include "ui/icons/QVIcons.h"
#include "ui/prompts/Prompts.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr float glowDegreesPerSecond = 30;

/// Nothing for a text with a sign or a fraction.
std::optional<std::int64_t> countIn(const std::string& typed) {
    return typed.find_first_not_of("0123456789") == std::string::npos ? text::toWhole(typed) : std::nullopt;
}

void showIcon(Node& place, const std::string& gem, ViewArguments tips) {
    place.add(createIcon({.id = gem}, {.tips = ShowTips{.data = std::move(tips)}})).setName("icon");
}

}  // namespace

GemComposeView::GemComposeView()
    : page_(add(Layout::load("gemCompose.layout"))), input_(page_.part<TextField>("input")) {
    list_ = &page_.part("levels").make<GemLevelList>(page_.part("levels"));
    page_.part<Label>("rule").setText(_T("GEM_tips5", gem::perCompose, 1));
    page_.part("glow.right").run(act::forever(act::rotateBy(1, glowDegreesPerSecond)));
    page_.part("glow.left").run(act::forever(act::rotateBy(1, -glowDegreesPerSecond)));

    for (int place = 1; place <= gem::perCompose; ++place)
        page_.part<QVButton>(text::of("material", place, ".btnGet")).onClicked([] {
            gGemMgr->openView(ItemAccess{.item = "GEM_RANDOM", .isClose = true});
        });
    page_.part<QVButton>("btnMinus").onClicked([this] { setCount(count_ - 1); });
    page_.part<QVButton>("btnAdd").onClicked([this] { setCount(count_ + 1); });
    page_.part<QVButton>("btnCompose").onClicked([this] { compose(); });
    // While the player types, the text is only checked; the count is taken over when the input
    // ends.
    input_.changed.connect(scope(), [this] { checkTyping(); });
    input_.ended.connect(scope(), [this] { takeTyped(); });

    list_->rowTapped.connect(scope(), [this] { aimAtSelection(); });
    gEvent->addTaskListener<GEM_BUY_SUCCESS>(scope(), [this](const GEM_BUY_SUCCESS&) { aimAtSelection(); });
    // One composition takes gems out of the bag and then puts others in, so this may run more than
    // once for a single answer.
    gGemMgr->followBag(scope(), [this] {
        list_->refresh();
        refresh();
    });
    // Comes last, as it needs the list. Until then the level is 0, which names no gem to make.
    aimAtSelection();
}

// Indexes count from 0 and ids from 1: index 1 at level 5 aims at GEM2_5 and spends GEM2_4.
std::string GemComposeView::target() const { return gem::idOf(kindIndex_ + 1, level_); }
std::string GemComposeView::material() const { return gem::idOf(kindIndex_ + 1, level_ - 1); }
int GemComposeView::most() const { return gGemMgr->getLvGemNum(level_, kindIndex_); }

void GemComposeView::aimAtSelection() {
    level_ = list_->selection().level;
    // A selection without a kind aims at the first one.
    kindIndex_ = list_->selection().kindIndex.value_or(0);
    refresh();
}

void GemComposeView::refresh() {
    page_.part("target").removeChildren();
    showIcon(page_.part("target"), target(), GemTips{target()});
    page_.part("glow").setVisible(most() > 0);
    showMaterials();
    showBonus("before", material());
    showBonus("after", target());
    page_.part<QVButton>("btnCompose").setIsEnabled(most() > 0);
    // With at most one gem to make there is nothing to type.
    input_.setTouchable(most() > 1);
    // Goes back to the highest count, so a smaller one chosen earlier is lost whenever the bag's
    // gems change.
    setCount(most());
}

void GemComposeView::showMaterials() {
    for (int number = 1; number <= gem::perCompose; ++number) {
        const auto& place = page_.part<Layout>(text::of("material", number));
        // With two gems held, places 1 and 2 show the gem and places 3 and 4 the button to get
        // more.
        const bool isHeld = number <= gGemMgr->getNum(material());
        place.part("btnGet").setVisible(!isHeld);
        place.part("iconPlace").removeChildren();
        if (!isHeld) continue;
        showIcon(place.part("iconPlace"), material(),
                 most() > 0 ? ViewArguments(GemTips{material()}) : ItemTips{material()});
    }
}

void GemComposeView::showBonus(const std::string& side, const std::string& gem) {
    const auto& parts = page_.part<Layout>(side);
    parts.part<Label>("name").setText(item::getNameById(gem));
    parts.part<Label>("name").setColor(QVColor::getColorByQuality(items[gem].quality));
    const GearEffectText bonus = getGemBonus(gem);
    // A gem without an effect above 0 has no buff, and its label stays blank instead of asking for
    // a text that has no name.
    parts.part<Label>("effect").setText(bonus.buff.empty() ? Finished{} : _TC("buff_name_" + bonus.buff));
    parts.part<Label>("bonus").setText(Finished{"+" + bonus.percent()});
    parts.part<LayoutBox>("line").layOut();
}

// --- The count

void GemComposeView::setCount(int count) {
    count_ = count;
    input_.setText(text::of(count));
    // When five can be made, minus is off at 1 and plus at 5. When none can, the count is 0 and
    // both are off.
    page_.part<QVButton>("btnMinus").setIsEnabled(count > 1);
    page_.part<QVButton>("btnAdd").setIsEnabled(count < most());
}

void GemComposeView::checkTyping() {
    // An empty field is normal while a number is being replaced.
    if (input_.text().empty()) return;
    const auto typed = countIn(input_.text());
    if (!typed) {
        setCount(most());
        showMsg("GEM_tips9");
    } else if (*typed > most()) {
        // Too high a number only brings the message here. It stays in the field until `takeTyped`
        // corrects it.
        showMsg("GEM_tips10");
    }
}

void GemComposeView::takeTyped() {
    // Whatever isn't a number counts as 0. If five can be made, 3 is kept, while 0 and 8 both
    // become 5, each with its own message.
    const std::int64_t typed = countIn(input_.text()).value_or(0);
    if (typed >= 1 && typed <= most()) return setCount(int(typed));
    setCount(most());
    showMsg(typed == 0 ? "GEM_tips9" : "GEM_tips10");
}

void GemComposeView::compose() {
    // Three gems to make cost 12. The count is at least 1 here, because the button is off while
    // nothing can be made and minus stops at 1.
    gGemMgr->composeGem(material(), count_ * gem::perCompose, scope(), [this] {
        showMsg("word_successfulS");
        gEvent->dispatchTaskEvent(GEM_BUY_SUCCESS{*this});
    });
}
