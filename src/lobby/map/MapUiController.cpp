#include "lobby/map/MapUiController.h"

#include <algorithm>

#include "core/CopyToClipboard.h"
#include "core/ShowMessage.h"
#include "core/constants/FeatureIdConst.h"
#include "core/constants/SceneNames.h"
#include "core/ports/ShownFarm.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "hud/PanelButton.h"
#include "lobby/map/MapController.h"
#include "lobby/map/VisitRequest.h"
#include "lobby/visits/FarmVisit.h"
#include "server/HV_Requests.h"
#include "server/records/Farm.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MapUiController, Component, mapController, header, markNowMsgPanel, searchLocationPanel,
                         createFarmPanel, markedFarmMsgPanel, searchFarmPanel, farmDetailsBtnHolder, farmDetailsPanel,
                         loadingPanel, closeBtn, laterBtn, markNowBtn, continueBtn, goBackToSearchLocationBtn,
                         createFarmBtn, markedMsgCloseBtn, markedMsgFarmCodeCopyBtn, farmDetailsBtn,
                         farmDetailsCloseBtn, farmDetailsCodeCopyBtn, farmDetailsSaveBtn, searchFarm,
                         countrySearchClearBtn, citySearchClearBtn, countryDropDown, cityDropDown, countrySearchField,
                         citySearchField, farmName, farmDescription, farmDetailsName, farmDetailsDescription, farmCode,
                         markedMsgFarmCode, farmDetailsCode)

namespace {

Shared<Farm> OwnFarm() {
    return LoadGameData::exists() ? LoadGameData::instance()->GetFarm() : nullptr;
}

/// "an" finds Andorra and Bosnia and Herzegovina, but not France.
bool HasWordThatBegins(const std::string& name, const std::string& text) {
    const std::string lower = ToLower(name), beginning = ToLower(text);
    return lower.starts_with(beginning) || lower.find(" " + beginning) != std::string::npos;
}

}  // namespace

void MapUiController::OnStart() {
    closeBtn->onClick.Add([this] { BackToMyFarm(); });
    laterBtn->onClick.Add([this] { BackToMyFarm(); });
    markNowBtn->onClick.Add([this] { StartMarkFarm(); });
    continueBtn->onClick.Add([this] { SearchPlace(); });
    goBackToSearchLocationBtn->onClick.Add([this] { OpenSearchLocationPanel(); });
    createFarmBtn->onClick.Add([this] { CreateFarmBtnClick(); });
    markedMsgFarmCodeCopyBtn->onClick.Add([this] { CopyToClipboard::CopyText(markedMsgFarmCode->text(), false); });
    markedMsgCloseBtn->onClick.Add([this] { MarkedFarmSuccessPanelClose(); });
    searchFarm->onClick.Add([this] { return SearchFarmByCode(); });
    farmDetailsBtn->onClick.Add([this] { ShowFarmDetails(true); });
    farmDetailsCloseBtn->onClick.Add([this] { ShowFarmDetails(false); });
    farmDetailsCodeCopyBtn->onClick.Add([this] { CopyToClipboard::CopyText(farmDetailsCode->text(), true); });
    farmDetailsSaveBtn->onClick.Add(
        [this] { Run(UpdateFarmDetails(farmDetailsName->text(), farmDetailsDescription->text())); });
    countries = {countryDropDown, countrySearchField, "Select country", {}};
    cities = {cityDropDown, citySearchField, "Select city", {}};
    WireSearch(countries, *countrySearchClearBtn);
    WireSearch(cities, *citySearchClearBtn);
    GetCountryList();
    if (LoadGameData::exists()) GoCoPlayerFarmDirectly();
}

void MapUiController::SetupFarmDataUi(bool isFarmSet) {
    markNowMsgPanel->SetActive(!isFarmSet);
    for (const Ref<GameObject>& panel : {searchLocationPanel, createFarmPanel, farmDetailsPanel}) {
        panel->SetActive(false);
    }
    searchFarmPanel->SetActive(isFarmSet);
    farmDetailsBtnHolder->SetActive(isFarmSet);
}

void MapUiController::SetFarmNameInputField(const std::string& name) {
    farmName->SetText(name);
    farmName->SetInteractable(false);
}

// --- Country and city ------------------------------------------------------------------------------------------------

void MapUiController::GetCountryList() {
    countryDropDown->SetOptions({});
    ClearCityList();
    if (!LoadGameData::exists()) return;
    const SharedList<Country> known = LoadGameData::instance()->GetCountryList();
    if (!known) return;
    for (const Country& country : *known) countries.names.push_back(country.country);
    ShowAll(countries);
    countryDropDown->onChanged.Add([this](int) { OnCountryChanged(); });
    const auto last = std::find(countries.names.begin(), countries.names.end(),
                                Services::Settings().GetText(LAST_SELECTED_COUNTRY_ON_MAP));
    if (last != countries.names.end()) countryDropDown->Set(int(last - countries.names.begin()) + 1);
}

