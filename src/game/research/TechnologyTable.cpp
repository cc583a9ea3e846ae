/*
 * Loads the institute's technologies from one config table and answers the lookups of the research
 * screens. ResearchTable::read turns the file's sections into a Research, and the functions of the
 * technologies namespace reach it through the constant `table`. Questions about a branch go by the
 * first three characters of an id, the others by a linear search for the whole id. The pointers
 * that are returned lead into that Research and are not copies.
 */
#include "game/research/TechnologyTable.h"

#include "base/Log.h"
#include "engine/GeometryFields.h"

#include <algorithm>

template <>
Fields<TechnologyRow> fieldsOf() {
    return {
        {"x", &TechnologyRow::x},
        {"y", &TechnologyRow::y},
        {"type", &TechnologyRow::type},
        {"name_key", &TechnologyRow::name_key},
        {"mb_pic_key", &TechnologyRow::mb_pic_key},
        {"pic_key", &TechnologyRow::pic_key},
        {"effect_key", &TechnologyRow::effect_key},
        {"need_tech", &TechnologyRow::need_tech},
        {"need_res", &TechnologyRow::need_res},
        {"need_time", &TechnologyRow::need_time},
        {"up_need_buildlv", &TechnologyRow::up_need_buildlv},
        {"buff_effect", &TechnologyRow::buff_effect},
    };
}

namespace {

/// The technologies of an institute, and the branches that they form.
struct Research {
    struct Branch {
        std::string prefix;  ///< of the ids of all its technologies
        int type = 0;
        std::vector<std::string> ids;
    };
    std::vector<Branch> branches;
    std::vector<Technology> technologies;

    const Branch* branchOf(std::string_view id) const {
        const auto found = std::find_if(branches.begin(), branches.end(), [&](const Branch& branch) {
            // "TCM2" is looked up as "TCM". An id shorter than three characters is compared whole,
            // since substr stops at the end, so it doesn't throw.
            return branch.prefix == id.substr(0, 3);
        });
        return found == branches.end() ? nullptr : &*found;
    }
};

/// Its file has a section for the branches, one for the technologies and one for their highest levels.
class ResearchTable final : public NamedTable {
public:
    using NamedTable::NamedTable;
    // content() is untyped, so this cast has to name the same type that read() creates.
    const Research& operator*() const { return *static_cast<const Research*>(content()); }
    const Research* operator->() const { return &**this; }

private:
    std::shared_ptr<void> read(const Data& file) const override {
        auto research = std::make_shared<Research>();
        file["allType"].each([&](std::string_view prefix, const Data& branch) {
            // Pushed before its ids are read, because the loop below appends to back().
            research->branches.push_back({std::string(prefix), int(branch["type"].whole())});
            for (const auto& [id, place] : branch["array"].entries())
                research->branches.back().ids.push_back(id);
        });
        RowReport report;
        file["sourceData"].each([&](std::string_view id, const Data& levels) {
            // The highest level comes from "lvRange" and not from a count of the rows, so the two
            // can differ.
            Technology technology{.id = std::string(id), .maxLv = int(file["lvRange"][id]["maxLv"].whole())};
            Reading reading(text::of(name(), ", row ", id));
            readValue(technology.levels, levels, reading);
            // This return leaves the lambda alone: a rejected technology is dropped and the next
            // ones still load. Its id can stay in a branch's list, where getConfig passes over it.
            if (!report.accepts(reading)) return;
            // Without a level 0 the position stays at its default, which is why getPosById asks
            // for that level again before it trusts `pos`.
            if (const TechnologyRow* start = technology.level(0)) technology.pos = {start->x, start->y};
            research->technologies.push_back(std::move(technology));
        });
        return research;
    }
};

const ResearchTable table{"brannock_technology"};

void complain(const char* operation, std::string_view id) {
    log::warn("error brannock_technology:", operation, " ", id);
}

}  // namespace

// Amounts of zero or less are left out, so needs of 500 of one resource and 0 of another give a
// cost with one entry.
Cost TechnologyRow::cost() const {
    Cost cost{.need_time = need_time};
    for (const auto& [code, amount] : need_res.entries())
        if (amount.number() > 0) cost.need_res.emplace_back(code, amount.number());
    return cost;
}

const TechnologyRow* Technology::level(int lv) const {
    const auto found = levels.find(lv);
    return found == levels.end() ? nullptr : &found->second;
}

namespace technologies {

const Technology* getConfigById(std::string_view id) {
    const auto& all = table->technologies;
    const auto found = std::find_if(all.begin(), all.end(),
                                    [id](const Technology& technology) { return technology.id == id; });
    return found == all.end() ? nullptr : &*found;
}

const TechnologyRow* getConfigByIdLv(std::string_view id, int lv) {
    const Technology* technology = getConfigById(id);
    return technology ? technology->level(lv) : nullptr;
}

// Decided by the prefix alone: an id without rows of its own still gets the type of the branch
// whose prefix it carries.
int getTechType(std::string_view id) {
    if (const auto* branch = table->branchOf(id)) return branch->type;
    complain("getTechType", id);
    return 0;
}

Vec2 getPosById(std::string_view id) {
    const Technology* technology = getConfigById(id);
    if (technology && technology->level(0)) return technology->pos;
    complain("getPosById", id);
    return {};
}

// A time of zero or less is treated like a missing row: it is logged and 0 is returned.
double getNeedTimeByIdLv(std::string_view id, int lv) {
    const TechnologyRow* row = getConfigByIdLv(id, lv);
    if (row && row->need_time > 0) return row->need_time;
    complain("getNeedTimeByIdLv", id);
    return 0;
}

int getMaxLvById(std::string_view id) {
    const Technology* technology = getConfigById(id);
    return technology ? technology->maxLv : 0;
}

// Ids without a loaded technology are skipped, and the search ends at the first branch of this
// type, so a second branch with the same number would not be listed.
std::vector<const Technology*> getConfig(int type) {
    std::vector<const Technology*> found;
    for (const auto& branch : table->branches) {
        if (branch.type != type) continue;
        for (const std::string& id : branch.ids)
            if (const Technology* technology = getConfigById(id)) found.push_back(technology);
        break;
    }
    return found;
}

// Looks just within the technology's own branch, and at the level 0 rows: a need that first
// appears at a later level doesn't count. How high a level is needed plays no part.
std::vector<const Technology*> getNextTech(std::string_view id) {
    std::vector<const Technology*> next;
    for (const Technology* technology : getConfig(getTechType(id))) {
        const TechnologyRow* start = technology->level(0);
        if (start && start->need_tech.contains(std::string(id))) next.push_back(technology);
    }
    return next;
}

// Each row holds its own gain, and its first buff in key order is the one counted. With gains of
// 2, 3 and 5 at levels 1 to 3, level 2 gives 2 + 3 = 5. An unknown id gives 0.
double getTotalEffectByIdLv(std::string_view id, int lv) {
    double total = 0;
    if (const Technology* technology = getConfigById(id))
        for (const auto& [level, row] : technology->levels)
            if (level <= lv && !row.buff_effect.empty()) total += row.buff_effect.begin()->second;
    return total;
}

}  // namespace technologies
