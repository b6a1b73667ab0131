namespace Korvu.Game.Screens.Social;

/// <summary>An entry in the list of recent opponents and removed friends.</summary>
public sealed class UI_Social_RecentUserEntry : UI_Social_PlayerEntryBase<RecentUsers.RecentUser>
{
    public static Template Template { get; } = new("Recent Player",
        static root => root.Add<UI_Social_RecentUserEntry>(static entry => entry.AddNamePlate()));

    public override string GetDisplayName() => data.displayName;

    public override string GetID() => data.userID;
}
