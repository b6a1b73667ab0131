namespace Korvu.Game.Battle.Match;

/// <summary>The objects that every scene of a match contains besides its arena.</summary>
public static class MatchScene
{
    /// <summary>Adds the network client and then the referee, who may send messages immediately.</summary>
    public static void Fill() => Fill<MasterServerManager>();

    public static void Fill<TReferee>() where TReferee : MasterServerManager, new()
    {
        var match = new SceneObject("Match");
        match.Add<GameNetworkClient>();
        match.Add<TReferee>();
    }
}
