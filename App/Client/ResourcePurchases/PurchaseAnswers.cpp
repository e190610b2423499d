/*
 * Turns answers to resource purchases into an animation on the chest, converter or workbench that
 * sold. TakeAnswer picks the entity and its expected kind, Animate checks that kind and fills
 * C_ResourcePurchasingAnimation, and OnUpdate then enables the component and reports the change.
 * The _sellers list carries the entities from the handling of messages to that last step of the
 * same update.
 */
#include "App/Client/ResourcePurchases/PurchaseAnswers.h"

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;
using Engine::Entity;

constexpr std::string_view Tag = "Resource Purchasing Animation System";

class S_ResourcePurchasingAnimation final : public S_MessageBase {
  void OnCreate() override { On(&S_ResourcePurchasingAnimation::TakeAnswer); }

  // Of several answers in one update the last counts.
  void OnUpdate() override {
    // Enabling waits until the messages are handled. A second answer for the same seller therefore
    // still passes the IsEnabled check in Animate and overwrites the values of the first.
    HandleMessages();
    // The exchange leaves _sellers empty for the next update, so no seller is enabled again for an
    // old answer.
    for (const Entity seller : std::exchange(_sellers, {})) {
      GetWorld().Enable<C_ResourcePurchasingAnimation>(seller);
      Service<ChangesManager>().AppendChanges<C_ResourcePurchasingAnimation>(seller);
    }
  }

  void TakeAnswer(const ResponseResourcesPurchaseNetworkMessage& answer) {
    if (answer.PurchasedResource == ItemType::None) {
      return EngineLoggerUtils::Error(Tag, "Purchased resource type is None from source {}",
                                      Engine::EnumName(answer.Source));
    }
    const Entity seller = Service<EntityRegistry>().GetEntity(answer.EntityId);
    if (!seller) {
      return EngineLoggerUtils::Error(Tag, "Cannot find resource entity with id {}. Source: {}",
                                      answer.EntityId, Engine::EnumName(answer.Source));
    }
    // An answer without a source ends here without an animation or a log entry.
    switch (answer.Source) {
      case PurchasedResourceSource::None: break;
      case PurchasedResourceSource::Chest: return Animate<C_ChestTag>(seller, answer);
      case PurchasedResourceSource::Converter: return Animate<C_ConverterTag>(seller, answer);
      case PurchasedResourceSource::Workbench: return Animate<C_WorkbenchTag>(seller, answer);
    }
  }

  template <class KindTag>
  void Animate(Entity seller, const ResponseResourcesPurchaseNetworkMessage& answer) {
    Engine::World& world = GetWorld();
    // The source comes from the message and the tag from the world, so an id that belongs to
    // another kind of entity stops here.
    if (!world.Has<KindTag>(seller)) {
      return EngineLoggerUtils::Error(Tag, "Try animate {} with id {} that doesnt have {} tag",
                                      world.NameOf(seller), answer.EntityId,
                                      Engine::ShortTypeName(typeid(KindTag)));
    }
    // The component is still enabled while an earlier purchase is being shown. Its values must not
    // change under that animation, so the new answer is dropped.
    if (world.IsEnabled<C_ResourcePurchasingAnimation>(seller)) {
      return EngineLoggerUtils::Warning(Tag, "Try animate already animated {} with id {}",
                                        world.NameOf(seller), answer.EntityId);
    }
    world.At<C_ResourcePurchasingAnimation>(seller) = {answer.IsUseHardCurrency,
                                                       {answer.PurchasedResource, answer.Amount}};
    _sellers.push_back(seller);
  }

  std::vector<Entity> _sellers;
};

}  // namespace

void AddPurchaseAnswers(Engine::World& world) {
  AddSystems<ViewGroup, S_ResourcePurchasingAnimation>(world);
}

}  // namespace Varnholt::Client
