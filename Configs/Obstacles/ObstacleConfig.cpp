#include "Configs/Obstacles/ObstacleConfig.h"

#include "Configs/Bonuses/BonusType.h"
#include "Configs/Obstacles/ObstacleType.h"
#include "Engine/Records/Record.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

DESCRIBE_WITH(InteractableObjectDamageConfig, .AtLeast("Damage", 0).MoreThan("Interval", 0), Damage,
              Interval);
DESCRIBE(ObstacleBonusAdditionalConfig, Type, BonusFeatureType, Value, IsPercent, DurationInSeconds,
         IsSavable);
DESCRIBE(RunScenarioObstacleAdditionalConfig, Scenario);
DESCRIBE(SignObstacleAdditionalConfig, SingDirection, ResourceType);
DESCRIBE(SkinPlatformAdditionalConfig, SkinId);
DESCRIBE(TransformsAdditionalConfig, Transforms);
DESCRIBE_FAMILY(IObstacleAdditionalConfig, InteractableObjectDamageConfig, ObstacleBonusAdditionalConfig,
                RunScenarioObstacleAdditionalConfig, SignObstacleAdditionalConfig,
                SkinPlatformAdditionalConfig, TransformsAdditionalConfig);

DESCRIBE_WITH(ObstaclePlacementConfig, .Inherits<PlacementConfig>(), FullIdTag, AdditionalConfig,
              IsInteractionAreaVisible, IsInteractionEnable);
DESCRIBE_WITH(ObstacleTypeConfig, .Inherits<CollidersConfig>(), Type);
DESCRIBE_WITH(ObstacleConfig, .Inherits<ObstaclePlacementConfig>(), Type);
DESCRIBE(ObstacleState, HasCollider);
DESCRIBE_WITH(StateableObstacleTypeConfig, .Inherits<CollidersConfig>(), Type, States);
DESCRIBE_WITH(StateableObstacleConfig, .Inherits<ObstaclePlacementConfig>(), Type);

}  // namespace Varnholt::Common
