#pragma once
/// Scene and template files: trees of objects written as data, under `scenes/`.
///
///     {"name": "Shop", "use": "frames/Panel", "ShopPanelUi": {"hidesDisplay": false, "closeBtn": "Header/CloseBtn"},
///      "children": [{"name": "Price", "rect": {"at": [0, 40], "size": [200, 48]}, "Text": {"text": "12.5 USDT"}}],
///      "in": {"Header/Title": {"Text": {"text": "Shop"}}}}
///
/// A member that begins with a capital letter is a component with its fields. `use` builds on another file; `in`
/// changes objects inside it by their path, `text` sets the first text in it, and `children` go where that file says
/// `"slot": true`, else below its root.
/// Fields that refer to other objects hold a name or path, looked for below the object first, then in the whole file;
/// those that the file leaves out are filled by an object of the field's own name (`closeBtn` finds "CloseBtn").
/// `docs/scenes.md` has more.

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/GameObject.h"

namespace harvale {

class SceneFile {
public:
    /// The folder that holds all files: `scenes`, unless a test or benchmark sets another one.
    static void SetFolder(std::string folder);
    static const std::string& Folder();

    /// Loads `scenes/NAME.json` into the current scene. Logs and returns none when that file, or one that its root
    /// builds on, is missing or no JSON.
    static Ref<GameObject> Load(std::string_view name);

    /// A template by its file name: kept in memory, never active, only for copying. None when there is no such file.
    static Ref<GameObject> Template(std::string_view name);
    /// A fresh copy of a template.
    static Ref<GameObject> Make(std::string_view name, Ref<GameObject> parent = {});

    /// A template from a description that is already in memory.
    static Ref<GameObject> Parse(const JsonValue& description);

    /// What is wrong with the files read since the last call: unknown components, fields and names, needed references
    /// that are empty. Each one also went to the log.
    static std::vector<std::string> TakeProblems();
    static void ForgetTemplates();
};

}  // namespace harvale
