#pragma once

#include "Engine/Records/Json.h"
#include "Engine/Storage/KeyValueStore.h"

namespace KW {

// A small record that analytics remembers from one start of the game to the next.
//
//   struct Visits : AnalyticsStorableData<Visits> {
//     static constexpr const char* AnalyticsDataPrefsKey = "analytics_visits";
//     static const Engine::Record& Description();
//     int Count = 0;
//   };
template <class T>
class AnalyticsStorableData {
 public:
  // Changes nothing when nothing was saved, or nothing that can be read.
  void ReloadData(const Engine::KeyValueStore& store) {
    if (!store.Has(T::AnalyticsDataPrefsKey)) return;
    Engine::Guard(T::AnalyticsDataPrefsKey, [&] {
      T saved = static_cast<const T&>(*this);
      Engine::FromJsonText(store.GetText(T::AnalyticsDataPrefsKey), saved, Engine::JsonForm::Compact);
      static_cast<T&>(*this) = std::move(saved);
    });
  }
  void SaveData(Engine::KeyValueStore& store) const {
    store.SetText(T::AnalyticsDataPrefsKey,
                  Engine::ToJsonText(static_cast<const T&>(*this), Engine::JsonForm::Compact));
    store.Flush();
  }
};

}  // namespace KW
