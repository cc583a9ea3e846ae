/*
 * Writes a resource's icon, the amount and an optional need into a page, then lays the line out
 * again for the new texts.
 */
#include "game/items/lists/views/ResourceLine.h"

#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "ui/widgets/QVColor.h"
#include "ui/widgets/QVLabel.h"

#include <cmath>

void showResourceLine(const Layout& page, const std::string& code, double amount,
                      std::optional<double> need) {
    page.part<Sprite>("resourceIcon").setPicture(code + "_28_28.png");
    auto& label = page.part<Label>("amount");
    // The amount is rounded down and the need up, so rounding never makes a shortage look covered.
    // The colour compares the exact values: 11999.6 of 12000 shows as 11999 in red.
    label.setText(Finished{text::of(std::floor(amount))});
    label.setColor(need && amount < *need ? QVColor::red : QVColor::ricewhite);
    page.part<Label>("need").setText(Finished{need ? text::of("/ ", std::ceil(*need)) : ""});
    page.part<LayoutBox>("resource").layOut();
}
