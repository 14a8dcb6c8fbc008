#include "analytics/EngineAnalyticsManager.h"

#include "analytics/AnalyticEvents.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "engine/storage/SettingsStore.h"
#include "server/HV_Api.h"

namespace harvale {
namespace {

constexpr const char* productionEnvironment = "production";
constexpr const char* devEnvironment = "develop";
constexpr const char* sessionCounterKey = "Session_Counter";

struct EngineCachedEvent {
    std::string name;
    JsonValue::Object parameters;
};

enum class Stage { Idle, Starting, Started, Failed };

ProcessValue<Stage> stage{Stage::Idle};
ProcessValue<std::vector<EngineCachedEvent>> cachedEvents;
ProcessValue<std::vector<JsonValue>> cachedTransactions;

EngineAnalytics& EngineService() {
    return *Services::Platform().analytics;
}

/// Sends the waiting events. While the service is unavailable they wait for the next call.
void SendWhatWaits() {
    if (stage != Stage::Started || !EngineService().IsInitialised()) return;
    for (const EngineCachedEvent& event : std::exchange(*cachedEvents, {})) {
        Log::Plain("Analytics: {}", event.name);
        EngineService().SendEvent(event.name, event.parameters);
    }
    for (const JsonValue& transaction : std::exchange(*cachedTransactions, {}))
        EngineService().SendTransaction(transaction);
}

void LogEvent(const std::string& name, const JsonValue::Object& parameters) {
    if (stage == Stage::Failed) return;
    cachedEvents->push_back({name, parameters});
    SendWhatWaits();
}

// --- Transactions ----------------------------------------------------------------------------------------------------

/// Lists currencies and goods, but no real money.
JsonValue Products(const std::vector<TransactionItem>& items) {
    JsonValue::List currencies, goods;
    for (const TransactionItem& item : items) {
        if (item.IsRealCurrency) continue;
        JsonValue product = JsonValue::Object{{"name", item.Name}, {"amount", Truncate(item.Amount)}};
        if (!item.IsCurrency) product.Set("type", item.Type);
        (item.IsCurrency ? currencies : goods).push_back(std::move(product));
    }
    return JsonValue::Object{{"virtualCurrencies", std::move(currencies)}, {"items", std::move(goods)}};
}

void LogTransaction(const EconomyTransaction& transaction) {
    if (stage == Stage::Failed) return;
    cachedTransactions->push_back(JsonValue::Object{{"transactionName", transaction.name},
                                                    {"location", transaction.location},
                                                    {"productsSpent", Products(transaction.spent)},
                                                    {"productsReceived", Products(transaction.received)}});
    SendWhatWaits();
}

// --- The start -------------------------------------------------------------------------------------------------------

void GiveUp(const std::string& problem) {
    Log::Error("Analytics cannot start: {}", problem);
    stage = Stage::Failed;
    cachedEvents->clear();
    cachedTransactions->clear();
}

void OnConsentsChecked(const std::string& problem) {
    if (!problem.empty()) return GiveUp(problem);
    stage = Stage::Started;
    Services::Settings().SetInteger(sessionCounterKey, EngineAnalyticsManager::SessionCounter() + 1);
    Services::Settings().Save();
    SendWhatWaits();
}

void OnServicesStarted(const std::string& problem) {
    if (!problem.empty()) return GiveUp(problem);
    EngineService().CheckConsents(OnConsentsChecked);
}

}  // namespace

int EngineAnalyticsManager::SessionCounter() {
    return Services::Settings().GetInteger(sessionCounterKey);
}

void EngineAnalyticsManager::InitEngineService() {
    if (stage != Stage::Idle) return;
    stage = Stage::Starting;
    AnalyticEvents::OnLogEvent->Add(LogEvent);
    AnalyticEvents::OnLogTransactionEvent->Add(LogTransaction);
    EngineService().Start(HV_Api::IsTestAPI() ? devEnvironment : productionEnvironment, OnServicesStarted);
}

}  // namespace harvale
