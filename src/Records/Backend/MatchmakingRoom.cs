namespace Korvu.Records.Backend;

/// <summary>A private match room and the player who opened it.</summary>
public class MatchmakingRoom
{
    public string roomID = "";
    public string creatorID = "";
    public string creatorDisplayName = "";
}
