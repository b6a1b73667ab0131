using Korvu.Records.Calls;
using Quorvell.Server;

namespace Korvu.Server.PlayFab;

/// <summary>Another player, who is not always a friend.</summary>
public sealed class PlayFabFriend : IFriend, IComparable
{
    public PlayFabFriend() { }

    // Entries and accounts do not contain a GameState, so the next two constructors assume InMenus.
    public PlayFabFriend(FriendEntry entry)
    {
        (Id, DisplayName, GameState) = (entry.PlayerId, entry.DisplayName ?? "", FriendGameState.InMenus);
        Status =
            entry.Tags.Contains(PlayFabSocialAdapter.ReceivedRequestFriendTag) ? FriendStatus.RequestReceived
            : entry.Tags.Contains(PlayFabSocialAdapter.RequestPendingFriendTag) ? FriendStatus.RequestPending
            : entry.Tags.Contains(PlayFabSocialAdapter.FriendConfirmed) ? FriendStatus.ConfirmedFriend
            : FriendStatus.NotFriends;
    }

    public PlayFabFriend(Account account)
    {
        (Id, DisplayName) = (account.PlayerId, account.DisplayName ?? "");
        (Status, GameState) = (FriendStatus.NotFriends, FriendGameState.InMenus);
    }

    public string Id { get; set; } = "";

    public string DisplayName { get; set; } = "";

    public FriendStatus Status { get; set; } = FriendStatus.ConfirmedFriend;

    public FriendGameState GameState { get; set; } = FriendGameState.Offline;

    public IReadOnlyDictionary<string, string> CustomData { get; set; } = new Dictionary<string, string>();

    public int CompareTo(object? obj)
    {
        if (obj is not IFriend other)
            return 1;
        if (Id == other.Id)
            return 0;
        var (thisKey, otherKey) = (GetSortKey(this), GetSortKey(other));
        return thisKey != otherKey ? thisKey.CompareTo(otherKey)
            : string.Compare(DisplayName, other.DisplayName, StringComparison.CurrentCulture);
    }

    static int GetSortKey(IFriend friend) => friend.Status switch
    {
        FriendStatus.ConfirmedFriend => (int)friend.GameState,
        FriendStatus.RequestPending => 20,
        _ => 10,
    };
}
