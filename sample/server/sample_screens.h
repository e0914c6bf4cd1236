#pragma once

#include "content/texts/language.h"

#include <string>
#include <vector>

// All that can be looked at in the sample world, by name. It needs the world's packs and tables.
namespace SampleScreens {

// The template that shows the lists, timers and other widgets at work. The theme's pieces are in the scene "Gallery".
inline const std::string WidgetGallery = "gallery:WidgetGallery";
inline const std::string MissionGallery = "gallery:MissionGallery";

// The scenes, built in or in a pack. Then the popups that have a template. Each stands once for each of its examples.
std::vector<std::string> SceneNames();
std::vector<std::string> PopupNames();

// Whether that scene runs the start-up, which wants to find a device with nothing on it.
bool IsStartUp(std::string_view name);
// Whether it is a sign-in scene, which ends the present login.
bool IsSignIn(std::string_view name);
// Whether it is a tutorial's, which a new player sees before he has any hero.
bool IsTutorial(std::string_view name);

// For the texts that are loaded from now on. Chinese comes with the global edition.
void ChooseLanguage(Language language);

// Asks for a scene (by its name or its SceneType), a popup, or any template ("pack:name"); it stands a few frames later.
// Popups and templates get a landscape behind them, with a back key. Throws when there is nothing of that name.
void Open(const std::string& name);

} // namespace SampleScreens
