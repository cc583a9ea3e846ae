/*
 * Picks the experience icon by language and animates an experience bar, queueing a second run of
 * the bar when a level was gained.
 */
#include "ui/widgets/ExpBar.h"

#include "core/language/LangManager.h"
#include "ui/widgets/QVProgressBar.h"

const char* expIconImage() {
    return gLanguage->getNowLang() == "ru" ? "heroMain_icon_exp_ru.png" : "heroMain_icon_exp.png";
}

void showLevelExp(QVProgressBar& bar, std::int64_t exp, std::int64_t span, bool isNewLevel) {
    constexpr float restWhenFull = 1;
    constexpr int refillTag = 1;
    const float share = span > 0 ? float(exp) / float(span) : 1;
    bar.setRate(double(exp), double(span), span <= 0);
    // A refill still waiting from an earlier call would overwrite the new share, so it is stopped
    // first.
    bar.stop(refillTag);
    bar.updateSale(isNewLevel ? 1 : share, true);
    if (!isNewLevel) return;
    bar.run(act::sequence({act::wait(restWhenFull), act::call([&bar, share] { bar.updateSale(share); })}),
            refillTag);
}
