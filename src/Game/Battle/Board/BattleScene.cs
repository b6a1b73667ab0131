using Korvu.Environment;
using Korvu.Game.Battle.Match;

namespace Korvu.Gameplay;

/// <summary>Creates the objects of a match: arena, battle screen, network client and referee.</summary>
public static class BattleScene
{
    /// <summary>The service that starts matches, but not the tutorial.</summary>
    public static ServicePrefab Gameplay { get; } = CreateGameplayPrefab(BattleTemplates.Screen);

    /// <summary>The service that starts matches and the tutorial.</summary>
    public static ServicePrefab CreateGameplayPrefab(Template ftueBattle) =>
        new(typeof(GameplayService), new Template(nameof(GameplayService), item =>
            item.Add<GameplayService>(service => (service.standardBattle, service.ftueBattle) =
                (BattleTemplates.Screen, ftueBattle))));

    /// <summary>Adds the arena, the network client and the referee to the scene.</summary>
    public static void CreateObjects() => CreateObjects<MasterServerManager>();

    public static void CreateObjects<TReferee>() where TReferee : MasterServerManager, new()
    {
        new SceneObject("Arena").Add<EnvironmentManager>();
        MatchScene.CreateClientAndReferee<TReferee>();
    }
}
