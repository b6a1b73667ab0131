using Korvu.Environment;
using Korvu.Game.Battle.Match;

namespace Korvu.Gameplay;

public static class BattleScene
{
    /// <summary>For matches without the tutorial.</summary>
    public static ServicePrefab Gameplay { get; } = CreateGameplayPrefab(ftueBattle: BattleTemplates.Screen);

    public static ServicePrefab CreateGameplayPrefab(Template ftueBattle) =>
        new(typeof(GameplayService), new Template(nameof(GameplayService), serviceObject =>
            serviceObject.Add<GameplayService>(service => (service.standardBattle, service.ftueBattle) =
                (BattleTemplates.Screen, ftueBattle))));

    public static void CreateObjects() => CreateObjects<MasterServerManager>();

    public static void CreateObjects<TReferee>() where TReferee : MasterServerManager, new()
    {
        new SceneObject("Arena").Add<EnvironmentManager>();
        MatchScene.CreateClientAndReferee<TReferee>();
    }
}
