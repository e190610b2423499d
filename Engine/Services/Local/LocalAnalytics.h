#pragma once

#include "Engine/App/ApplicationInfo.h"
#include "Engine/Services/Analytics.h"
#include "Engine/Services/Attribution.h"
#include "Engine/Services/CrashReporter.h"
#include "Engine/Services/ServiceCalls.h"

namespace Engine {

// All that these are told can be read in the log of the services.

// Operations: Ids, Campaign (gives its name; waits for ever unless a test ends it).
class LocalAttribution final : public Attribution {
 public:
  LocalAttribution(ServiceCalls& calls, const ApplicationInfo& info) : _calls(calls), _info(info) {}

  void Start(const std::string& appToken) override;
  void SendEvent(const std::string& eventToken, const Parameters& parameters) override;
  void SendAdRevenue(const std::string& source, const AdRevenue& revenue,
                     const Parameters& parameters) override;
  void AddGlobalParameter(const std::string& name, const std::string& value) override;
  Future<AttributionIds> RequestIds() override;
  Future<std::string> RequestCampaign() override;

 private:
  ServiceCalls& _calls;
  const ApplicationInfo& _info;
};

// Operation: Ids.
class LocalProductAnalytics final : public ProductAnalytics {
 public:
  LocalProductAnalytics(ServiceCalls& calls, const ApplicationInfo& info) : _calls(calls), _info(info) {}

  void Start(const std::string& appId) override;
  void SendEvent(const std::string& name, const Texts& texts, const Numbers& numbers) override;
  Future<AnalyticsIds> RequestIds() override;

 private:
  ServiceCalls& _calls;
  const ApplicationInfo& _info;
};

class LocalBackEndAnalytics final : public BackEndAnalytics {
 public:
  explicit LocalBackEndAnalytics(ServiceCalls& calls) : _calls(calls) {}

  void SendAdImpression(const std::string& platform, const AdRevenue& revenue) override;

 private:
  ServiceCalls& _calls;
};

// Operation: Start.
class LocalSocialNetwork final : public SocialNetwork {
 public:
  explicit LocalSocialNetwork(ServiceCalls& calls) : _calls(calls) {}

  Future<Done> Start() override;
  bool IsStarted() const override { return _isStarted; }
  void SendActivation() override { _calls.Note("SocialNetwork.SendActivation"); }

 private:
  ServiceCalls& _calls;
  bool _isStarted = false;
};

class LocalCrashReporter final : public CrashReporter {
 public:
  explicit LocalCrashReporter(std::shared_ptr<ServiceLog> log) : _log(std::move(log)) {}

  void ReportUncaught(bool isOn) override { _log->Write("CrashReporter.ReportUncaught", {{"isOn", isOn}}); }
  void SetKey(const std::string& name, const std::string& value) override {
    _log->Write("CrashReporter.SetKey", {{"name", name}, {"value", value}});
  }
  void AddLine(std::string_view line) override {
    _log->Write("CrashReporter.AddLine", {{"line", std::string(line)}});
  }
  void ReportError(std::string_view message) override {
    _log->Write("CrashReporter.ReportError", {{"message", std::string(message)}});
  }

 private:
  std::shared_ptr<ServiceLog> _log;
};

}  // namespace Engine
