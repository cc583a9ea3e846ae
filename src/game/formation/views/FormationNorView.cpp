/*
 * Adds a row of tabs for the presets to the base editor. A tapped tab first passes the base's save
 * prompt, and only then is the other preset loaded into the draft.
 */
#include "game/formation/views/FormationNorView.h"

#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "game/lord/SwordWatcher.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVTabBar.h"

namespace {

const ViewRow<FormationNorView> row{"app.battle.formation.view.FormationNorView", FormationNor{}};

constexpr int presets = 5;

TabOptions tabOf(int preset) {
    // The default preset shows a word and the others show their number, so preset 2 is captioned
    // "2" unless it is the default.
    const Words caption =
        preset == formation::defaultPreset ? Words("word_default") : Words(Finished{text::of(preset)});
    return {.text = LabelOptions{.text = caption,
                                 .color = QVColor::ricewhite,
                                 .outline = Color{0, 0, 0},
                                 .align = Align::Centre},
            .images = {"formation_btn_normal.png", "formation_btn_press.png"}};
}

}  // namespace

FormationNorView::FormationNorView(FormationKind kind) : FormationViewBase(std::move(kind)) {
    watchSword(*this);
}

void FormationNorView::onBuilt() {
    const Layout& band = page().part("band").add(Layout::load("formationTabs.layout"));
    Node& room = band.part("tabs");
    // Presets count from 1, and one number serves as tab index, button name and form to load. A
    // new numbering must change all three.
    TabBarOptions options{.index = draft().form(), .size = room.size()};
    for (int preset = 1; preset <= presets; ++preset) options.data.push_back(tabOf(preset));
    auto& tabs = room.add(createTabBar(std::move(options)));
    for (int preset = 1; preset <= presets; ++preset)
        tabs.getBtnByIndex(preset).setName(text::of("tab", preset));
    tabs.tabClicked.connect(scope(), [this](int preset) {
        showSaveFormationPopDialog([this, preset] { changeFormation(preset); });
    });
}
