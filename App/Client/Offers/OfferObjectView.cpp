#include "App/Client/Offers/OfferObjectView.h"

#include "App/Client/Animations/GrowingAnimation.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Offers/OfferPopup.h"
#include "App/Client/Offers/OfferView.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Widgets/FaceCamera.h"
#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/GameConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/ColliderOverlaps.h"

namespace Varnholt::Client {

using namespace Common;
using Engine::Entity;

DESCRIBE_COMPONENT_WITH(OfferObjectView, .Inherits<MonoPoolableObject>(), _tooltip, _title, _icon);

void OfferObjectView::SetData(Engine::World& world, Entity object) {
  _world = world;
  _object = object;
  const C_Transform& place = world.At<C_Transform>(object);
  Object().GetTransform().SetPosition(place.Position);
  Object().GetTransform().SetRotation(place.Rotation);
  _area.Bind(world, object, Object(), world.At<C_OfferObjectTypeConfig>(object).TypeConfig->InteractionArea);
  ShowLabel(world.At<C_OfferObjectConfig>(object).Config->OfferId);

  const GrowingAnimationSettings& settings =
      ManagerFactory::Get<SettingsManager>()
          .GetGameSettings()
          .ResourceAnimationSettings.ResourceDepositAnimationSettings.ResourceDepositGrowingAnimationSettings;
  Object().GetTransform().SetLocalScale(settings.ScaleStartValue);
  _growing = GrowTo(Object(), settings).Keep().Pause().TiedTo(Object()).OnRewound([this] {
    Object().SetActive(false);
    SetInUse(false);
  });
  _interaction = ManagerFactory::Get<ChangesManager>().SubscribeWithoutInvoke<C_Interaction>(
      object, [this] { OnInteraction(); });
}

void OfferObjectView::ShowLabel(const std::string& offerId) {
  const OfferConfig* const offer =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig.TryGetOfferConfigById(offerId);
  _tooltip->SetActive(offer);
  if (!offer) return;
  _title->SetText(ManagerFactory::Get<LocalizationManager>().GetOfferText(offer->NameKey));
  _icon->SetSprite(GetOfferPicture(*offer, offer->HUDIcon));
  FaceCamera(*_tooltip);
}

void OfferObjectView::OnInteraction() {
  if (!_world->IsEnabled<C_Interaction>(_object)) return _opening.Stop();
  if (_world->At<C_Interaction>(_object).State == ProcessState::JustStarted)
    _opening = Engine::StartRoutine(Object(), OpenIfHeStays());
}

Engine::Routine OfferObjectView::OpenIfHeStays() {
  constexpr double TimeToPass = 0.6;
  co_await Engine::Seconds(TimeToPass);
  if (_world->IsEnabled<C_Interaction>(_object))
    OpenOfferPopup(*_world, {.Offer = _world->At<C_OfferEntity>(_object).E_Offer});
}

void OfferObjectView::Show() {
  Object().SetActive(true);
  SetInUse(true);
  _growing.Play();
}

void OfferObjectView::Hide() {
  _growing.PlayBackwards();
}

void OfferObjectView::OnDespawned() {
  _growing.Kill();
  _interaction = {};
  _opening.Stop();
  _area.Clear();
  _world = nullptr;
  MonoPoolableObject::OnDespawned();
}

namespace {

struct C_OfferObjectView {
  Engine::Ref<OfferObjectView> View;
};
struct C_IsOfferObjectViewActive {
  static constexpr auto Kind = Engine::Enableable;
};

bool IsHeroInTheWay(Engine::World& world, Entity object) {
  const std::vector<CS_Collider>* const body = world.Get<CS_Collider>(world.SingleEntity<C_HeroTag>());
  const std::vector<CS_Collider>* const place = world.Get<CS_Collider>(object);
  return body && !body->empty() && place && AreCollidersOverlaps(body->front().Collider, *place);
}

class S_BuildOfferObjects final : public S_BuildViews<C_OfferObjectView, C_OfferObjectTag, C_IsOfferActive> {
  void Build(Entity object) override {
    if (IsHeroInTheWay(GetWorld(), object)) return;
    const OfferObjectType type = GetWorld().At<C_OfferObjectConfig>(object).Config->Type;
    OfferObjectView* const view =
        Spawn(object, "OfferObject_" + std::string(Engine::EnumName(type)), MapViewKind::OfferObjects);
    if (!view) return;
    GetWorld().Add<C_IsOfferObjectViewActive>(object);
    view->SetData(GetWorld(), object);
    view->Show();
  }
};

class S_OfferObjectVisibility final : public Engine::System {
  void OnUpdate() override {
    for (auto [object, holder] : GetWorld()
                                     .Query<const C_OfferObjectView>()
                                     .With<C_IsOfferObjectViewActive>()
                                     .None<C_IsOfferActive>()) {
      holder.View->Hide();
    }
    for (auto [object, holder] : GetWorld()
                                     .Query<const C_OfferObjectView>()
                                     .With<C_IsOfferActive>()
                                     .None<C_IsOfferObjectViewActive>()) {
      if (!IsHeroInTheWay(GetWorld(), object)) holder.View->Show();
    }
  }
};

}  // namespace

void OfferObjectView::SetInUse(bool isInUse) {
  if (!_world) return;
  _world->Enable<CS_Collider>(_object, isInUse);
  _world->Enable<CS_InteractableColliders>(_object, isInUse);
  _world->Enable<C_IsOfferObjectViewActive>(_object, isInUse);
  ManagerFactory::Get<ChangesManager>().AppendChanges<CS_InteractableColliders>(_object);
}

void AddOfferObjectViewBuilder(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_BuildOfferObjects>(world);
}

void AddOfferObjectVisibility(Engine::World& world) {
  AddSystems<ViewGroup, S_OfferObjectVisibility>(world);
}

}  // namespace Varnholt::Client
