namespace Korvu.Records.Backend;

/// <summary>The room of a private match, and the player who has opened it.</summary>
public class MatchmakingRoom
{
    public string roomID = "";
    public string creatorID = "";
    public string creatorDisplayName = "";
}
