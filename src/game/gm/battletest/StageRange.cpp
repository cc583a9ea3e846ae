/*
 * Checks a typed range of campaign stages and walks through it, starting over after the last one.
 * set only accepts ends found in the stage tables; advance then moves by the number of stages in a
 * chapter, which relies on chapters and sections being numbered without gaps.
 */
#include "game/gm/battletest/StageRange.h"

#include "base/Text.h"
#include "game/campaign/StageTables.h"

#include <optional>

namespace {

/// The number of stages in the chapter of this one; 0 when it doesn't exist.
std::int64_t stagesBeside(StageNumber stage) {
    const StageRow* row = barrier::getDTypeAndCIdBySId(barrierId(stage));
    return row ? std::int64_t(barrier::getDataByChapterId(row->chapter).size()) : 0;
}

std::optional<StageNumber> readStage(const std::string& chapter, const std::string& section) {
    // Text that is no number counts as 0 and still has to pass the look-up.
    const StageNumber stage{text::toWhole(chapter).value_or(0), text::toWhole(section).value_or(0)};
    return stagesBeside(stage) > 0 ? std::optional(stage) : std::nullopt;
}

}  // namespace

std::string barrierId(StageNumber stage) { return text::of("BR", stage.chapter, "_", stage.section); }

bool StageRange::set(const std::vector<std::string>& fields) {
    if (fields.size() != 4) return false;
    const auto first = readStage(fields[0], fields[1]), last = readStage(fields[2], fields[3]);
    // Chapters are compared before sections, so 1_9 stands before 2_1. Equal ends are allowed and
    // make a range of one stage.
    if (!first || !last || *last < *first) return false;
    *this = {.srartid = *first, .endid = *last, .curid = *first};
    return true;
}

bool StageRange::advance() {
    if (curid == endid) {
        curid = srartid;
        return true;
    }
    // In a chapter of 10 stages, 1_9 leads to 1_10, and that to 2_1.
    curid = curid.section < stagesBeside(curid) ? StageNumber{curid.chapter, curid.section + 1}
                                                : StageNumber{curid.chapter + 1, 1};
    return false;
}
