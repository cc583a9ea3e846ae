// The pages that are mostly switches: sound, battle, maps with walking avatars.

#include "core/LorwickConfig.h"
#include "core/SystemSetting.h"
#include "engine/widgets/Slider.h"
#include "game/settings/views/SettingPages.h"
#include "game/settings/views/SettingSwitch.h"
#include "ui/widgets/QVLabel.h"

#include <cmath>
#include <span>

namespace {

// Ties a text key to the setting that its switch flips. The setting is held by reference, so it
// must outlive the table and the pages made from it.
struct Switch {
    const char* title;
    const Setting<bool>& setting;
};
constexpr Switch soundSwitches[] = {
    {"setUp_type_1_1", setting::bgMusic},
    {"setUp_type_1_2", setting::effectMusic},
};
constexpr Switch battleSwitches[] = {
    {"setUp_type_2_1", setting::battleShowHeroHp},   {"setUp_type_2_2", setting::battleShowSoldierHp},
    {"setUp_type_2_3", setting::battleShowHeroHurt}, {"setUp_type_2_4", setting::battleShowSoldierHurt},
    {"setUp_type_2_5", setting::battleLordSkillAni}, {"setUp_type_2_6", setting::battleLookAtHero},
};
// The memory row must stay last: makeAvatars leaves it out by cutting off the end of this list.
constexpr Switch avatarSwitches[] = {
    {"setUp_type_3_1", setting::camelotHidePlayer}, {"setUp_type_3_9", setting::camelotOnlyGuild},
    {"setUp_type_3_2", setting::camelotHideTitle},  {"setUp_type_3_3", setting::camelotHideEffect},
    {"memory_display", setting::debugShowView},
};

Label& addTitle(Node& page, const char* text, Vec2 middle) {
    auto& title = page.add(createLabel({.text = text, .color = QVColor::goldwhite, .align = Align::Centre}));
    title.setPosition(middle);
    return title;
}

/// In two columns, from the left and from the top.
std::unique_ptr<Node> makeSwitches(std::span<const Switch> switches) {
    constexpr float rowHeight = 130;
    auto page = std::make_unique<Node>();
    page->setSize(SettingPage::size);
    for (std::size_t i = 0; i < switches.size(); ++i) {
        const auto& [title, setting] = switches[i];
        // Even indexes go left, odd ones right, and i / 2 counts the rows. So i = 3 stands at x =
        // 675 * 0.73 = 492.75 and y = 500 - 40 - 130 = 330.
        const Vec2 place{SettingPage::size.width * (i % 2 == 0 ? 0.27f : 0.73f),
                         SettingPage::size.height - 40 - rowHeight * float(i / 2)};
        addTitle(*page, title, place);
        // The capture refers to the setting itself and not to the loop's local names, so the
        // callback still works after this function has returned.
        auto& made = page->make<SettingSwitch>(gSystemSetting->get(setting), [&setting = setting](bool on) {
            gSystemSetting->set(setting, on);
        });
        made.setName(setting.key);
        made.setPosition(place - Vec2{0, 45});
    }
    return page;
}

// `y` is the height of the slider; its title stands 35 above it, and a text stands at either end.
void addVolume(Node& page, const char* title, const Setting<int>& setting, float y) {
    constexpr float least = 1, most = 100;
    const float middle = page.size().width / 2;
    addTitle(page, title, {middle, y + 35});
    auto& slider = page.make<Slider>(SliderOptions{.image = "setting_slider_bg.png",
                                                   .fillImage = "setting_slider.png",
                                                   .thumbImage = "setting_slider_knob.png",
                                                   .least = least,
                                                   .most = most,
                                                   .value = float(gSystemSetting->get(setting)),
                                                   .jumps = false});
    slider.setName(setting.key);
    slider.setPosition({middle, y});
    // The slider works in fractions but the setting is whole, so 57.9 is kept as 57. Rounding down
    // still leaves at least 1, as that is the slider's lowest value.
    slider.changed.connect(
        slider.scope(), [&setting](float volume) { gSystemSetting->set(setting, int(std::floor(volume))); });
    // Half the slider's width and 45 more, so that the end texts stand beside the bar whatever the
    // width of its image.
    const float end = slider.size().width / 2 + 45;
    addTitle(page, "setUp_type_1_4", {middle - end, y});
    addTitle(page, "setUp_type_1_5", {middle + end, y});
}

// Both switches fit into the first row, with titles at 460 and knobs at 415, which leaves the
// lower part free for the sliders at 270 and 150.
std::unique_ptr<Node> makeSound() {
    auto page = makeSwitches(soundSwitches);
    addVolume(*page, "setUp_type_1_1", setting::bgMusicVol, 270);
    addVolume(*page, "setUp_type_1_2", setting::EffectVol, 150);
    return page;
}

std::unique_ptr<Node> makeAvatars() {
    const std::span all(avatarSwitches);
    // Without the flag the span ends one entry early, and four of the five switches are made.
    return makeSwitches(SHOW_MEMORY_DISPLAY_BTN ? all : all.first(all.size() - 1));
}

// Defining an entry is what puts the page among the tabs. SystemSettingView sorts by `row`, so the
// order of these lines doesn't matter.
const SettingPages::Entry sound("sound", {.row = 1, .title = {"setUp_type_1"}, .make = makeSound});
const SettingPages::Entry battle("battle", {.row = 2, .title = {"setUp_type_2"}, .make = [] {
                                                return makeSwitches(battleSwitches);
                                            }});
const SettingPages::Entry avatars("avatars", {.row = 3, .title = {"setUp_type_3"}, .make = makeAvatars});

}  // namespace
