namespace Varnkit;

public static class CustomRoomProperties
{
    /// <summary>How many matches each player has won in the room.</summary>
    public const string MatchRecord = "Record";

    /// <summary>The id of the match's arena.</summary>
    public const string EnviornmentID = "EnvID";
}
