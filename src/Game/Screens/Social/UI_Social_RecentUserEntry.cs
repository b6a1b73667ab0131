namespace Korvu.Game.Screens.Social;

/// <summary>A recent opponent. This list is stored only on the device.</summary>
public sealed class UI_Social_RecentUserEntry : UI_Social_PlayerEntryBase<RecentUsers.RecentUser>
{
    public static Template Template { get; } = new("Recent Player",
        static root => root.Add<UI_Social_RecentUserEntry>(static entry => entry.AddNamePlate()));

    public override string GetDisplayName() => data.displayName;

    public override string GetID() => data.userID;
}
