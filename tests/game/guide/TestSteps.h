#pragma once

#include "base/Json.h"
#include "game/guide/GuideMgr.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

/// Rows of a test's own. A row without `recordId` is of the group 10, and one with `depend` but no trigger
/// follows its parent's end.
inline GuideGraph::Rows stepRows(const std::string& json) {
    GuideGraph::Rows rows;
    for (auto [id, fields] : readJson(json).data.entries()) {
        if (!fields.has("recordId")) fields.set("recordId", "recordId_10");
        if (fields.has("depend") && !fields.has("triggerEvent")) {
            fields.set("triggerEvent", Data::list({"GuideStepComplete"}));
            fields.set("triggerParam", Data::list({fields["depend"]}));
        }
        Reading reading(id);
        readValue(rows[id], fields, reading);
        for (const std::string& problem : reading.problems()) ADD_FAILURE() << problem;
    }
    EXPECT_FALSE(rows.empty()) << "no JSON";
    return rows;
}

inline std::string runningIds(const GuideGraph& graph) {
    std::string ids;
    for (const GuideStep* step : graph.runningSteps()) ids += (ids.empty() ? "" : " ") + step->id();
    return ids;
}

/// Ends the shipped steps that lead a player at the first task, with their dialog and mask.
inline void dismissGuide() {
    gGuideMgr->removeDepends();
    gGuideMgr->gotoStep("G10");  // out of reach now, so every step ends on the way
    gSceneMgr->getScene().closeGuideMask();
}
