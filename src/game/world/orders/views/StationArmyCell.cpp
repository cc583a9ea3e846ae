/*
 * Shows one army with its head, name, size and progress, and lets the player hurry it, send it
 * home or unfold its soldiers. Everything is drawn from options_.army, of which only endTime
 * changes later, when the message about a hurried march arrives. A timer calls updateProgress()
 * each second until the army no longer moves. Unfolding changes the cell's size and fires
 * `resized`, on which addArmy() lets the list lay itself out again.
 */
#include "game/world/orders/views/StationArmyCell.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Bar.h"
#include "engine/widgets/ListView.h"
#include "game/army/views/SoldierParts.h"
#include "game/world/WorldMessages.h"
#include "game/world/orders/OrdersToMarches.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

#include <cmath>

namespace {

// The amounts come as text: "120" and "30" give 150, and one that toWhole() can't read counts as
// 0. Without a list of kinds, soldierSum stands in.
int countOf(const MassParticipantDataStruct& army) {
    int sum = 0;
    for (const KV& kind : army.soldier) sum += int(text::toWhole(kind.v).value_or(0));
    return army.soldier.empty() ? army.soldierSum : sum;
}

/// One kind of soldier and how many of them there are.
std::unique_ptr<Layout> stationArmyDetailCell(const KV& soldier) {
    auto row = Layout::load("stationArmyDetailCell.layout");
    row->part<Label>("soldierName").setText(soldierName(soldier.k));
    row->part<Label>("soldierNum").setText(Finished{soldier.v});
    return row;
}

}  // namespace

StationArmyCell::StationArmyCell(Options options)
    : options_(std::move(options)), page_(add(Layout::load("StationArmyCell.layout"))) {
    const MassParticipantDataStruct& army = options_.army;
    setName("army_" + army.uid);
    setSize(page_.size());
    page_.part("head").add(newHeroImg(army.headUrl, army.head)).align(anchor::centre, {});
    page_.part<Label>("name").setText(Finished{army.name});
    page_.part<Label>("num").setText(Finished{text::of(_T("march_soldiers"), ' ', countOf(army))});
    page_.part<QVButton>("btnWithdraw").onClicked([this] { hurry(); });
    auto& home = page_.part<QVButton>("btnHome");
    home.setVisible(!options_.homeText.empty());
    if (!options_.homeText.empty()) home.setText(Words::key(options_.homeText));
    // Whoever sets homeText must set sendHome, too: the button is visible then, and calling an
    // empty std::function throws.
    home.onClicked([sendHome = options_.sendHome] { sendHome(); });
    auto& arrow = page_.part<QVButton>("arrow");
    arrow.setVisible(!army.soldier.empty());
    arrow.onClicked([this] { toggleSoldiers(); });

    // timer_ must be set before the first updateProgress(), which cancels it at once for an army
    // that isn't moving.
    timer_ = every(1, [this] { updateProgress(); });
    updateProgress();
    // hurry() only sends the order. The new arrival time comes in here, and the running timer
    // shows it at its next tick.
    gNotificationCenter->addEventListener<SC_MASS_PARTICIPANT_ACCELEATE>(
        scope(), [this](const auto& hurried) {
            // A garrison takes it from any rally.
            if (hurried.uid == options_.army.uid && (!isInRally() || hurried.massId == options_.massId))
                options_.army.endTime = hurried.endTime;
        });
}

void StationArmyCell::updateProgress() {
    const double start = options_.army.startTime, end = options_.army.endTime, now = getServerTime();
    // An army without a start time counts as standing, even if its end lies ahead.
    const bool moves = start > 0 && end > now;
    page_.part("loadingNode").setVisible(moves);
    page_.part("btnWithdraw").setVisible(moves);
    auto& state = page_.part<Label>("labelState");
    // In a rally the label appears only when the army stands; in a garrison it is there all the
    // time, with another text and height on the way.
    state.setVisible(!moves || !isInRally());
    state.setText(isInRally() ? "rally_function_21" : moves ? "Maincity_58" : "rally_function_45");
    state.setPosition({state.position().x, moves ? 60.0f : 46.0f});
    if (!moves) return cancel(timer_);
    page_.part<Label>("labelDes").setText(_T("rally_function_26", getTimeString(std::floor(end - now))));
    // With start 100, end 200 and now 150 the bar stands at 0.5. Hurried to an end of 160, it
    // jumps to 50 / 60, about 0.83.
    page_.part<Bar>("LoadingBar").setShare(float((now - start) / (end - start)));
}

void StationArmyCell::hurry() const {
    const MassParticipantDataStruct& army = options_.army;
    marchAccelerate({army.marchId, army.uid, options_.massId, options_.wonderId});
    _GSN(PLAY_DEFAULT_MUSIC{});
}

void StationArmyCell::toggleSoldiers() {
    // Only the cell grows when the soldiers unfold, not page_, so this is the folded size in both
    // directions.
    const Size closed = page_.size();
    float height = 0;
    if (soldiers_) {
        soldiers_->remove();
        soldiers_ = nullptr;
    } else {
        soldiers_ = &make<Node>();
        soldiers_->setName("soldiers");
        for (const KV& soldier : options_.army.soldier) {
            auto& row = soldiers_->add(stationArmyDetailCell(soldier));
            // Added before the row is aligned, so that rows hang below their parent's origin: 3
            // rows of 30 lie at -30, -60 and -90. Raising the parent by 90 makes them fill 0 to
            // 90, and the page moves up by the same 90.
            height += row.size().height;
            row.align(anchor::leftBottom, {0, -height});
        }
        soldiers_->setPosition({0, height});
    }
    page_.part("arrow").setRotation(soldiers_ ? 180 : 0);
    page_.align(anchor::leftBottom, {0, height});
    setSize({closed.width, closed.height + height});
    // Comes last, since the list lays out its rows on this signal and needs the new size.
    resized();
}

// Leaves marchId, startTime and endTime at their defaults. soldierSum goes along for countOf(),
// which needs it when the list of kinds is empty.
MassParticipantDataStruct armyOf(const MassPublisherDataStruct& leader) {
    MassParticipantDataStruct army;
    army.uid = leader.uid;
    army.name = leader.name;
    army.headUrl = leader.headUrl;
    army.head = text::of(leader.head);
    army.soldierSum = leader.soldierSum;
    army.soldier = leader.soldier;
    return army;
}

void addArmy(ListView& list, StationArmyCell::Options options) {
    auto cell = std::make_unique<StationArmyCell>(std::move(options));
    // Bound to the list's scope, as the lambda holds a reference to the list. It has to be
    // connected before the move below, which leaves `cell` null.
    cell->resized.connect(list.scope(), [&list] { list.layOut(); });
    list.addRow(std::move(cell));
}
