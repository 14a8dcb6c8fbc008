#include "superhero/older/ShTermsList.h"

#include <fmt/format.h>

#include "engine/scene/SceneFile.h"
#include "engine/text/Text.h"
#include "engine/ui/Graphic.h"
#include "superhero/house/ShHouse.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShTermsList, Component, termsContent)

namespace {

constexpr double secondsBetweenRows = 0.1;

void AddRow(std::string_view file, const Ref<GameObject>& holder, const std::string& words) {
    SceneFile::Make(file, holder)->GetComponentInChildren<Text>()->SetText(words);
}

std::string PutLink(const std::string& text, const char* name, const ReadMore& link) {
    if (link.link.empty()) return text;
    return ReplaceAll(text, name, fmt::format("<link=\"{}\"><u>{}</u></link>", link.link, link.text));
}

}  // namespace

std::string PointText(const ShPoints& point) {
    const std::string text = PutLink(point.text, "CLICK_HERE", point.links.CLICK_HERE);
    return "-> " + PutLink(text, "READ_MORE", point.links.READ_MORE);
}

void ShTermsList::ShowTerms() {
    StopRoutine(filling);
    termsContent->DestroyChildren();
    filling = StartRoutine(SetAllTerms(ShHouse::instance()->superHeroConfig.terms));
}

Routine ShTermsList::SetAllTerms(std::vector<SuperHeroTerms> terms) {
    for (const SuperHeroTerms& term : terms) {
        AddRow("superhero/older/TermsTitle", termsContent, term.title);
        co_await Seconds(secondsBetweenRows);
        for (const ShPoints& point : term.points) {
            AddRow("superhero/older/TermsPoint", termsContent, PointText(point));
            co_await Seconds(secondsBetweenRows);
            for (const ShSubPointsChildren& subPoint : point.children) {
                AddRow("superhero/older/TermsSubPoint", termsContent, "-> " + subPoint.text);
                co_await Seconds(secondsBetweenRows);
            }
        }
    }
}

}  // namespace harvale
