namespace Korvu.Game.Battle.Match;

/// <summary>What every scene of a match holds beside its arena.</summary>
public static class MatchScene
{
    /// <summary>Adds the device's ear, and the referee, who may speak at once.</summary>
    public static void Fill() => Fill<MasterServerManager>();

    public static void Fill<TReferee>() where TReferee : MasterServerManager, new()
    {
        var match = new SceneObject("Match");
        match.Add<GameNetworkClient>();
        match.Add<TReferee>();
    }
}
