/*
 * Keeps the strips of the queue panel in step with the running works. A refresh compares the
 * entries of a kind with the strips it has, adds the new and drops the old, while a tick lets the
 * strips update themselves and drops those that report their end. The children of container_ are
 * the only list of strips: their order gives each its place, and both kinds of strip share it.
 * After a change in the strips of a kind, showIdle has to run so that its idle strip comes or
 * goes.
 */
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "game/army/ArmyMessages.h"
#include "game/army/queues/QueueMessages.h"
#include "game/army/queues/views/QueueViewCell.h"
#include "game/hud/FreeMapAreaMessages.h"
#include "game/hud/HudMessages.h"
#include "ui/screens/Mediator.h"

#include <algorithm>

namespace {

constexpr float leftEdge = 70, belowScreenTop = 170, gap = 2, rowPitch = QueueViewCellSize.height + gap;
constexpr int fewestInFirstColumn = 4;
constexpr float aboveMiddle = 50;  // there the map shows the place to which it was led
constexpr int ticksPerText = 3;
constexpr float layoutDelay = 0.05f;

}  // namespace

/// The strips on the main screen, one for every running work and march, in the order in which they came.
class QueueView : public UiScreen<SHOW_QUEUE_VIEW> {
public:
    void refershUI() override {
        for (const QueueKind& kind : queueKinds()) refresh(kind);
    }

    void refershUI(EnumQueue type) {
        // An update that names no kind refreshes them all.
        if (type == EnumQueue{}) return refershUI();
        const auto kind = std::ranges::find(queueKinds(), type, &QueueKind::type);
        if (kind != queueKinds().end()) refresh(*kind);
    }

    void removeQueueCell(const REMOVE_QUEUE_CELL& order) {
        const EnumQueue type = order.queueType;
        if (type == EnumQueue::march || type == EnumQueue::build) return;  // these end by their own tick
        const std::string& key = type == EnumQueue::training ? order.soldier_id : order.massId;
        // For rallies an empty id means all of them; for other kinds it is the key of the single
        // work.
        const bool takesAll = type == EnumQueue::rally && key.empty();
        // strips() returns a list of its own, so dropping a strip doesn't disturb this loop.
        for (QueueViewCell* cell : strips<QueueViewCell>(type))
            if (takesAll || cell->key() == key) {
                drop(*cell);
                showIdle(cell->kind());
            }
    }

    void matchLayoutSize(const UPDATE_TASK_LAYOUT_SIZE& tasks) {
        // A message without a height keeps the last one. It is stored even while the panel is
        // hidden, so the next build places its strips by it.
        taskListHeight_ = tasks.height.value_or(taskListHeight_);
        if (isShowUI()) resetPos();
    }

private:
    void build() override {
        stayBelow();
        container_ = &make<Node>();
        container_->setName("queues");
        runTime_ = 0;
        gQuestions->answer<LowestStripBesideTasks>(contentScope(), [this](const auto&) { return lowest(); });
        refershUI();
        container_->every(1, [this] { tick(); });
    }

    void refresh(const QueueKind& kind) {
        std::vector<QueueEntry> entries = kind.entries();
        for (QueueViewCell* cell : strips<QueueViewCell>(kind.type)) {
            // A match is taken out of the entries, so what remains after this loop is new. With
            // strips A and B and entries B and C, B is updated, A is dropped if its kind allows,
            // and C is appended.
            const bool hasRecord =
                std::erase_if(entries, [&](const auto& entry) { return entry.key == cell->key(); });
            if (hasRecord)
                cell->update(text());
            else if (kind.dropped != QueueKind::Dropped::AtTick)
                drop(*cell);
        }
        for (QueueEntry& entry : entries)
            if (kind.shows(entry)) append(std::make_unique<QueueViewCell>(kind, std::move(entry), text()));
        showIdle(kind);
    }

    /// Keeps the idle strip of a kind up exactly while the kind has no other.
    void showIdle(const QueueKind& kind) {
        if (!kind.idleText) return;
        const auto idle = strips<QueueFreeViewCell>(kind.type);
        const bool isIdle = strips<QueueViewCell>(kind.type).empty();
        // The idle strip joins at the end of the row, like a strip of a work.
        if (isIdle && idle.empty()) append(std::make_unique<QueueFreeViewCell>(kind));
        if (!isIdle && !idle.empty()) drop(*idle.front());
    }

