/*
 * Turns the rows of the VIP tables into entries with a picture name, a description key and a
 * finished value, and builds the cells and headings that show them. vipEffectsOf collects the
 * entries of a level and has vipValueText word the privileges, while bonuses are shares and go
 * straight to percent. createVipEffectCell then takes an entry as it is, without looking at the
 * tables again.
 */
#include "game/vip/views/VipEffects.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/vip/VipTables.h"

#include <algorithm>
#include <cmath>

namespace {

enum class Form { Plain, Minutes, Times, Percent, Untold };

struct ValueForm {
    std::string_view name;
    Form form;
};
// Privileges whose value needs more than the bare number. A name that isn't listed here is shown
// as Plain.
constexpr ValueForm forms[] = {{"free_time", Form::Minutes},
                               {"power_time", Form::Times},
                               {"revenge_num", Form::Times},
                               {"add_purchase_num", Form::Times},
                               {"add_elite_purchase_num", Form::Times},
                               {"vip_draw", Form::Times},
                               {"add_expedition_time", Form::Times},
                               {"isres_challenge_buy_time", Form::Times},
                               {"hero_exp", Form::Percent},
                               {"add_exp_speed", Form::Percent},
                               {"dead", Form::Percent},
                               {"non_eq_intensify_cool_time", Form::Untold},
                               {"non_skill_upgrade_cool_time", Form::Untold}};

// A share of 0.15 becomes "15%".
Finished percent(double share) { return {text::of(share * 100, "%")}; }

}  // namespace

Finished vipValueText(std::string_view name, double value) {
    const auto found = std::ranges::find(forms, name, &ValueForm::name);
    switch (found == std::end(forms) ? Form::Plain : found->form) {
        case Form::Minutes:
            // The value is in seconds and loses its fraction of a minute: 930 / 60 = 15.5 is shown
            // as 15.
            return _T("company_free_time", std::floor(std::fmod(value / 60, 60)));
        case Form::Times:
            return _T("company_power_time", value);
        case Form::Percent:
            return percent(value);
        case Form::Untold:
            return {};
        case Form::Plain:
            break;
    }
    return {text::of(value)};
}

std::vector<VipEffectEntry> vipEffectsOf(int level) {
    std::vector<VipEffectEntry> entries;
    // A level outside the table adds no privileges here.
    if (const VipLevelRow* row = payment_vip_effect::find(level))
        for (const auto& [name, value] : row->vip_effect)
            if (isVipPrivilege(name)) entries.push_back({name, "vip_" + name, vipValueText(name, value)});
    for (const VipBuffRow& buff : vipBuffs[level])
        for (const auto& [key, share] : buff.effect) {
            // The target is part of the name, so the same effect on troops and on the city keeps
            // separate pictures and descriptions: target 10 with "lord_exp" gives "10_lord_exp"
            // and the key "buff_desc_10_lord_exp".
            const std::string name = text::of(buff.target_f, "_", key);
            entries.push_back({name, "buff_desc_" + name, percent(share)});
        }
    return entries;
}

std::unique_ptr<Layout> createVipEffectCell(const VipEffectEntry& entry, bool hasPicture) {
    auto cell = Layout::load("vipEffectCell.layout");
    // Without this the "icon" part stays empty for the caller to fill.
    if (hasPicture) cell->part("icon").make<Sprite>(text::of("vip_", entry.name, ".png"));
    cell->part<Label>("description").setText(Words::key(entry.label));
    cell->part<Label>("value").setText(entry.value);
    return cell;
}

std::unique_ptr<Layout> createVipLevelHeading(const Finished& text) {
    auto heading = Layout::load("vipLevelHeading.layout");
    auto& caption = heading->part<Label>("caption");
    caption.setText(text);
    // Half the caption's width plus a gap of 30, but at least 90. A caption 100 wide gives 80 and
    // so 90, one 200 wide gives 130. The text must be set before, since the width is measured from
    // it.
    const float apart = std::max(caption.size().width / 2 + 30, 90.0f);
    heading->part("left").setPosition({-apart, 0});
    heading->part("right").setPosition({apart, 0});
    return heading;
}
