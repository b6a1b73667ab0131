namespace Korvu.Game.Battle.Match;

public static class MatchScene
{
    public static void CreateClientAndReferee() => CreateClientAndReferee<MasterServerManager>();

    public static void CreateClientAndReferee<TReferee>() where TReferee : MasterServerManager, new()
    {
        var match = new SceneObject("Match");
        // The client must exist first, because the referee may send messages immediately.
        match.Add<GameNetworkClient>();
        match.Add<TReferee>();
    }
}
