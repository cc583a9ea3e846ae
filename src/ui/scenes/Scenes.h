#pragma once

#include "base/Registry.h"
#include "base/TypeName.h"
#include "ui/scenes/BaseScene.h"

#include <memory>

/// The scenes that core enters without knowing them, by the names of their classes.
using Scenes = Registry<std::unique_ptr<BaseScene> (*)()>;

/// Stands in the scene's own file: `const SceneRow<CityScene> row;`
template <class Scene>
struct SceneRow : Scenes::Entry {
    SceneRow()
        : Entry(std::string(typeName<Scene>()),
                []() -> std::unique_ptr<BaseScene> { return std::make_unique<Scene>(); }) {}
};
