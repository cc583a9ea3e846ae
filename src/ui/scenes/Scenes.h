#pragma once

#include "base/Registry.h"
#include "base/TypeName.h"
#include "ui/scenes/BaseScene.h"

#include <memory>

/// The scenes by class name, so that `SceneMgr` can enter them without including them.
using Scenes = Registry<std::unique_ptr<BaseScene> (*)()>;

/// Registers a scene, in its own source file: `const SceneRow<CityScene> row;`
template <class Scene>
struct SceneRow : Scenes::Entry {
    SceneRow()
        : Entry(std::string(typeName<Scene>()),
                []() -> std::unique_ptr<BaseScene> { return std::make_unique<Scene>(); }) {}
};
