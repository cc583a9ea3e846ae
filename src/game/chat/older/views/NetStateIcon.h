#pragma once

class BaseScene;

/// Adds a sign to the scene's screens that blinks while the chat server takes long to answer.
void addNetStateIcon(BaseScene& scene);
