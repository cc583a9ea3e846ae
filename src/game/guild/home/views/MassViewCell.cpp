/*
 * Fills one cell of the rally list from a copy of the rally's data. The constructor picks the
 * layout and the colours by the side of the player's guild, then showCaller and showTarget work
 * out a portrait and a name each and hand them to showLord. A tap on either button leaves the
 * guild view for the rally's own, while a timer keeps the bar and the countdown up to date through
 * UpdateLabel.
 */
#include "game/guild/home/views/MassViewCell.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/widgets/Bar.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/GuildMessages.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

std::unique_ptr<Node> framed(const char* picture) {
    auto frame = std::make_unique<Sprite>("hero_frame_color1.png");
    frame->make<Sprite>(picture).setPosition(frame->size().at(anchor::centre));
    return frame;
}

}  // namespace

// The rally is copied into options_, because the timer reads it long after the caller's reference
// may be gone.
MassViewCell::MassViewCell(const MassDataStruct& rally, SHOW_PARTAKEMASSVIEW::Side side)
    : page_(&add(Layout::load(side == SHOW_PARTAKEMASSVIEW::Publisher ? "massCellNode.layout"
                                                                      : "helpDefense.layout"))),
      options_(rally) {
    setName("rally_" + rally.massId);
    setSize(page_->size());
    const bool isOurs = side == SHOW_PARTAKEMASSVIEW::Publisher;
    // The colour is also the ending of the part names, so "Blue" fills headBlue and nameBlue. The
    // player's guild is blue on both sides: as caller here, as target in the other case.
    showCaller(isOurs ? "Blue" : "Red");
    showTarget(isOurs ? "Red" : "Blue");
    const auto& publisher = options_.publisher;
    // Our own rally counts the publisher's soldiers against its scale. Against us, the armies that
    // joined count against the assailant's: 300 and 200 facing 1000 give "500/1000".
    page_->part<Label>("pos").setText(
        Finished{isOurs ? text::of(publisher.soldierSum, "/", publisher.scale)
                        : text::of(arrived(), "/", options_.assailant.soldierSum)});
    for (const char* button : {"btnBlue", "btnRed"})
        page_->part<QVButton>(button).onClicked([rally = options_, side] {
            // Built before the guild view is removed, since that may destroy this cell along with
            // the button and the values its handler has captured.
            const SHOW_PARTAKEMASSVIEW look{side, rally};
            _GSN(REMOVE_GUILD_VIEW{});
            _GSN(look);
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
    every(1, [this] { UpdateLabel(); });
    // Fills the bar and the countdown now, not only at the first tick a second later.
    UpdateLabel();
}

/// Of those who have joined, without the caller's own.
int MassViewCell::arrived() const {
    int soldiers = 0;
    for (const auto& [uid, army] : options_.participant) soldiers += army.soldierSum;
    return soldiers;
}

void MassViewCell::showCaller(const std::string& side) {
    const MassPublisherDataStruct& caller = options_.publisher;
    showLord(side, newHeroImg(caller.headUrl, text::of(caller.head)),
             withGuildTag(caller.guildShortName, caller.name));
}

void MassViewCell::showTarget(const std::string& side) {
    const AssailantDataStruct& target = options_.assailant;
    // A target without a level counts as level 1.
    const auto withLevel = [&](const std::string& key) {
        return text::of(_T(key), " ", _T("Maincity_63"), target.bossLv.empty() ? "1" : target.bossLv);
    };
    // The boss is asked first, then the wonder; a target with neither a bossId nor a wonderId is
    // taken for a lord.
    if (!target.bossId.empty())
        showLord(side, framed("BS_2_80_80.png"), withLevel("dungeon_function_1"));
    else if (target.wonderId != 0)
        showLord(
            side,
            framed(target.wonderId == int(WonderType::Wonder_Big) ? "wonder_pic_1.png" : "wonder_pic_2.png"),
            withLevel(text::of("wonder_", target.wonderId)));
    else
        showLord(side, newHeroImg(target.headUrl, target.head),
                 withGuildTag(target.guildShortName, target.name));
}

void MassViewCell::showLord(const std::string& side, std::unique_ptr<Node> portrait,
                            const std::string& name) {
    page_->part("head" + side).add(std::move(portrait)).align(anchor::centre, {});
    page_->part<Label>("name" + side).setText(Finished{name});
}

/// A rally of no duration is as good as over.
void MassViewCell::UpdateLabel() {
    const auto& [start, end] = std::pair(options_.publisher.startTime, options_.publisher.endTime);
    const double now = getServerTime();
    // From 100 to 400, at 250, the bar stands at 0.5 and 150 seconds are left. The comparison also
    // keeps equal times from dividing by zero, and the countdown stops at 0 once the end has
    // passed.
    page_->part<Bar>("LoadingBar").setShare(end > start ? float((now - start) / (end - start)) : 1);
    page_->part<Label>("textCountDown").setText(Finished{getTimeString(std::max(0.0, end - now))});
}
