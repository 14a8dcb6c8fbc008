#pragma once
/// The player's farm with the barn.

#include <regex>

#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "core/ports/Barn.h"
#include "engine/scene/World.h"
#include "farm/placing/DragRotHandler.h"
#include "host/TestHost.h"
#include "session/AllAssetsData.h"

namespace harvale {

class BarnTest : public testing::Test {
protected:
    BarnTest() : host({.hasSession = true}) {
        host.GoToFarm();
        host.Advance(1s);
    }

    void OpenBarn(const std::string& tab = "All") {
        PanelRegistry::Open(PanelNames::BARN);
        host.Advance(500ms);
        if (tab != "All") host.Tap("text:" + tab);
        host.Advance(100ms);
    }
    void CloseBarn() {
        host.Tap("InventoryPanelUi.closeBtn");
        host.Advance(500ms);
    }
    /// Taps the asset's card, which must be in view.
    void Choose(const std::string& assetName) {
        host.Tap("text:" + assetName);
        host.Frames(2);
    }
    std::string Chosen() { return host.Text("InventorySelectedAssetPanel.assetNameTxt"); }
    /// All visible texts below `at`, with "(off)" after each control that can't be pressed.
    std::string WordsIn(const std::string& at) {
        std::string words;
        const JsonValue list = host.Do({{"do", "list"}, {"at", at}, {"visible", true}});
        for (const JsonValue& element : list["elements"].Items()) {
            if (const JsonValue* text = element.Find("text")) words += text->AsText() + "|";
            if (const JsonValue* enabled = element.Find("enabled")) words += enabled->AsBool() ? "" : "(off)|";
        }
        return words;
    }
    /// Removes prices and percentages, which change during a test.
    static std::string WithoutPrices(const std::string& words) {
        return std::regex_replace(words, std::regex("[-+]?[0-9.,]+(%| USDT| TRX| HVX)"), "");
    }
    static int CountOnFarm(const std::string& assetId) {
        const auto objects = World::Get().FindAll<DragRotHandler>();
        return int(std::ranges::count_if(objects, [&](const auto& object) { return object->Info().id == assetId; }));
    }

    TestHost host;
};

}  // namespace harvale
