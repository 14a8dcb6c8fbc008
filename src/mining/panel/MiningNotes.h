#pragma once
/// A popup in front of the mining panel. It explains a kind of mining before the player starts it:
///
///     MiningNotes::instance()->ExplainAsset(card);

#include "engine/scene/Singletons.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class AssetMineCard;

class MiningNotes : public SingletonMono<MiningNotes> {
    HARVALE_COMPONENT(MiningNotes)
public:
    void ExplainHvx();
    void ExplainAsset(const AssetMineCard& card);
    void Close();

private:
    void Open(const std::string& title, const std::string& message);

    Needed<Text> info_titleTxt, info_messageTxt;  // rich text
};

}  // namespace harvale