    void tick() {
        // Every third tick switches the text of all strips together, since they share one counter.
        if (++runTime_ % ticksPerText == 0) ++INDEX;
        for (const QueueKind& kind : queueKinds())
            for (QueueViewCell* cell : strips<QueueViewCell>(kind.type))
                if (!cell->update(text())) {
                    drop(*cell);
                    showIdle(kind);
                }
    }

    QueueViewCell::Text text() const {
        return INDEX % 2 == 0 ? QueueViewCell::Text::Info : QueueViewCell::Text::QueueName;
    }

    // --- The strips and their places

    template <class Strip>
    std::vector<Strip*> strips(EnumQueue type) const {
        std::vector<Strip*> found;
        for (const auto& child : container_->children())
            if (auto* strip = dynamic_cast<Strip*>(child.get()); strip && strip->kind().type == type)
                found.push_back(strip);
        return found;
    }

    void append(std::unique_ptr<QueueStrip> strip) {
        // The number of children before the adding is the index of the new strip.
        strip->setPosition(placeOf(int(container_->children().size())));
        container_->add(std::move(strip));
    }

    void drop(QueueStrip& strip) {
        strip.remove();
        // The strips left over close the gap a moment later. The call hangs on the container, and
        // doing it several times gives the same places.
        container_->after(layoutDelay, [this] { resetPos(); });
    }

    void resetPos() {
        int index = 0;
        for (const auto& strip : container_->children()) strip->setPosition(placeOf(index++));
    }

    /// Of the further columns.
    float lowest() const {
        // With no strip beyond the first column the answer is the screen's height.
        float lowest = engine().screen().height;
        for (const auto& strip : container_->children())
            if (strip->position().x > leftEdge) lowest = std::min(lowest, strip->box().y);
        return lowest;
    }

    Vec2 placeOf(int index) const {
        const float height = engine().screen().height, top = height - belowScreenTop;
        // The last row needs no gap below it, so one gap is added before dividing: n rows take n
        // pitches less one gap.
        const auto rowsBetween = [](float high, float low) { return int((high - low + gap) / rowPitch); };
        const float bottom = ask(FreeMapArea{}).value_or(Rect{}).y;
        // The first column runs from the task list down to the free map area, but holds at least
        // four strips even if they reach lower.
        const int firstRows = std::max(fewestInFirstColumn, rowsBetween(top - taskListHeight_, bottom));
        if (index < firstRows) return {leftEdge, top - taskListHeight_ - rowPitch * float(index)};
        // Further columns begin at the top, beside the task list, and end above the middle. At
        // least one row keeps the division below from 0. With 4 first rows and 3 here, index 4
        // opens column 1 and index 8 lands in column 2, row 1.
        const int rows = std::max(1, rowsBetween(top, height / 2 + aboveMiddle));
        const int column = 1 + (index - firstRows) / rows, row = (index - firstRows) % rows;
        return {leftEdge + QueueViewCellSize.width * float(column), top - rowPitch * float(row)};
    }

    Node* container_ = nullptr;  ///< valid while the panel is shown
    float taskListHeight_ = 0;   ///< the first column begins below that list
    int runTime_ = 0;            ///< ticks since the panel was shown
    int INDEX = 0;               ///< counts the changes between the strips' two texts
};

namespace {

class QueueMediator : public Mediator<QueueView, REMOVE_QUEUE_VIEW> {
public:
    using Mediator::Mediator;

    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        whileShown<UPDATE_QUEUE_VIEW>([this](const auto& update) { getView().refershUI(update.queueType); });
        whileShown<REMOVE_QUEUE_CELL>([this](const auto& cell) { getView().removeQueueCell(cell); });
        // Unlike the two above, this one is heard while the panel is hidden too, because the
        // height is needed when it next opens.
        registerNotificationCode<UPDATE_TASK_LAYOUT_SIZE>(
            [this](const auto& tasks) { getView().matchLayoutSize(tasks); });
    }
};

const ScreenRow<QueueMediator> row{ScreenTable::Common, 82};

}  // namespace
