/*
 * Builds the cards that open on a city: one for the player's own, one for a guild member's and one
 * for a stranger's. They share the portrait and the lines about the lord, which CastleScreen puts
 * together, and each then sets its own buttons. The rows at the end tie each card to its place in
 * the world's screen table.
 */
#include "core/language/LangManager.h"
#include "engine/nodes/Sprite.h"
#include "game/guild/GuildMessages.h"
#include "game/lord/profile/ProfileMessages.h"
#include "game/world/cells/views/CellScreen.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/Portraits.h"

namespace {

/// What the three cards for cities share: the lord's portrait, and what is known of him.
template <class Screen>
class CastleScreen : public CellScreen<Screen, TerrainType::Castle> {
protected:
    // Members of the base are reached through `this->`, because the base depends on the template
    // parameter and its names would not be found otherwise.
    CellCardContent describeCastle() const {
        const auto city = lord();
        auto portrait = newHeroImg(city.img, city.head);
        // Scaled before the move below, after which `portrait` is empty.
        portrait->setScale(1.25f);
        CellCardContent card{.picture = std::move(portrait)};
        card.lines.push_back({"cell_castle_level", {text::of(this->cell().lv)}});
        card.lines.push_back({"power", this->detailNumber(city.power)});
        card.lines.push_back({"cell_kills", this->detailNumber(city.killNum)});
        // Lords without a guild get no such line instead of an empty one.
        if (!city.guildName.empty()) card.lines.push_back({"cell_guild", {city.guildName}});
        return card;
    }
    MapCityDetailDataStruct lord() const { return this->detail(&MapMeshDetailDataStruct::mapCityDetail); }
    CellCardContent::Button profile() {
        return {"word_see", [this] {
                    // The uid is copied before the card is removed, since the card, and this
                    // lambda with it, may not survive removeUI.
                    const std::string uid = this->cell().uid;
                    this->removeUI();
                    gSceneMgr->getScene().openView(CheckLord{uid});
                }};
    }
};

/// The player's own city.
class lookCastleJoinView : public CastleScreen<UiScreen<SHOW_LOOKCASTLEJOINVIEW>> {
    CellCardContent describe() override {
        CellCardContent card = describeCastle();
        // The player's own city has no button for the profile and none for marches.
        card.buttons = {{"cell_enter_city", [] { gSceneMgr->enterMainCity(); }}};
        return card;
    }
};

/// A member of the player's guild.
class lookCastlePlayerView : public CastleScreen<UiScreen<SHOW_LOOKCASTLEPLAYVIEW>> {
    CellCardContent describe() override {
        CellCardContent card = describeCastle();
        // The three notifications are filled in while the card is described, whereas the profile
        // reads its uid when pressed. Transport and garrison differ in the march type of their
        // target; reinforcement names the place and the lord instead.
        card.buttons = {profile(),
                        opens("cell_transport", SHOW_TRANSPORTVIEW{target(March_Type::MARCH_TP_TRANSPORT)}),
                        opens("cell_reinforce", SHOW_CHECK_GUILD_HELP_VIEW{.kingdom = place().kingdom,
                                                                           .meshId = place().meshId,
                                                                           .name = cell().userName,
                                                                           .head = lord().head}),
                        opens("cell_garrison", SHOW_ACTIONVIEW{target(March_Type::MARCH_TP_GARRISON)})};
        return card;
    }
};

/// Anybody else.
class lookCastleAttackView : public CastleScreen<UiScreen<SHOW_LOOKCASTLEATTACKVIEW>> {
    CellCardContent describe() override {
        CellCardContent card = describeCastle();
        // Scouting, attacks and rallies are offered on this card alone, so a guild member's city
        // cannot be attacked from its card.
        card.buttons = {profile(), scout(), attack(March_Type::MARCH_TP_ATK), rally()};
        return card;
    }
};

// Nothing refers to these three rows again; their work is done when they are constructed.
const ScreenRow<CellMediator<lookCastleJoinView>> own{ScreenTable::World, 8, {{1, {120, 240}}}};
const ScreenRow<CellMediator<lookCastlePlayerView>> member{ScreenTable::World, 9, {{1, {114, 236}}}};
// Only this row names a notification for removal; the other two leave that parameter at its
// default.
const ScreenRow<CellMediator<lookCastleAttackView, REMOVE_LOOKCASTLEATTACKVIEW>> stranger{
    ScreenTable::World, 10, {{1, {146, 262}}, "4"}};

}  // namespace
