/*
 * Fills the parts that the soldier screens share: figures, counts, attributes, features and the
 * dismissal slider. It keeps no state of its own; all of it lives in the nodes of the page.
 * showFigure() and showFigures() clear their places first and can be called at every refresh,
 * whereas showDismissal() adds a picture and a slider and is meant for a page that is filled once.
 */
#include "game/army/views/SoldierParts.h"

#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/army/SoldierAttributes.h"
#include "game/army/SoldierTable.h"
#include "game/city/BuildingTexts.h"
#include "ui/icons/QVIcons.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVSliderBar.h"

#include <cmath>

namespace {

constexpr Vec2 attributeStep{232, -38};
constexpr float blankRow = -16;
constexpr float featureStep = 124;
constexpr int meleeRange = 1;

void showAttributes(Node& grid, const std::vector<SoldierAttribute>& attributes, std::size_t firstBlock) {
    grid.removeChildren();
    for (std::size_t index = 0; index < attributes.size(); ++index) {
        const auto& [name, value, bonus] = attributes[index];
        Layout& line = grid.add(Layout::load("soldierAttribute.layout"));
        line.setName(name);
        // With a first block of 6, index 5 stands at (232, -76), and index 7 at (232, -3 * 38 -
        // 16) = (232, -130).
        line.align(anchor::leftTop,
                   {attributeStep.x * float(index % 2),
                    attributeStep.y * float(index / 2) + (index < firstBlock ? 0 : blankRow)});
        line.part<Label>("name").setText(Finished{_T(name).text + ": "});
        line.part<Label>("value").setText(value);
        line.part<Label>("bonus").setText(Finished{text::of("+", bonus)});
        line.part("bonus").setVisible(bonus > 0);
        // Comes last, so that the box is arranged with the final texts and with the bonus already
        // shown or hidden.
        line.part<LayoutBox>("words").layOut();
    }
}

void showFeatures(Node& strip, const std::vector<SoldierFeature>& features) {
    strip.removeChildren();
    float x = 0;
    for (const auto& [key, share] : features) {
        // Rounds to two decimals of a percent: 0.12346 becomes 1234.6, then 1235, then 12.35.
        const double percent = std::round(share * 10'000) / 100;
        QVIcons& icon = strip.add(createIcon({.id = key}));
        icon.setName(key);
        // The exchange yields the old x and moves it on, which puts the icons at 0, 124, 248 and
        // so forth.
        icon.align(anchor::left, {std::exchange(x, x + featureStep), 0});
        icon.onClicked([&icon, tip = _T(key, text::of(percent, "%"))] {
            gTips->show({.data = LabelTips{tip}, .obj = icon});
        });
    }
}

}  // namespace

Words soldierName(const std::string& soldier_id) { return Words::key("arms_name_" + soldier_id); }

Finished barracksAtLevel(const std::string& build_id, int lv) {
    return withLevel(buildingName(build_id), lv);
}

Sprite& showFigure(Node& place, const std::string& soldier_id, bool isPressed) {
    const std::string ending = isPressed ? "_press.png" : "_normal.png";
    place.removeChildren();
    // The picture is looked up with its ending, so a kind that lacks only the pressed one borrows
    // just that from "S1".
    return place.make<Sprite>((engine().pictures().has(soldier_id + ending) ? soldier_id : "S1") + ending);
}

void showOnStand(const Layout& card, const std::string& soldier_id, bool isLocked, bool isPressed) {
    Sprite& figure = showFigure(card.part("figure"), soldier_id, isPressed);
    for (Sprite* picture : {&figure, &card.part<Sprite>("flag"), &card.part<Sprite>("stone")})
        picture->setShader(isLocked ? Shader::grey() : nullptr);
    card.part("lock").setVisible(isLocked);
}

void showOwned(const Layout& page, int present, int wounded) {
    page.part<Label>("lblNum").setText(Finished{text::of(present)});
    page.part<Label>("lblWounded").setText(Finished{text::of("+", wounded)});
    page.part("lblWounded").setVisible(wounded > 0);
    page.part<LayoutBox>("owned").layOut();
}

void showFigures(const Layout& page, const SoldierRow& row, const std::vector<SoldierAttribute>& attributes,
                 std::size_t firstBlock) {
    showAttributes(page.part("attributes"), attributes, firstBlock);
    showFeatures(page.part("features"), featuresOf(row));
    page.part<Label>("tipLabel")
        .setText(Words::key(row.range == meleeRange ? "infantry_suggest" : "longRange_suggest"));
}

void showDismissal(const Layout& page, const Dismissal& dismissal) {
    page.part("avatar").make<Sprite>("avatar_" + dismissal.soldier_id + ".png");
    page.part<Label>("nameLabel").setText(soldierName(dismissal.soldier_id));
    page.part<Label>("num").setText(Finished{text::of(dismissal.num)});
    auto& slider = page.part("slider").make<QVSliderBar>(
        SliderInfo{.maxNum = double(dismissal.most), .num = double(dismissal.num)});
    // The function is copied, since the dismissal may be a temporary of the caller. The slider can
    // be held by reference because it belongs to the same page as the button.
    page.part<QVButton>("btnFire").onClicked(
        [&slider, fire = dismissal.fire] { fire(int(slider.getNum())); });
}
