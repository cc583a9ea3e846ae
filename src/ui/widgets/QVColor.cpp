/*
 * Writes a colour as # and two upper-case hex digits per channel, without alpha: 9 becomes 09.
 */
#include "ui/widgets/QVColor.h"

std::string QVColor::convertColor2(Color color) {
    constexpr char digits[] = "0123456789ABCDEF";
    std::string text = "#";
    for (const int channel : {color.r, color.g, color.b}) {
        text += digits[channel / 16];
        text += digits[channel % 16];
    }
    return text;
}
