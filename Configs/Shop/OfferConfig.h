#pragma once

#include <string>
#include <vector>

#include "Configs/Items/ItemAmountSerializable.h"
#include "Engine/Assets/AssetRef.h"

namespace Engine {
struct Sprite;
}

namespace Varnholt::Common {

DESCRIBED_ENUM(ShopOfferStyleType, None = 0, Green = 1, Orange = 2, Blue = 3);

// The value is another offer's id, or the name of a token.
DESCRIBED_ENUM(OfferStartTriggerType, None = 0, OfferFinished = 1, TokenAdded = 2);
// The value is the number of ads that have come by themselves.
DESCRIBED_ENUM(OfferShowTriggerType, OnLaunch = 0, OnStarted = 1, OnInterstitialShowTimes = 2);

struct OfferStartTriggerData {
  static const Engine::Record& Description();

  OfferStartTriggerType TriggerType = OfferStartTriggerType::None;
  std::string Value;
};
struct OfferShowTriggerData {
  static const Engine::Record& Description();

  OfferShowTriggerType TriggerType = OfferShowTriggerType::OnLaunch;
  std::string Value;
};
// The offer ends for a hero who owns this: an amount, the skin of this number, or the token of this name.
struct ConditionOffData {
  static const Engine::Record& Description();

  ItemAmountSerializable ItemCondition;
};

// Something that is sold for money, for a while.
struct OfferConfig {
  static const Engine::Record& Description();

  // The id of the offer and of its product.
  std::string InternalId;
  std::string NameKey;
  std::string DescriptionKey;
  ShopOfferStyleType StyleType = ShopOfferStyleType::None;
  Engine::AssetRef<Engine::Sprite> ShopSprite;
  Engine::AssetRef<Engine::Sprite> PopupSprite;
  Engine::AssetRef<Engine::Sprite> HUDIcon;
  std::vector<OfferStartTriggerData> StartTriggersData;
  // When it opens by itself.
  std::vector<OfferShowTriggerData> PossibleShowTriggerData;
  std::vector<ConditionOffData> ConditionsOffData;
  ItemAmounts Rewards;
  float DurationInHours = 0;
  bool IsRepeatable = false;

  float DurationInSeconds() const { return DurationInHours * 3600; }
};

}  // namespace Varnholt::Common
