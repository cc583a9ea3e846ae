/*
 * Shows the page of the guild's home from which a member reaches the ways to help. One card leads
 * to the goddess's screen, and the other three open the same member list, each with its own source
 * value that tells the list what it was opened for. The page holds no data of its own; a tap only
 * sends messages, and the badge reads its number from the shared red tips.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/views/GuildScreen.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "ui/screens/Mediator.h"
#include "ui/sound/MusicManager.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Its whole card takes the tap.
QVButton& buttonOfCard(Layout& page, std::string_view name) {
    auto& button = page.part<QVButton>(name);
    const Size card = button.parent()->size();
    const Vec2 place = button.box().origin();
    // The hit area is counted from the button's own corner, so it has to start at minus the
    // button's place. A button at 200, 30 in a card of 300 by 400 gets an area from -200, -30 with
    // the card's full size.
    button.setHitArea({-place.x, -place.y, card.width, card.height});
    return button;
}

}  // namespace

/// The page of the guild's home with the four ways of helping other members.
class GuildHelpView : public GuildScreen<SHOW_GUILD_HELP_VIEW> {
    void build() override {
        stayBelow();
        Layout& page = add(Layout::load("guildHelp.layout"));
        auto& accelerate = buttonOfCard(page, "accelerateBtn");
        accelerate.onClicked([] {
            _GSN(SHOW_GUILD_GOD_HELP_VIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        addBadge(accelerate, {0.92f, 0.92f}, {&gRedTips->guild.helpNums});

        using enum G_M_V_Source;
        for (const auto& [button, source] :
             {std::pair("transportBtn", GMV_Transport), std::pair("reinforceBtn", GMV_Reinforce),
              std::pair("stationedBtn", GMV_Stationed)})
            buttonOfCard(page, button).onClicked([source] {
                _GSN(SHOW_GUILD_MEMBER_VIEW{source});
                gMusic->playEffect("click_B9.mp3");
            });
    }
};

static const ScreenRow<Mediator<GuildHelpView, REMOVE_GUILD_HELP_VIEW>> row{ScreenTable::Common, 34};
