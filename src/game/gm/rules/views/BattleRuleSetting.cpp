/*
 * Builds a page of radio rows, switches and sliders over the numbers in `gLocal`. `init` fills it
 * from the stored values; from then on data flows the other way, as each control's callback writes
 * its own key and some also act on the music. Both kinds of slider go through `addSlider`, which
 * works in whole percent and leaves it to the caller's function to turn that into a stored value
 * and a title. The callbacks hold copies of the table rows, and references only to parts of the
 * row they belong to.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/widgets/Slider.h"
#include "game/gm/FormationEditorMessages.h"
#include "game/gm/rules/StoredRules.h"
#include "game/gm/views/PlainPage.h"
#include "game/gm/views/RadioRow.h"
#include "ui/sound/MusicManager.h"

namespace {

constexpr int whole = 100;  // percent

struct SoldierKind {
    const char *id, *name;
};
// The ids are the keys of both the muted list and the scales, so renaming one loses touch with
// what is stored under it.
constexpr SoldierKind soldierKinds[] = {{"footman", "arms_name_S1"},
                                        {"bowman", "arms_name_S2"},
                                        {"pikeman", "arms_name_S5"},
                                        {"magicman", "arms_name_S4"},
                                        {"cavalryman", "arms_name_S3"}};
// These get a size slider but no sound switch.
constexpr SoldierKind heroKinds[] = {{"hero", "word_hero"}, {"hero_skill", "word_UltimateHero"}};

/// A number that a slider sets from 0 to `most`.
struct NumberSetting {
    const char* title;       ///< until the slider is moved
    const char* movedTitle;  ///< before the value
    const char* mark;        ///< between the two
    LocalNumber number;
    int most;
    // Second part of the key; it keeps the four `musicTimes` rows apart.
    const char* kind = "";
    // Called with the stored value, not the percentage. Null where storing is enough.
    void (*apply)(int value) = nullptr;
};
constexpr NumberSetting sounds[] = {
    {"word_SoundInterval", "word_SIM", "", musicInterval, 3000},
    {"word_cycle", "word_CM", ":", musicCycle, 10000},
    {"word_ASoundF", "word_ASoundF", ":", musicTimes, 10, "atk"},
    {"word_BSoundF", "word_BSoundF", ":", musicTimes, 10, "block"},
    {"word_MSoundF", "word_MSoundF", ":", musicTimes, 10, "move"},
    {"word_DeadSoundF", "word_DeadSoundF", ":", musicTimes, 10, "dead"},
    {"word_BM", "word_BM", ":", backgroundMusicVolume, whole, "",
     [](int percent) { gMusic->setBackgroundMusicVolume(float(percent) / whole); }},
};
// With a `most` of 100 the percentage and the stored value are the same number.
constexpr NumberSetting gridSize{"word_GridSize", "word_GridSize", ":", diamondSize, whole};

/// `moved` stores the percentage and returns the new title.
void addSlider(Node& column, const char* title, double percent,
               std::function<std::string(int percent)> moved) {
    Layout& row = column.add(Layout::load("battleRuleSlider.layout"));
    row.setName(title);
    auto& label = row.part<Label>("title");
    label.setText(title);
    auto& slider = row.part<Slider>("slider");
    // Set before the handler is connected, so opening the page neither stores a value nor changes
    // the title.
    slider.setValue(float(percent));
    // The slider reports fractions, and `last` lets only a new whole percentage through: 41.2
    // after 40.9 stores nothing. It starts outside the range of 0 to 100, so the first move
    // counts.
    slider.changed.connect(row.scope(), [&label, moved = std::move(moved), last = -1](float value) mutable {
        const int now = int(std::lround(value));
        if (std::exchange(last, now) != now) label.setText(Finished{moved(now)});
    });
}

/// Settings of the battle for its developers. Every control stores its value at once; no battle reads them.
class BattleRuleSetting : public BaseView {
    void init() override {
        Layout& page = openPlainPage(*this, "battleRules.layout", QVColor::white);
        addRule(page, "melee", "word_Melee", nearlyRule);
        addRule(page, "ranged", "word_longRange", farRule);
        for (const SoldierKind& kind : soldierKinds) addSoundSwitch(page.part("switches"), kind);
        for (const NumberSetting& setting : sounds) addNumber(page.part("sounds"), setting);
        addMusic(page);
        for (const SoldierKind& kind : soldierKinds) addScale(page.part("sizes"), kind);
        for (const SoldierKind& kind : heroKinds) addScale(page.part("sizes"), kind);
        addNumber(page.part("sizes"), gridSize);
        // The columns are arranged once, after their last row has been added.
        for (const char* column : {"switches", "sounds", "sizes"}) page.part<LayoutBox>(column).layOut();
    }

    static void addRule(const Layout& page, const std::string& place, const char* title,
                        const LocalNumber& rule) {
        page.part<Label>(place + "Title").setText(_TC(title));
        // The stored rule is the place in this list, from 1, so reordering the words would change
        // what a stored number means. The default 3 of `nearlyRule` selects "word_beeline".
        addRadioRow(page.part(place), {"word_outflank", "word_insert", "word_beeline"}, gLocal->get(rule),
                    [rule](int chosen) { gLocal->set(rule, chosen); });
    }

    static void addSoundSwitch(Node& column, const SoldierKind& kind) {
        Layout& row = column.add(Layout::load("battleRuleSwitch.layout"));
        row.setName(kind.id);
        row.part<Label>("name").setText(kind.name);
        auto& button = row.part<QVButton>("btnSwitch");
        // Asks the store each time instead of keeping a state of its own, so the text can't drift
        // from what is stored.
        const auto show = [&button, kind] {
            button.setText(checkShieldKey(kind.id) ? "word_shut" : "word_open");
        };
        button.onClicked([kind, show] {
            if (checkShieldKey(kind.id))
                removeShieldKey(kind.id);
            else
                setShieldMusic(kind.id);
            show();
        });
        show();
    }

    static void addNumber(Node& column, const NumberSetting& setting) {
        // The stored value as a share of `most`: 200 of 3000 puts the slider at about 6.7.
        const double percent = double(gLocal->get(setting.number, setting.kind)) * whole / setting.most;
        addSlider(column, setting.title, percent, [setting](int moved) {
            // Rounds up, so that only position 0 stores 0: with a `most` of 10, position 1 gives
            // 109 / 100 = 1 and position 31 gives 409 / 100 = 4.
            const int value = (moved * setting.most + whole - 1) / whole;
            gLocal->set(setting.number, value, setting.kind);
            if (setting.apply) setting.apply(value);
            return text::of(_T(setting.movedTitle).text, setting.mark, value);
        });
    }

    /// The pieces come from the composers. One without a file leaves the city's.
    static void addMusic(const Layout& page) {
        constexpr int pieces = 7;
        std::vector<Words> numbers;
        for (int piece = 1; piece <= pieces; ++piece) numbers.emplace_back(Finished{text::of(piece)});
        page.part<Label>("musicTitle").setText(_TC("word_BM"));
        // The row doesn't report the piece selected at first, so opening the page leaves the music
        // alone.
        addRadioRow(page.part("music"), numbers, gLocal->get(backgroundMusic), [](int chosen) {
            gLocal->set(backgroundMusic, chosen);
            gMusic->stopMusic();
            gMusic->playMusic(text::of("bgm_", chosen));
        });
    }

    static void addScale(Node& column, const SoldierKind& kind) {
        constexpr int least = 50;  // percent of the usual size
        // Positions 0 to 100 stand for 50 to 150 percent. The default scale of 1.0 gives 100 - 50
        // = 50, the middle.
        addSlider(column, kind.name, getSoldierScale(kind.id) * whole - least, [kind](int moved) {
            const double scale = double(moved + least) / whole;
            // The store keeps tenths only: position 37 makes 0.87, which is stored as 8, so the
            // page opens next time with the slider at 30.
            setSoldierScale(kind.id, scale);
            return text::of(_TC(kind.name), " ", scale);
        });
    }
};

// The class can't be named outside this namespace; this row is what ties it to its id and to the
// message `BattleRules`.
const ViewRow<BattleRuleSetting> row{"app.battle.formation.BattleRuleSetting", BattleRules{}};

}  // namespace
