namespace Varnkit;

/// <summary>The keys of the properties that a match stores in its room.</summary>
public static class CustomRoomProperties
{
    /// <summary>How many matches each player has won in the room.</summary>
    public const string MatchRecord = "Record";

    /// <summary>The arena in which the players meet.</summary>
    public const string EnviornmentID = "EnvID";
}
