/*
 * Shows the game's servers in a dialog and restarts the game on the one that is tapped. It links
 * the first server of the list and up to three recent ones, then builds a strip of zone buttons
 * over a grid. Choosing a zone refills the grid with its servers, and the arrows move the strip by
 * one zone. The player reads a server's `front_id`, while zones and restarts go by its `back_id`.
 */
#include "base/Text.h"
#include "core/Channel.h"
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ListView.h"
#include "game/gm/GmMessages.h"
#include "game/gm/panel/ServerZones.h"
#include "game/settings/Restarts.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

using Server = ServerInfo::Server;

// Scroll steps and offsets are multiples of this width, so it has to match the width that a zone
// button takes in the strip.
constexpr float zoneWidth = 160;

/// An underlined text in the middle of its place; a tap restarts the game on that server.
void addLink(Node& place, std::string text, const Server& server) {
    // The handler copies the id, because it may run long after the `server` reference has ended.
    auto& link = place.make<RichText>(RichTextOptions{
        .color = QVColor::lightblue, .onLink = [id = server.back_id](const auto&) { restartOnServer(id); }});
    link.setRuns({{.text = std::move(text), .link = "server"}});
    link.align(anchor::centre, place.size().at(anchor::centre));
}

std::map<int, std::vector<Server>> zonesToShow(const ServerInfo& info) {
    auto zones = zonesOf(info.server);
    // On this channel the servers of a zone are ordered by the number in `front_id`, greatest
    // first; elsewhere they keep the ascending `back_id` of `zonesOf`. `choose` reverses either
    // order for the grid.
    if (isChannel(ChannelType::PLATFORM_QZONE))
        for (auto& [zone, servers] : zones)
            std::ranges::stable_sort(servers, std::greater(), [](const Server& server) {
                // A `front_id` that isn't a number counts as 0.
                return text::toNumber(server.front_id).value_or(0);
            });
    return zones;
}

/// The player's recent servers, and all others by their zones.
class ChangeServerView : public QVCommonFrame {
public:
    explicit ChangeServerView(const ServerSwitch& options)
        : QVCommonFrame({.title = "serverlist_select_tips7", .style = FRAME_STYLE::eBig}),
          info_(options.info),
          zones_(zonesToShow(info_)) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("changeServerNode.layout"));
        // `front()` needs a list that isn't empty; without servers this place stays blank.
        if (!info_.server.empty())
            addLink(page_->part<>("newServerId"), info_.server.front().front_id, info_.server.front());
        const std::size_t recent = std::min<std::size_t>(info_.user_server.size(), 3);
        for (std::size_t i = 0; i < recent; ++i) {
            const Server& server = info_.user_server[i];
            // The layout names its places from 1: `lastServerId1` to `lastServerId3`.
            addLink(page_->part<>(text::of("lastServerId", i + 1)),
                    _T("serverlist_select_tips6", server.front_id, server.lv).text, server);
        }
        addZones();
        // This has to follow `addZones`, which creates the strip and the buttons that the choice
        // works on. Without recent servers no zone is chosen, and the grid stays empty until a
        // zone is tapped.
        if (!info_.user_server.empty()) chooseFirst(zoneOf(info_.user_server.front().back_id));
    }

    void addZones() {
        strip_ = &page_->part<ListView>("zones");
        for (const auto& [zone, servers] : zones_) {
            auto button = createButton(
                {.images = ButtonImages::plate("grey_160_50"), .text = Finished{text::of(zone)}});
            button->setName(text::of("zone", zone));
            button->onClicked([this, zone = zone] { choose(zone); });
            zoneButtons_[zone] = button.get();
            strip_->addRow(std::move(button));
        }
        // The number of zones that don't fit in view. With 7 zones it is 2, so the offset can run
        // from 0 to -320, and a tap on the right arrow at 0 leads to -160. With 5 zones or fewer
        // it is 0 and the arrows are hidden.
        const int hidden = std::max(0, int(zones_.size()) - zonesInView);
        for (const auto& [name, way] : {std::pair{"btnLeft", 1.0f}, {"btnRight", -1.0f}}) {
            auto& arrow = page_->part<QVButton>(name);
            arrow.setVisible(hidden > 0);
            arrow.onClicked([this, hidden, way = way] {
                const float wanted = strip_->offset().x + way * zoneWidth;
                strip_->scrollTo({std::clamp(wanted, -zoneWidth * float(hidden), 0.0f), 0}, 0.2f);
            });
        }
        strip_->moved.connect(scope(), [this] { refreshArrows(); });
        // The signal reports only later movements, so the arrows get their first state here.
        refreshArrows();
    }

    void refreshArrows() {
        page_->part<QVButton>("btnLeft").setIsEnabled(!strip_->isAtLeft());
        page_->part<QVButton>("btnRight").setIsEnabled(!strip_->isAtRight());
    }

    /// That of the present server, which is brought into view. A zone that isn't in the list is not chosen.
    void chooseFirst(int zone) {
        const auto found = zones_.find(zone);
        if (found == zones_.end()) return;
        // This is the button's place in the strip, not the zone's number: a zone without servers
        // has no button, so the two can differ.
        const int place = int(std::distance(zones_.begin(), found)) + 1;
        // For place 7 of 7 the first zone in view is 3, which makes an offset of -320.
        strip_->setOffset({-zoneWidth * float(firstZoneInView(place, int(zones_.size())) - 1), 0});
        choose(zone);
    }

    void choose(int zone) {
        // A second tap on the same zone doesn't rebuild the grid. Ids from 1 give zones from 1, so
        // the initial 0 lets the first choice through.
        if (zone == chooseWarZone_) return;
        chooseWarZone_ = zone;
        for (const auto& [key, button] : zoneButtons_) button->setIsSelected(key == zone);
        Node& grid = page_->part<>("downBgScene");
        grid.removeChildren();
        // A copy is reversed, since `zones_` is const and has to keep its order for the next
        // choice.
        std::vector<Server> servers = zones_.at(zone);
        std::ranges::reverse(servers);
        addListIn(grid, {gap, gap}).initWithArray(servers, [this](const Server& server) {
            auto button = createButton(
                {.images = ButtonImages::plate("grey_200_50"), .text = Finished{"S" + server.front_id}});
            button->setName(text::of("server", server.back_id));
            // The first of the recent servers counts as the present one, and its button is marked.
            button->setIsSelected(!info_.user_server.empty() &&
                                  info_.user_server.front().back_id == server.back_id);
            button->onClicked([id = server.back_id] { restartOnServer(id); });
            return button;
        });
    }

    static constexpr float gap = 12;
    // Has to stand before `zones_`, which the constructor builds from it: members are initialised
    // in the order of their declaration.
    const ServerInfo info_;
    const std::map<int, std::vector<Server>> zones_;
    Layout* page_ = nullptr;
    ListView* strip_ = nullptr;
    std::map<int, QVButton*> zoneButtons_;
    int chooseWarZone_ = 0;
};

/// Seven zones, with the player in the last.
ServerInfo sampleServers() {
    // Id 64 lies in zone (64 + 9) / 10 = 7, and so does 62, the first of the recent servers.
    ServerInfo info;
    for (int id = 64; id > 0; --id) info.server.push_back({id, text::of(id)});
    for (const int id : {62, 7}) info.user_server.push_back({id, text::of(id), 10 + id});
    return info;
}
const ViewRow<ChangeServerView> row{"app.View.GM.ChangeServerView", ServerSwitch{sampleServers()}};

}  // namespace
