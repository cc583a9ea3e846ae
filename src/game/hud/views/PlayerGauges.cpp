/*
 * Ties labels, gauges and the lord's head to the player's records. The followers show the present
 * value at once and then renew it with each change of their key, for as long as the owner's scope
 * lasts.
 */
#include "game/hud/views/PlayerGauges.h"

#include "base/Text.h"
#include "engine/nodes/ShapeClip.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "engine/widgets/Bar.h"
#include "game/lord/LordTables.h"
#include "ui/widgets/Portraits.h"

Data orEmpty(const Data& record) { return record.isContainer() ? record : Data::map(); }

void follow(const Scope& owner, const Data& record, const std::string& key,
            std::function<void(const Data& value)> show) {
    show(record[key]);
    // Where the record hasn't come, the listener hangs on a new empty map and not on the record
    // that comes later, so follow again then.
    orEmpty(record).bindUpdate(owner, [key, show](const std::string& changed, const Data& value) {
        if (changed == key) show(value);
    });
}

void followNumber(Label& label, const Data& record, const std::string& key) {
    follow(label.scope(), record, key,
           [&label](const Data& value) { label.setText(Finished{text::ofNumber(value.number())}); });
}

void followStamina(Bar& gauge, const Data& lordInfo) {
    follow(gauge.scope(), lordInfo, "power", [&gauge](const Data& power) {
        const double limit = lordStamina["PW"].power_restore;
        // 60 of 120 gives 0.5. Without a limit the gauge is full, which also avoids dividing by 0.
        // More than the limit gives a share above 1.
        gauge.setShare(limit > 0 ? float(power.number() / limit) : 1);
    });
}

Node& showLordHead(Node& frame, const Data& lordInfo) {
    // The name is what finds the earlier head, so it must match the one set below. A head returned
    // before goes with it.
    if (Node* old = frame.child("roundHead")) old->remove();
    auto& round = frame.make<ShapeClip>();
    round.setName("roundHead");
    round.setPosition(frame.size().at(anchor::centre));
    round.shape().make<Sprite>("head_clip_temp_1.png");
    Node& head = round.add(newHeroImg(lordInfo["img"].text(), lordInfo["head"].text()));
    head.setScale(1.1f);
    return head;
}
