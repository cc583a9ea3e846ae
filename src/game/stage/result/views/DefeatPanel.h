#pragma once

#include <memory>

class Layout;

/// The ways to grow stronger after a lost battle, each of which leads to its screen.
std::unique_ptr<Layout> createDefeatPanel();
