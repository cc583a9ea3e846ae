/*
 * Lies over the member list and watches the touches without taking them from the rows. follow() is
 * the state machine: a finger that rests starts the timer, pickUp() then swaps the list for the
 * target headers, move() opens the header under the finger, and drop() reports the member with the
 * new grade. Rows and targets must be registered first through addRow() and addTarget().
 */
#include "game/guild/members/views/older/MemberDrag.h"

#include "engine/nodes/Sprite.h"
#include "game/guild/members/views/GuildMemberClass.h"

#include <algorithm>

MemberDrag::MemberDrag(Node& list, Dropped dropped)
    : list_(list), dropped_(std::move(dropped)), headers_(make<Node>()) {
    setSize(list.size());
    headers_.setVisible(false);
    // The rows can't follow the finger themselves, since they are hidden when the drag begins.
    onTouch([this](const Touch& touch) {
        follow(touch);
        return TouchAnswer::Claim;
    });
    // The list beneath still gets the touches, so it can scroll and its buttons work.
    setSwallows(false);
}

void MemberDrag::addTarget(std::unique_ptr<GuildMemberClass> header, G_M_Status grade) {
    constexpr float step = 60;
    // The headers stand 60 apart from the top: at a height of 600 they get 600, 540 and 480.
    const float top = size().height - step * static_cast<float>(targets_.size());
    header->align(anchor::top, {size().width / 2, top});
    targets_.push_back({&headers_.add(std::move(header)), grade});
}

void MemberDrag::addRow(Node& row, const GuildMemberDataStruct& member) {
    // Rows are created again whenever the list is rebuilt, so entries whose node has gone are
    // dropped here to keep rows_ from growing.
    std::erase_if(rows_, [](const Row& known) { return !known.node; });
    rows_.push_back({row, member});
}

void MemberDrag::follow(const Touch& touch) {
    constexpr float holdTime = 1, tolerance = 10;
    if (touch.phase == TouchPhase::Began) {
        // A second finger can't disturb a running drag. Before the drag begins, the newest finger
        // takes over and the wait starts again.
        if (pointer_) return;
        finger_ = touch.id;
        cancel(hold_);
        hold_ = after(holdTime, [this, point = touch.point] { pickUp(point); });
        return;
    }
    if (touch.id != finger_) return;
    const bool isMove = touch.phase == TouchPhase::Moved;
    if (isMove && pointer_) return move(touch.point);
    // Small trembling keeps the timer running; a longer way before the pick-up counts as scrolling
    // and ends the attempt below.
    if (isMove && length(touch.point - touch.start) <= tolerance) return;
    finger_.reset();
    cancel(hold_);
    // A touch that was broken off removes the pointer too, but changes no grade.
    if (pointer_) drop(touch.point, touch.phase == TouchPhase::Ended);
}

void MemberDrag::pickUp(Vec2 point) {
    const auto row =
        std::ranges::find_if(rows_, [&](const Row& known) { return known.node && known.node->isHit(point); });
    // Held beside any row: pointer_ stays empty, so no drag begins.
    if (row == rows_.end()) return;
    member_ = row->member;
    showTargets(true);
    pointer_ = add(std::make_unique<Sprite>("guild_spointer.png"), 1);
    move(point);
}

void MemberDrag::move(Vec2 point) {
    pointer_->setPosition(fromScreen(point));
    const Target* under = targetAt(point);
    for (const Target& target : targets_) target.header->setState(&target == under);
}

void MemberDrag::drop(Vec2 point, bool counts) {
    // The target is looked up before the headers are hidden again.
    const Target* target = counts ? targetAt(point) : nullptr;
    pointer_->remove();
    pointer_ = {};
    showTargets(false);
    // Dropping a member on his present grade asks for nothing.
    if (target && target->grade != member_.status) dropped_(member_, target->grade);
}

const MemberDrag::Target* MemberDrag::targetAt(Vec2 point) const {
    const auto found =
        std::ranges::find_if(targets_, [&](const Target& target) { return target.header->isHit(point); });
    return found == targets_.end() ? nullptr : &*found;
}

void MemberDrag::showTargets(bool show) {
    headers_.setVisible(show);
    list_.setVisible(!show);
}
