/*
 * Looks a rank up in the table and derives the frame, the corner badge and the colour from its
 * quality and step.
 */
#include "ui/icons/MilitaryRank.h"

#include "ui/widgets/QVColor.h"

template <>
Fields<MilitaryQualityRow> fieldsOf() {
    return {{"quality", &MilitaryQualityRow::quality, required},
            {"quality_lv", &MilitaryQualityRow::quality_lv, required}};
}
const ConfigTable<MilitaryQualityRow> militaryQualities{"hero_military_quality"};

std::optional<MilitaryLook> militaryLookOf(int rank) {
    const MilitaryQualityRow* row = militaryQualities.find(text::of(rank));
    if (!row) return {};
    MilitaryLook look{.frame = text::of("hero_frame_color", row->quality, ".png")};
    // Quality 3 with step 2 gives "rank_frame_under_color3.png" and "rank_frame_under_num2.png".
    // Quality 1 has no badge at any step.
    if (row->quality > 1 && row->quality_lv > 1) {
        look.badge = text::of("rank_frame_under_color", row->quality, ".png");
        look.number = text::of("rank_frame_under_num", row->quality_lv, ".png");
    }
    return look;
}

Color militaryColor(int rank) { return QVColor::getColorByQuality(militaryQualities[rank].quality); }
