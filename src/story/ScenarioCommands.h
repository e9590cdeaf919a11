// All that pages can do. ScenarioInvoker.cpp tells in which order.
#pragma once

#include "story/ScenarioInvoker.h"

namespace Orvane::ScenarioCommands {

// The words.
extern const ScenarioCommand NarrationClose, UIControl, NarrationActive, Message, InterruptProcessing;
// The stage. `Sepia` and `Monochro` take 1 for the whole screen.
extern const ScenarioCommand CrossFadeBG, Sepia, Monochro, WholeAnimation, BG, EffectBG, Movie;
extern const ScenarioCommand ContinueBGM, BGM, Environmental, SE, Voice;
// Those who speak, by their number.
extern const ScenarioCommand Actor, EffectActor;
// Where it goes on. `Hold` takes milliseconds.
extern const ScenarioCommand Hold, WaitPageFeed, Branch, AutoSkip;

}  // namespace Orvane::ScenarioCommands
