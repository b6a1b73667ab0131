namespace Korvu.Game.Tutorial.Match;

/// <summary>The referee of the tutorial match. The player always has the first turn.</summary>
public sealed class FTUE_MasterServerManager : MasterServerManager
{
    public override GameProperties GetGameProperties { get; } = new FTUE_GameProperties();

    public override PlayerRegistrationHandler GetPlayerRegistrationHandler() =>
        new FTUE_PlayerRegistrationHandler(this);

    public override void GameReady()
    {
        currentPlayerID = gameState.players.Values.ToArray().First(static player => player.player.isHuman).photonID;
        SendToHumans(NetworkProtocol.GameReady, player =>
            new GameReadyMessage { recipientNetId = player.photonID, activePlayerPhotonID = currentPlayerID });
    }
}
