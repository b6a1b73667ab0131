/*
 * Referees the tutorial match with its own rules and registration handler, and gives the human the
 * first turn.
 */
namespace Korvu.Game.Tutorial.Match;

/// <summary>The referee of the tutorial match.</summary>
public sealed class FTUE_MasterServerManager : MasterServerManager
{
    /// <summary>
    /// New seeds are drawn for each instance, so two matches do not share them.
    /// </summary>
    public FTUE_MasterServerManager() => (DeckSeed, EffectSeed) = (Random.Shared.Next(), Random.Shared.Next());

    public override GameProperties GetGameProperties { get; } = new FTUE_GameProperties();

    public override PlayerRegistrationHandler GetPlayerRegistrationHandler() =>
        new FTUE_PlayerRegistrationHandler(this);

    public override void GameReady()
    {
        // First throws if no human is registered, so registration must precede this call.
        var humanPlayer = gameState.players.Values.ToArray().First(static playerInfo => playerInfo.player.isHuman);
        currentPlayerID = humanPlayer.photonID;
        SendToHumans(NetworkProtocol.GameReady, playerInfo =>
            new GameReadyMessage { recipientNetId = playerInfo.photonID, activePlayerPhotonID = currentPlayerID });
    }
}
