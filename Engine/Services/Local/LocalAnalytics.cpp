#include "Engine/Services/Local/LocalAnalytics.h"

namespace Engine {
namespace {

template <class Map>
JsonValue::Object ToJsonObject(const Map& map) {
  JsonValue::Object object;
  for (const auto& [name, value] : map) object.emplace_back(name, value);
  return object;
}

ServiceCalls::Parameters Describe(const std::string& sourceName, const std::string& source,
                                  const AdRevenue& revenue) {
  return {{sourceName, source},
          {"network", revenue.Network},
          {"unit", revenue.Unit.Id},
          {"format", EnumName(revenue.Unit.Format)},
          {"placement", revenue.Placement},
          {"usDollars", revenue.UsDollars}};
}

}  // namespace

void LocalAttribution::Start(const std::string& appToken) {
  _calls.Note("Attribution.Start", {{"appToken", appToken}});
}

void LocalAttribution::SendEvent(const std::string& eventToken, const Parameters& parameters) {
  _calls.Note("Attribution.SendEvent",
              {{"eventToken", eventToken}, {"parameters", ToJsonObject(parameters)}});
}

void LocalAttribution::SendAdRevenue(const std::string& source, const AdRevenue& revenue,
                                     const Parameters& parameters) {
  ServiceCalls::Parameters all = Describe("source", source, revenue);
  all.emplace_back("parameters", ToJsonObject(parameters));
  _calls.Note("Attribution.SendAdRevenue", std::move(all));
}

void LocalAttribution::AddGlobalParameter(const std::string& name, const std::string& value) {
  _calls.Note("Attribution.AddGlobalParameter", {{"name", name}, {"value", value}});
}

Future<AttributionIds> LocalAttribution::RequestIds() {
  return _calls.Answer<AttributionIds>("Attribution.Ids", {}, [this](const std::string&) {
    const std::string& device = _info.DeviceId;
    return AttributionIds{"install-" + device, "ads-" + device, "vendor-" + device, "platform-" + device,
                          "local"};
  });
}

Future<std::string> LocalAttribution::RequestCampaign() {
  return _calls.Answer<std::string>("Attribution.Campaign", {}, [](const std::string& name) { return name; });
}

void LocalProductAnalytics::Start(const std::string& appId) {
  _calls.Note("ProductAnalytics.Start", {{"appId", appId}});
}

void LocalProductAnalytics::SendEvent(const std::string& name, const Texts& texts, const Numbers& numbers) {
  _calls.Note("ProductAnalytics.SendEvent",
              {{"name", name}, {"texts", ToJsonObject(texts)}, {"numbers", ToJsonObject(numbers)}});
}

Future<AnalyticsIds> LocalProductAnalytics::RequestIds() {
  return _calls.Answer<AnalyticsIds>("ProductAnalytics.Ids", {}, [this](const std::string&) {
    return AnalyticsIds{_info.DeviceId, "user-" + _info.DeviceId, "local"};
  });
}

void LocalBackEndAnalytics::SendAdImpression(const std::string& platform, const AdRevenue& revenue) {
  _calls.Note("BackEndAnalytics.SendAdImpression", Describe("platform", platform, revenue));
}

Future<Done> LocalSocialNetwork::Start() {
  return _calls.Answer<Done>("SocialNetwork.Start", {}, [this](const std::string&) {
    _isStarted = true;
    return Done();
  });
}

}  // namespace Engine
