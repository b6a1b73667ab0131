namespace Varnkit;

/// <summary>The keys of the properties that a match stores in its room.</summary>
public static class CustomRoomProperties
{
    public const string MatchRecord = "Record";
    public const string EnviornmentID = "EnvID";
}