void MapUiController::OnCountryChanged() {
    const std::string& chosen = countryDropDown->Caption();
    if (std::find(countries.names.begin(), countries.names.end(), chosen) != countries.names.end())
        Run(GetCityList(chosen));
    else
        ClearCityList();
}

void MapUiController::ClearCityList() {
    cityLists.Drop();
    cityList = nullptr;
    cities.names.clear();
    ShowAll(cities);
}

Task<> MapUiController::GetCityList(std::string country) {
    ClearCityList();
    const Latest::Turn turn = cityLists.Begin();
    const auto reply = co_await HV_Requests::instance()->GetCityList(country);
    if (!turn.Counts()) co_return;
    if (!reply.result) {
        ShowAll(countries);  // so that the same country can be chosen again
        co_return ShowMessage::Tell(reply.statusMessage);
    }
    cityList = Shared<CityList>::Make(*reply.result);
    for (const City& city : cityList->cities) cities.names.push_back(city.city);
    ShowAll(cities);
}

void MapUiController::WireSearch(LongList& list, Button& clearBtn) {
    const auto search = [&list](const std::string& text) { OnSearchValueChanged(list, text); };
    (Services::Options().IsOnPhone() ? list.searchField->onEndEdit : list.searchField->onChanged).Add(search);
    clearBtn.onClick.Add([&list] { ClearSearch(list); });
}

/// Clears the search text and shows all names again. On phones only `onEndEdit` starts a search, which `SetText`
/// doesn't raise: starts it here.
void MapUiController::ClearSearch(const LongList& list) {
    if (list.searchField->text().empty()) return;
    list.searchField->SetText("");
    if (Services::Options().IsOnPhone()) OnSearchValueChanged(list, "");
}

/// Shows all names, with none chosen.
void MapUiController::ShowAll(const LongList& list) {
    std::vector<std::string> options = list.names;
    options.insert(options.begin(), list.nothingChosen);
    list.dropDown->SetOptions(std::move(options));
}

/// The list folds when its options change, so it is opened again.
void MapUiController::OnSearchValueChanged(const LongList& list, const std::string& text) {
    std::vector<std::string> options{list.dropDown->Caption()};
    if (text.empty()) options.push_back(list.nothingChosen);
    std::copy_if(list.names.begin(), list.names.end(), std::back_inserter(options),
                 [&](const std::string& name) { return text.empty() || HasWordThatBegins(name, text); });
    list.dropDown->SetOptions(std::move(options));
    list.dropDown->Expand();
    if (!Services::Options().IsOnPhone()) list.searchField->Focus();
}

void MapUiController::ShowSearchField(const LongList& list) {
    const bool isNeeded = list.dropDown->IsExpanded();
    if (isNeeded == list.searchField->object().IsActiveSelf()) return;
    list.searchField->object().SetActive(isNeeded);
    if (isNeeded) ClearSearch(list);
}

void MapUiController::OnFrame() {
    ShowSearchField(countries);
    ShowSearchField(cities);
}

// --- Marking the own farm --------------------------------------------------------------------------------------------

void MapUiController::StartMarkFarm() {
    markNowMsgPanel->SetActive(false);
    searchLocationPanel->SetActive(true);
}

void MapUiController::OpenSearchLocationPanel() {
    searchLocationPanel->SetActive(true);
    createFarmPanel->SetActive(false);
}

Maybe<City> MapUiController::ChosenCity() const {
    if (!cityList) return {};
    const auto chosen = std::find_if(cityList->cities.begin(), cityList->cities.end(),
                                     [this](const City& city) { return city.city == cityDropDown->Caption(); });
    return chosen == cityList->cities.end() ? Maybe<City>() : Maybe<City>(*chosen);
}

void MapUiController::SearchPlace() {
    const Maybe<City> chosen = ChosenCity();
    if (!chosen) return ShowMessage::Tell("Select a country and city to search");
    Services::Settings().SetText(LAST_SELECTED_COUNTRY_ON_MAP, countryDropDown->Caption());
    mapController->MoveMapToSelectedPlace(*chosen);
    searchLocationPanel->SetActive(false);
    createFarmPanel->SetActive(true);
    mapController->SetMarkerToCreateFarm();
}

void MapUiController::CreateFarmBtnClick() {
    if (farmName->text().empty() || farmDescription->text().empty()) {
        return ShowMessage::Tell("Give a name and description to your farm.");
    }
    const GeoPoint place = mapController->OnConfirmFarmLoc();
    createFarmPanel->SetActive(false);
    Run(CreateFarm(NumberText(float(place.latitude)), NumberText(float(place.longitude)), farmName->text(),
                   farmDescription->text()));
}

