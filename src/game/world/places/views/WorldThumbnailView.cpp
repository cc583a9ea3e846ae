/*
 * Draws marks for wonders, guild places and the player's city on a small map, and turns a tap into
 * a cell to go to. build() wires the controls, asks for fresh data and draws what is already held;
 * refershUI() rebuilds all the marks. placeOf() maps cells to points, and goTo() does the reverse.
 * marks_ holds the cell of each mark drawn, so it must be cleared together with the map's
 * children.
 */
#include "base/Text.h"
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/guild/HGuildCommand.h"
#include "game/world/HWorldCommand.h"
#include "game/world/WorldTables.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "game/world/map/MapFocus.h"
#include "game/world/places/PlaceMessages.h"
#include "game/world/places/TypedPlace.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>
#include <vector>

/// The whole kingdom at a glance: its wonders, the player's city and the places of his guild. A tap leads
/// there.
class WorldThumbnailView : public UiScreen<SHOW_WORLD_THUMBNAIL_VIEW> {
public:
    void refershUI() override {
        Node& map = page_->part("map");
        map.removeChildren();
        marks_.clear();
        // The order matters: markGuild() looks for its cell in marks_, so the wonders have to be
        // there first. The city comes last, or a guild place on its cell would be shifted as if at
        // a wonder.
        for (const auto& [id, wonder] : wonders) markWonder(id, wonder);
        for (const auto& [kind, places] : _GPHC<HKingCommand>()->getData().thumbnailData.pos)
            for (const auto& [kingdom, cell] : places) markGuild(cell);
        mark(_GPHC<HWorldCommand>()->getSelfMeshId(), "thumb_home.png");
        showOpening();
    }

private:
    void build() override {
        page_ = &add(Layout::load("worldThumbnail.layout"));
        page_->part<FrameLayout>("frame").closeButton().onClicked([this] { removeUI(); });
        page_->part<QVButton>("btnGuild").onClicked([] { _GSN(SHOW_WORLD_THUMBNAIL_GUILD_SET_VIEW{}); });
        for (const char* ofGuild : {"btnGuild", "legend.guild", "legend.guildText"})
            page_->part(ofGuild).setVisible(_GPHC<HGuildCommand>()->hasGuild());
        Node& map = page_->part("map");
        // Each phase of the touch is claimed, but only its end leads anywhere.
        map.onTouch([this, &map](const Touch& touch) {
            if (touch.phase == TouchPhase::Ended) goTo(map.fromScreen(touch.point));
            return TouchAnswer::Claim;
        });
        every(1, [this] { showOpening(); });
        _GPHP<HKingProxy>()->requestThumbnailData();
        refershUI();
    }

    Vec2 placeOf(MeshId cell) const {
        const Size map = page_->part("map").size();
        // x runs up to 2 * G_MapWidth, because a cell's x shares the parity of its y and so takes
        // only every other value. On a map 400 wide, x = G_MapWidth lies at 200. y is turned
        // round: 0 gives the full height, G_MapHeight gives 0.
        return {map.width * float(cell.x) / (2 * G_MapWidth), map.height * (1 - float(cell.y) / G_MapHeight)};
    }
    Sprite& mark(MeshId cell, const std::string& picture) {
        auto& sign = page_->part("map").make<Sprite>(picture);
        sign.setPosition(placeOf(cell));
        marks_.push_back(cell);
        return sign;
    }
    void markWonder(const std::string& id, const WonderRow& wonder) {
        // "124|246" becomes the cell 124, 246. A wonder whose text hasn't exactly two parts gets
        // no mark.
        const auto pos = text::split(wonder.pos, '|');
        if (pos.size() != 2) return;
        const MeshId cell{int(text::toWhole(pos[0]).value_or(0)), int(text::toWhole(pos[1]).value_or(0))};
        Sprite& sign = mark(cell, "thumb_wonder_" + id + ".png");
        sign.setName("wonder" + id);
        auto& name = sign.add(createLabel({.text = Words::key(wonder.name_key),
                                           .size = 14,
                                           .color = QVColor::ricewhite,
                                           .outline = QVColor::black,
                                           .align = Align::Centre}));
        // A name near the edge moves inwards.
        const float place = sign.position().x, room = name.size().width / 2 + 4;
        // On a map 400 wide, a name 60 wide needs room 34, so a sign at 10 has its name centred at
        // 34. The name is a child of the sign, hence the offset of 24 from the sign's middle
        // below. The map must be at least 8 wider than the name, since std::clamp needs ordered
        // bounds.
        const float inside = std::clamp(place, room, page_->part("map").size().width - room);
        name.setPosition({sign.size().width / 2 + inside - place, -8});
    }
    /// At a wonder it stands at the picture's corner.
    void markGuild(MeshId cell) {
        // Looked up before mark() adds this same cell, or it would always be found.
        const bool isWonder = std::ranges::find(marks_, cell) != marks_.end();
        mark(cell, "thumb_guild.png").setPosition(placeOf(cell) + (isWonder ? Vec2{12, 12} : Vec2{}));
    }

    void showOpening() {
        const double left = _GPHC<HKingCommand>()->getData().thumbnailData.openTime - getServerTime();
        page_->part("opening").setVisible(left > 0);
        page_->part<Label>("opening").setText(_T("place_wonder_opens", getTimeString(std::floor(left))));
    }

    /// A tap beside a mark means the mark.
    void goTo(Vec2 point) {
        constexpr float reach = 18;
        const Size map = page_->part("map").size();
        // Reverses placeOf(); the casts drop fractions, and cellAt() then settles the parity of x.
        auto cell =
            cellAt(int(point.x / map.width * 2 * G_MapWidth), int((1 - point.y / map.height) * G_MapHeight));
        // The loop doesn't stop at a hit, so of several marks within reach the one drawn last
        // wins, not the nearest. A mark also counts when the tapped point itself gives no cell.
        for (const MeshId& marked : marks_)
            if (length(placeOf(marked) - point) < reach) cell = marked;
        if (!cell) return;
        removeUI();
        meshIdGoto({_GPHC<HWorldCommand>()->getKingdom(), *cell});
    }

    Layout* page_ = nullptr;
    std::vector<MeshId> marks_;
};

static const ScreenRow<Mediator<WorldThumbnailView, void, SC_WORLD_THUMBNAIL_DATA>> row{ScreenTable::World,
                                                                                        29};
