#pragma once
/// The panels over the world map: the player marks his farm, finds others by their codes, and goes to see them.

#include "core/Latest.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "server/Response.h"
#include "server/records/WorldData.h"
#include "session/Shared.h"

namespace harvale {

class MapController;
struct Country;

class MapUiController : public SingletonDestroy<MapUiController> {
    HARVALE_COMPONENT(MapUiController)
public:
    /// Name of the setting that holds the country of the city that the player went to last.
    static constexpr const char* LAST_SELECTED_COUNTRY_ON_MAP = "LAST_SELECTED_COUNTRY_ON_MAP";

    void SetupFarmDataUi(bool isFarmSet);
    /// Fills in the farm's name and locks the field: the name can't be changed on the map.
    void SetFarmNameInputField(const std::string& farmName);
    /// Visits `MapController::selectedFarmId`, if the player has marked his own farm.
    Task<> VisitCoPlayerFarmBtnClick();

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    /// A long list whose options a search field narrows down while it is unfolded.
    struct LongList {
        Ref<Dropdown> dropDown;
        Ref<InputField> searchField;
        std::string nothingChosen;
        std::vector<std::string> names;
    };

    // Marking the own farm
    void GetCountryList();
    void OnCountryChanged();
    void ClearCityList();
    Task<> GetCityList(std::string country);
    void WireSearch(LongList& list, Button& clearBtn);
    static void OnSearchValueChanged(const LongList& list, const std::string& text);
    static void ClearSearch(const LongList& list);
    static void ShowAll(const LongList& list);
    static void ShowSearchField(const LongList& list);
    void StartMarkFarm();
    void OpenSearchLocationPanel();
    Maybe<City> ChosenCity() const;
    void SearchPlace();
    void CreateFarmBtnClick();
    Task<> CreateFarm(std::string lat, std::string lng, std::string name, std::string description);
    void OnCreateFarmSuccess(const std::string& name);
    void MarkedFarmSuccessPanelClose();

    // The own farm's details
    void ShowFarmDetails(bool shown);
    void SetFarmDetails();
    Task<> UpdateFarmDetails(std::string name, std::string description);

    // Other farms
    Task<> SearchFarmByCode();
    Task<> VisitCoPlayerFarm();
    void GoCoPlayerFarmDirectly();
    void BackToMyFarm();
    void OpenFarm();

    Needed<MapController> mapController;
    Needed<GameObject> header, markNowMsgPanel, searchLocationPanel, createFarmPanel, markedFarmMsgPanel,
        searchFarmPanel, farmDetailsBtnHolder, farmDetailsPanel, loadingPanel;
    Needed<Button> closeBtn, laterBtn, markNowBtn, continueBtn, goBackToSearchLocationBtn, createFarmBtn,
        markedMsgCloseBtn, markedMsgFarmCodeCopyBtn, farmDetailsBtn, farmDetailsCloseBtn, farmDetailsCodeCopyBtn,
        farmDetailsSaveBtn, searchFarm, countrySearchClearBtn, citySearchClearBtn;
    Needed<Dropdown> countryDropDown, cityDropDown;
    Needed<InputField> countrySearchField, citySearchField, farmName, farmDescription, farmDetailsName,
        farmDetailsDescription, farmCode;
    Needed<Text> markedMsgFarmCode, farmDetailsCode;

    LongList countries, cities;
    Latest cityLists{*this};
    Shared<CityList> cityList;  // cities of the chosen country
    bool isLeaving = false;     // the player is going back to his farm
};

}  // namespace harvale
