#pragma once
// Screens, dialogs and widgets from the XML files under content/scenes, each named after its class.
// docs/map.md shows how to write one.

#include "platform/base/ContentFile.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

class Object;
class Scene;

namespace SceneFile {

bool Exists(std::string_view inName);

// Fills a scene from the file of its name. Throws ContentError, which names everything that is wrong in it.
void Build(Scene& outScene);
// The same for a template, under a parent. "UI/DialogBoxes/OfferDialogBox" is the file OfferDialogBox.xml.
Object& Create(std::string_view inName, Object& inParent);

// Called with the place in the file that each element comes from: for tools that report mistakes.
inline std::function<void(const Object& element, std::shared_ptr<const ContentFile> file,
                          const pugi::xml_node& node)>
    onElement;

}
