using Korvu.Environment;
using Korvu.Game.Battle.Match;

namespace Korvu.Gameplay;

public static class BattleScene
{
    /// <summary>The prefab for <see cref="DemoMatch"/>, which has no tutorial.</summary>
    public static ServicePrefab Gameplay { get; } = CreateGameplayPrefab(tutorialScreen: BattleTemplates.Screen);

    public static ServicePrefab CreateGameplayPrefab(Template tutorialScreen) =>
        new(typeof(GameplayService), new Template(nameof(GameplayService), serviceObject =>
            serviceObject.Add<GameplayService>(service => (service.standardTemplate, service.ftueTemplate) =
                (BattleTemplates.Screen, tutorialScreen))));

    public static void CreateObjects() => CreateObjects<MasterServerManager>();

    public static void CreateObjects<TReferee>() where TReferee : MasterServerManager, new()
    {
        new SceneObject("Arena").Add<EnvironmentManager>();
        MatchScene.CreateClientAndReferee<TReferee>();
    }
}
