/*
 * Shows what a person says, with the whole page as the surface to tap. The rest depends on two
 * things: a callback in the page makes a tap answer and close the talk, and a person listed among
 * the places gets a button that leads there.
 */
#include "game/arena/ArenaMgr.h"
#include "game/camelot/views/NpcTalkView.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

struct Place {
    std::string_view npcId;
    const char* name;
    void (*enter)();
};
constexpr Place places[] = {
    {"10012", "word_dungeons", [] { gSceneMgr->getScene().openView(DungeonMain{}); }},
    {"10014", "npc_title_10014", [] { gArenaMgr->openArenaView(); }},
};

/// What a person says. Two of them have a button that leads to the place which they keep.
class CamelotTalkView : public NpcTalkView {
public:
    explicit CamelotTalkView(const CamelotTalk& talk) : NpcTalkView(talk.page) {}

private:
    void fill(Layout& parts) override {
        // Without a callback a tap does nothing, and the player leaves by the close button of the
        // frame.
        parts.onTap([this] {
            if (!page_.onAnswered) return;
            page_.onAnswered();
            close();
        });
        const auto place = std::ranges::find(places, page_.npcId, &Place::npcId);
        if (place == std::end(places)) return;
        auto& button = parts.part<QVButton>("btnPlace");
        button.setVisible(true);
        button.setText(place->name);
        // Runs the place's action alone: neither onAnswered nor close is called by this button.
        button.onClicked(place->enter);
    }
};

const ViewRow<CamelotTalkView> row{
    "app.View.Camelot.CamelotTalkView",
    CamelotTalk{{.npcId = "10012",
                 .name = Finished{"Warden Corvin"},
                 .img = "npc_bust_10012",
                 .content = Finished{"Many go down into the dungeon. I count those who come back."}}}};

}  // namespace
