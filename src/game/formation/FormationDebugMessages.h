#pragma once

/// Opens the developers' formation editor in its own scene.
struct EnterFormation {};
