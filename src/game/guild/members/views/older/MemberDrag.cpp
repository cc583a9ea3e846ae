#include "game/guild/members/views/older/MemberDrag.h"

#include "engine/nodes/Sprite.h"
#include "engine/widgets/ScrollView.h"
#include "game/guild/members/views/GuildMemberClass.h"

#include <algorithm>

MemberDrag::MemberDrag(Node& list, Dropped dropped)
    : list_(list), dropped_(std::move(dropped)), headers_(make<Node>()) {
    setSize(list.size());
    headers_.setVisible(false);
}

void MemberDrag::addTarget(std::unique_ptr<GuildMemberClass> header, G_M_Status grade) {
    constexpr float step = 60;
    const float top = size().height - step * static_cast<float>(targets_.size());
    header->align(anchor::top, {size().width / 2, top});
    targets_.push_back({&headers_.add(std::move(header)), grade});
}

void MemberDrag::addRow(Node& row, const GuildMemberDataStruct& member) {
    row.onTouch([this, &row, member](const Touch& touch) {
        follow(row, member, touch);
        return TouchAnswer::Claim;
    });
}

void MemberDrag::follow(Node& row, const GuildMemberDataStruct& member, const Touch& touch) {
    constexpr float holdTime = 1, tolerance = 10;
    if (touch.phase == TouchPhase::Began) {
        if (pointer_) return;
        finger_ = touch.id;
        cancel(hold_);
        hold_ = after(holdTime, [this, row = Weak<Node>(row), point = touch.point] {
            if (row) pickUp(*row.get(), point);
        });
        return;
    }
    if (touch.id != finger_) return;
    const bool isMove = touch.phase == TouchPhase::Moved;
    if (isMove && pointer_) return move(touch.point);
    if (isMove && length(touch.point - touch.start) <= tolerance) return;
    finger_.reset();
    cancel(hold_);
    if (pointer_) drop(member, touch.point, touch.phase == TouchPhase::Ended);
}

void MemberDrag::pickUp(Node& row, Vec2 point) {
    ScrollView::keepFinger(row);
    showTargets(true);
    pointer_ = add(std::make_unique<Sprite>("guild_spointer.png"), 1);
    move(point);
}

void MemberDrag::move(Vec2 point) {
    pointer_->setPosition(fromScreen(point));
    const Target* under = targetAt(point);
    for (const Target& target : targets_) target.header->setState(&target == under);
}

void MemberDrag::drop(const GuildMemberDataStruct& member, Vec2 point, bool counts) {
    const Target* target = counts ? targetAt(point) : nullptr;
    pointer_->remove();
    pointer_ = {};
    showTargets(false);
    if (target && target->grade != member.status) dropped_(member, target->grade);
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
