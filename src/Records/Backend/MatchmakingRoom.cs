namespace Korvu.Records.Backend;

/// <summary>The room of a private match.</summary>
public class MatchmakingRoom
{
    public string roomID = "";
    public string creatorID = "";
    public string creatorDisplayName = "";
}
