namespace Varnkit;

/// <summary>The keys of what a match notes in its room.</summary>
public static class CustomRoomProperties
{
    public const string MatchRecord = "Record";
    public const string EnviornmentID = "EnvID";
}
