#pragma once

#include "game/formation/views/FormationViewBase.h"

/// The editor of the five presets, which has a tab for each.
class FormationNorView : public FormationViewBase {
public:
    explicit FormationNorView(FormationKind kind = formationKind(FORMATION_TYPE::eNormal));

protected:
    void onBuilt() override;
};
