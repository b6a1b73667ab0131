namespace Korvu.Game.Battle.Match;

/// <summary>The objects that every scene of a match contains besides its arena.</summary>
public static class MatchScene
{
    /// <summary>The network client has to exist first, because the referee may send messages immediately.</summary>
    public static void CreateObjects() => CreateObjects<MasterServerManager>();

    public static void CreateObjects<TReferee>() where TReferee : MasterServerManager, new()
    {
        var match = new SceneObject("Match");
        match.Add<GameNetworkClient>();
        match.Add<TReferee>();
    }
}
