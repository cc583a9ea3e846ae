/*
 * Lets the player tune the battle's sounds in three parts: music and effects as a whole, groups of
 * heroes and soldiers, and single files. Most controls write straight into the settings of
 * gBattleMusicMgr, which the battle's sounds share; the two main switches go through
 * gBattleSetMgr, so they are stored as well. The list of files grows while the view is open,
 * because it listens to `fileAdded`.
 */
#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/TextField.h"
#include "game/stage/BattleMusicMgr.h"
#include "game/stage/settings/BattleSetMgr.h"
#include "game/stage/settings/BattleSettingMessages.h"
#include "game/stage/settings/views/older/SwitchBoxes.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Views.h"
#include "ui/sound/MusicManager.h"
#include "ui/widgets/QVSliderBar.h"

namespace {

constexpr int columns = 5, fullVolume = 100;

BattleSoundSettings& settings() { return gBattleMusicMgr->settings; }

// The box keeps a reference to the setting, so only fields that outlive the view may be passed,
// such as those of settings(). A tap changes just that field and stores nothing on the device.
SwitchBox switchOf(const char* label, bool& setting) {
    return {label, setting, [&setting](bool on) { setting = on; }};
}

void addSlider(Node& place, int start, std::function<void(int)> changed) {
    // The slider runs from 0 to 100, and fractions are cut off: 57.9 is passed on as 57.
    place.make<QVSliderBar>(SliderInfo{
        .maxNum = fullVolume,
        .num = double(start),
        .minNum = 0,
        .callback = [changed = std::move(changed)](QVSliderBar&, double value) { changed(int(value)); }});
}

void setMusicVolume(int percent) {
    // Without background music the call changes nothing, not even the remembered volume.
    if (!gMusic->bgMusic()) return;
    settings().bgMusicVolume = percent;
    // The settings count in percent, the music manager in fractions: 40 becomes 0.4.
    gMusic->setBackgroundMusicVolume(float(percent) / fullVolume);
}

/// Whether a file may play, how long it keeps itself from starting again, and a way to hear it.
std::unique_ptr<Layout> createFileRow(const std::string& file) {
    auto row = Layout::load("battleSoundFile.layout");
    // The row is named after the file without its ending, "hit.mp3" as "hit". A name without a dot
    // is kept whole.
    row->setName(file.substr(0, file.find('.')));
    row->part<Label>("file").setText(Finished{file});

    auto& allowed = row->part<CheckBox>("allowed");
    allowed.setChecked(settings().mayPlay(file));
    allowed.changed.connect(row->scope(), [file](bool on) { settings().playList[file] = on; });

    auto& duration = row->part<TextField>("duration");
    duration.setText(text::of(settings().musicDuration[file]));
    // The handler refers to the text field itself, which is sound because the connection is bound
    // to the scope of the row that holds it.
    duration.changed.connect(row->scope(), [file, &duration] {
        const auto milliseconds = text::toNumber(duration.text());
        // Text that is no number, or a negative one, brings a prompt and leaves the old duration
        // in force. 0 is accepted.
        if (!milliseconds || *milliseconds < 0) return showMsg("word_ReasonableInput");
        settings().musicDuration[file] = *milliseconds;
    });

    row->part("play").onTap([file] {
        // The path is looked up only after contains() has found it; a file without a path stays
        // silent.
        if (settings().fullPath.contains(file)) gMusic->playEffect(settings().fullPath[file]);
    });
    return row;
}

/// Tunes the battle's sounds while it runs. Every control acts at once.
class BattleMusicSetView : public QVCommonFrame {
public:
    BattleMusicSetView()
        : QVCommonFrame(
              {.title = "word_BSCP", .style = FRAME_STYLE::eBig, .dialog = {.needNotCleanUp = true}}) {}

private:
    void createBase() override {
        Layout& page = content().add(Layout::load("battleMusicSetting.layout"));
        addWhole(page);
        addGroups(page);
        addFiles(page.part("files"));
    }

    static void addWhole(Layout& page) {
        const auto switchMusic = [](bool on) {
            // The order matters: set() may start the music, and setMusicVolume() does nothing
            // until there is some. Called the other way round, music that has just been switched
            // on would miss the chosen volume.
            gBattleSetMgr->set(BattleSwitch::musicBgm, on);
            setMusicVolume(settings().bgMusicVolume);
        };
        const auto switchEffects = [](bool on) { gBattleSetMgr->set(BattleSwitch::musicEffect, on); };
        addSwitchBoxes(page.part("music"), 1, {{"word_BM", settings().canPlayBattleBgMusic, switchMusic}});
        // Without music the slider stands at 100 and moving it has no effect.
        addSlider(page.part("musicVolume"), gMusic->bgMusic() ? settings().bgMusicVolume : fullVolume,
                  setMusicVolume);
        addSwitchBoxes(page.part("effects"), 1,
                       {{"word_BSound", gMusic->areEffectsAllowed(), switchEffects}});
    }

    static void addGroups(Layout& page) {
        // `now` is the manager's own object and no copy, so the handlers below may keep referring
        // to it after this method has returned.
        BattleSoundSettings& now = settings();
        addSlider(page.part("heroVolume"), now.heroVolume, [&now](int percent) { now.heroVolume = percent; });
        addSwitchBoxes(page.part("heroes"), columns,
                       {switchOf("word_HCSound", now.canPlayUltimateEffect),
                        switchOf("word_HPSound", now.canPlayHeroAtkEffect),
                        switchOf("word_SK1Sound", now.canPlaySkill1Effect),
                        switchOf("word_SK2Sound", now.canPlaySkill2Effect)});
        addSlider(page.part("soldierVolume"), now.soldierVolume,
                  [&now](int percent) { now.soldierVolume = percent; });
        addSwitchBoxes(
            page.part("soldiers"), columns,
            {switchOf("word_SASound", now.canPlayAtkEffect), switchOf("word_SBSound", now.canPlayBlockEffect),
             switchOf("word_SRSound", now.canPlayMoveEffect),
             switchOf("word_SGSound", now.canPlayAtkedEffect),
             switchOf("word_DeadSound", now.canPlayDieEffect)});
        addSwitchBoxes(page.part("arms"), columns,
                       {switchOf("word_S1Sound", now.canPlayInfantrymanEffect),
                        switchOf("word_S3Sound", now.canPlayCavalrymanEffect),
                        switchOf("word_S2Sound", now.canPlayBowmanEffect),
                        switchOf("word_S4Sound", now.canPlayMagicmanEffect),
                        switchOf("word_S5Sound", now.canPlayPikemanEffect)});
    }

    static void addFiles(Node& area) {
        auto& list = addListIn(area);
        // Each file here is already a key of `musicDuration`, so the lookup in createFileRow()
        // adds no entry while the loop runs.
        for (const auto& [file, duration] : settings().musicDuration)
            list.addBindNode(file, createFileRow(file));
        list.layout();
        // A file that turns up while the view is open gets its row at once. The connection belongs
        // to the list's scope, which keeps the handler from using a list that is gone.
        settings().fileAdded.connect(list.scope(), [&list](const std::string& file) {
            list.addBindNode(file, createFileRow(file));
            list.layout(QVScrollList::Then::Stay);
        });
    }
};

const ViewRow<BattleMusicSetView> row{"app.View.Battle.BattleMusicSettingView", BattleMusicSetting{}};

}  // namespace
