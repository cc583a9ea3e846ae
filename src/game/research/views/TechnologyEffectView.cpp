/*
 * Shows a list of what each level of one technology gives and marks the level passed in the
 * options. build() adds a line for each level above 0, and createLine fills it from the language
 * texts, not from the table's buffs.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/research/TechnologyMessages.h"
#include "game/research/TechnologyTable.h"
#include "game/research/views/ResearchTexts.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The game's own texts for this technology are too long for the usual size.
constexpr std::string_view wordyTechnology = "TCM1";

/// The effect of every level of one technology, with a mark on the player's.
class TechnologyEffectView : public UiScreen<SHOW_TECHNOLOGYEFFECTVIEW> {
    void build() override {
        const Layout& page = add(Layout::load("techEffectView.layout"));
        page.part<QVButton>("btnClose").onClicked([] {
            _GSN(REMOVE_TECHNOLOGYEFFECTVIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        const Technology* technology = technologies::getConfigById(options().id);
        // The close button is wired before this, so a screen opened for an unknown id stays empty
        // but can still be closed.
        if (!technology) return;
        auto& list = page.part<ListView>("levels");
        for (const auto& [lv, row] : technology->levels)
            if (lv > 0) list.addRow(createLine(list.rowCount() + 1));
    }

    std::unique_ptr<Node> createLine(int lv) const {
        auto line = Layout::load("techEffectNode.layout");
        line->setName(text::of("level", lv));
        line->part<Label>("labelLv").setText(Finished{text::of(lv)});
        auto& effect = line->part<Label>("labelEffect");
        // Text and size are changed in a copy and set together, which keeps the rest of the
        // layout's look.
        LabelOptions look = effect.options();
        look.text = technologyEffect(options().id, lv);
        if (options().id == wordyTechnology) look.size = QVFont::qv_18;
        effect.setOptions(look);
        line->part("choose").setVisible(lv == options().lv);
        return line;
    }
};

const ScreenRow<Mediator<TechnologyEffectView, REMOVE_TECHNOLOGYEFFECTVIEW>> row{
    ScreenTable::Common, 95, {"TCM1", 2}};

}  // namespace
