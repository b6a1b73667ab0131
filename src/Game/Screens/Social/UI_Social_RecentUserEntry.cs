namespace Korvu.Game.Screens.Social;

/// <summary>Somebody whom the player has met lately. Only this game remembers him; the server knows nothing of the list.</summary>
public sealed class UI_Social_RecentUserEntry : UI_Social_PlayerEntryBase<RecentUsers.RecentUser>
{
    public static Template Template { get; } = new("Recent Player", static root => root.Add<UI_Social_RecentUserEntry>(static entry => entry.DressAsGuest()));

    public override string GetDisplayName() => data.displayName;

    public override string GetID() => data.userID;
}