Task<> MapUiController::CreateFarm(std::string lat, std::string lng, std::string name, std::string description) {
    const Cover cover(loadingPanel);
    mapController->ChangeMarkerToolTipVisibility(false);
    const Response reply = co_await mapController->CreateFarm(lat, lng, name, description);
    if (!HasObject()) co_return;
    if (reply.success) {
        OnCreateFarmSuccess(name);
    } else {
        mapController->ChangeMarkerToolTipVisibility(true);
        SetupFarmDataUi(false);
        ShowMessage::Tell(reply.statusMessage);
    }
    header->SetActive(true);
}

void MapUiController::OnCreateFarmSuccess(const std::string& name) {
    markedFarmMsgPanel->SetActive(true);
    markedMsgFarmCode->SetText(mapController->myFarmData->code);
    SetFarmNameInputField(name);
}

void MapUiController::MarkedFarmSuccessPanelClose() {
    mapController->ChangeMarkerToolTipVisibility(true);
    SetupFarmDataUi(true);
    markedFarmMsgPanel->SetActive(false);
}

// --- The own farm's details ------------------------------------------------------------------------------------------

void MapUiController::ShowFarmDetails(bool shown) {
    farmDetailsBtnHolder->SetActive(!shown);
    farmDetailsPanel->SetActive(shown);
    searchFarmPanel->SetActive(!shown);
    if (shown) SetFarmDetails();
}

void MapUiController::SetFarmDetails() {
    const Shared<Farm> farm = OwnFarm();
    if (!farm) return;
    farmDetailsName->SetText(farm->name);
    farmDetailsName->SetInteractable(false);
    if (farm->code.empty()) return;
    farmDetailsCode->SetText(farm->code);
    farmDetailsDescription->SetText(farm->description);
}

Task<> MapUiController::UpdateFarmDetails(std::string name, std::string description) {
    if (Trim(name).empty() || Trim(description).empty())
        co_return ShowMessage::Tell("Farm Name & Description can't be empty.");
    farmDetailsSaveBtn->SetInteractable(false);
    farmDetailsCloseBtn->SetInteractable(false);  // if opened anew now, the form would show the old text
    const auto reply = co_await HV_Requests::instance()->UpdateFarm(name, description);
    if (reply.success && reply.result) LoadGameData::instance()->SetFarm(*reply.result);
    if (!HasObject()) co_return;
    const Ref<MapMarker> marker = mapController->FarmMarker();
    if (reply.success && reply.result && marker) marker->SetLabel(reply.result->name);
    ShowMessage::Tell(reply.statusMessage);
    farmDetailsSaveBtn->SetInteractable(true);
    farmDetailsCloseBtn->SetInteractable(true);
}

// --- Other farms -----------------------------------------------------------------------------------------------------

Task<> MapUiController::SearchFarmByCode() {
    if (!MayUseFeature(FeatureIdConst::FEATURE_VISIT_A_FARM)) co_return;
    const std::string code(Trim(farmCode->text()));
    if (code.empty()) co_return ShowMessage::Tell("Enter farm code to search");
    co_await mapController->SearchFarmByCode(code);
}

Task<> MapUiController::VisitCoPlayerFarmBtnClick() {
    const Shared<Farm> farm = mapController->myFarmData;
    if (!farm || farm->code.empty()) co_return ShowMessage::Tell("Mark your farm to visit any co-player farm.");
    co_await VisitCoPlayerFarm();
}

Task<> MapUiController::VisitCoPlayerFarm() {
    if (isLeaving) co_return;
    const Cover cover(loadingPanel);
    mapController->ChangeMarkerToolTipVisibility(false);
    const Shared<FarmDetails> details = co_await mapController->GetSelectedFarmDetails();
    if (!HasObject()) co_return;
    if (!details) {
        LoadGameData::instance()->DisableLoadingPage();
        co_return mapController->ChangeMarkerToolTipVisibility(true);
    }
    FarmVisit::SetFarmVisitDetails(details);
    LoadGameData::instance()->EnableSceneTransitionLoadingPage();  // covers the screen until the farm is built
    OpenFarm();
}

/// Visits a requested farm at once, behind the loading page.
void MapUiController::GoCoPlayerFarmDirectly() {
    const int farmId = VisitRequest::FarmId();
    if (farmId == 0) return LoadGameData::instance()->DisableLoadingPage();
    LoadGameData::instance()->EnableSceneTransitionLoadingPage();
    mapController->selectedFarmId = farmId;
    Run(VisitCoPlayerFarm());
    VisitRequest::Forget();
}

void MapUiController::BackToMyFarm() {
    isLeaving = true;
    if (LoadGameData::exists()) LoadGameData::instance()->EnableSceneTransitionLoadingPage();
    mapController->ChangeMarkerToolTipVisibility(false);
    shownFarm = FarmType::PLAYER_FARM;
    OpenFarm();
}

void MapUiController::OpenFarm() {
    World::Get().LoadSceneInBackground(farmScene);
}

}  // namespace harvale
