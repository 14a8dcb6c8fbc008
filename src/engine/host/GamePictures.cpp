#include "engine/host/GamePictures.h"

#include "engine/text/Numbers.h"
#include "engine/world/WorldKit.h"

namespace harvale {
namespace {

constexpr std::string_view modelPrefix = "model:";
constexpr int cardWidth = 366, largestWidth = 2048;  // `cardWidth` is 1.5 times the width on a card
constexpr float shape = 366.0F / 300;

/// Takes "@1024" off a name, and returns the width.
int TakeWidth(std::string_view& name) {
    const size_t at = std::min(name.find('@'), name.size());
    const auto width = ParseInteger64(name.substr(std::min(at + 1, name.size())));
    name = name.substr(0, at);
    return width ? int(std::clamp<int64_t>(*width, 1, largestWidth)) : cardWidth;
}

}  // namespace

std::shared_ptr<const Picture> GamePictures::Find(const std::string& name) {
    if (!name.starts_with(modelPrefix)) return nullptr;
    const auto [place, isNew] = known.try_emplace(name);
    if (isNew) place->second = Make(name);
    return place->second;
}

std::shared_ptr<const Picture> GamePictures::Make(const std::string& address) {
    std::string_view name = std::string_view(address).substr(modelPrefix.size());
    const int width = TakeWidth(name), height = std::max(1, int(float(width) / shape));
    const std::shared_ptr<const Model> model = WorldKit::Models().Find(name);
    if (!model) return nullptr;
    return Picture::DrawnWhenShown(
        {width, height}, [=, this] { return models->Find(*model, width, height); }, address);
}

}  // namespace harvale
