/*
 * Shows a TalentLevelList in a big common frame. The constructor hands the frame its title and
 * style and keeps the talent, from which createBase fills the content.
 */
#include "game/lord/talent/TalentMessages.h"
#include "game/lord/talent/views/TalentLevelList.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/Views.h"

namespace {

/// A talent's levels in a dialog of their own.
class geniusEffectView : public QVCommonFrame {
public:
    explicit geniusEffectView(const GeniusEffect& talent)
        : QVCommonFrame({.title = Words::key("genius_name_" + talent.id), .style = FRAME_STYLE::eBig}),
          talent_(talent) {}

private:
    void createBase() override { content().make<TalentLevelList>(talent_.id, talent_.lv); }

    // A copy, since createBase needs it after the constructor's argument may be gone.
    const GeniusEffect talent_;
};

const ViewRow<geniusEffectView> row{"app.lord.view.geniusEffectView", GeniusEffect{"GE3", 3}};

}  // namespace
