using Korvu.Environment;
using Korvu.Game.Battle.Match;

namespace Korvu.Gameplay;

/// <summary>Creates the scene of a match: the arena, and the battle screen, which is new for each match.</summary>
public static class BattleScene
{
    /// <summary>The service that creates matches with the normal battle screen.</summary>
    public static ServicePrefab Gameplay { get; } = CreateGameplayPrefab(BattleTemplates.Screen);

    /// <summary>The service with another battle screen for the tutorial.</summary>
    public static ServicePrefab CreateGameplayPrefab(Template ftueBattle) =>
        new(typeof(GameplayService), new Template(nameof(GameplayService), item =>
            item.Add<GameplayService>(service => (service.standardBattle, service.ftueBattle) =
                (BattleTemplates.Screen, ftueBattle))));

    /// <summary>Adds the arena, the network client and the referee to the scene.</summary>
    public static void CreateObjects() => CreateObjects<MasterServerManager>();

    public static void CreateObjects<TReferee>() where TReferee : MasterServerManager, new()
    {
        new SceneObject("Arena").Add<EnvironmentManager>();
        MatchScene.CreateObjects<TReferee>();
    }
}
