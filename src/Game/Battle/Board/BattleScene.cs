using Korvu.Environment;
using Korvu.Game.Battle.Match;

namespace Korvu.Gameplay;

/// <summary>What a match needs to be seen: the scene with its arena, and the screen that is laid over it anew for each match.</summary>
public static class BattleScene
{
    /// <summary>The service that lays the table, with the screen that players see.</summary>
    public static ServicePrefab Gameplay { get; } = GameplayWith(BattleTemplates.Screen);

    /// <summary>The service with another screen for the tutorial's match.</summary>
    public static ServicePrefab GameplayWith(Template ftueBattle) => new(typeof(GameplayService), new Template(nameof(GameplayService), item =>
        item.Add<GameplayService>(service => (service.standardBattle, service.ftueBattle) = (BattleTemplates.Screen, ftueBattle))));

    /// <summary>Fills the scene of a match: the arena, the device's ear and the referee.</summary>
    public static void Fill() => Fill<MasterServerManager>();

    public static void Fill<TReferee>() where TReferee : MasterServerManager, new()
    {
        new SceneObject("Arena").Add<EnvironmentManager>();
        MatchScene.Fill<TReferee>();
    }
}
