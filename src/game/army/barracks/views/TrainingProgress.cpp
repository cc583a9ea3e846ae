/*
 * Works out the time left of a training order and draws its name, count and bar, for the pages
 * that include these parts.
 */
#include "game/army/barracks/views/TrainingProgress.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/text/Label.h"
#include "engine/widgets/Bar.h"
#include "game/army/ArmyRecords.h"

#include <algorithm>
#include <cmath>

double secondsLeft(const SoldierTrainQueueDataStruct& training) {
    // Rounded up, so 2.4 seconds left count as 3 and 0 comes only at the end itself; a passed end
    // also gives 0.
    return std::max(0.0, std::ceil(training.endTime - getServerTime()));
}

void showProgress(const Layout& page, const SoldierTrainQueueDataStruct& training, const Finished& count) {
    page.part<Label>("production.label")
        .setText(Finished{_T("castle_production").text + ": " + _T("arms_name_" + training.soldier_id).text});
    page.part<Label>("production.count").setText(Finished{"(" + count.text + ")"});
    // After both texts are set, as their widths depend on them.
    page.part<LayoutBox>("production").layOut();

    const double left = secondsLeft(training);
    page.part<Label>("progressBar.timeLabel").setText(Finished{getTimeString(left)});
    // With 15 of 60 seconds left the bar stands at 0.75. Taking the largest of the three keeps the
    // share from going below 0 when more is left than the total, and prevents a division by 0.
    page.part<Bar>("progressBar.bar").setShare(float(1 - left / std::max({training.totalTime, left, 1.0})));
}
