#pragma once

#include "engine/Geometry.h"

class BaseView;
class Layout;

/// Fills the screen with one colour that takes all touches, and lays the page on it. A button "btnClose"
/// removes the view. For the developers' screens, which have no frame.
Layout& openPlainPage(BaseView& view, const char* layout, Color ground);
