using Quorvell.Server;

namespace Korvu.Game.PlayerData;

public sealed partial class SocialsService
{
    /// <summary>Represents a sent friend request in the friends list until the server reports the request.</summary>
    public sealed class PendingFriend(string displayName) : IFriend, IComparable
    {
        public string Id => "";

        public string DisplayName { get; } = displayName;

        public FriendStatus Status { get; set; } = FriendStatus.RequestPending;

        public FriendGameState GameState { get; set; }

        public IReadOnlyDictionary<string, string> CustomData { get; } = new Dictionary<string, string>();

        public int CompareTo(object? obj) => obj switch
        {
            IFriend other when other.Id == Id => 0,
            IFriend other when other.Status == Status =>
                string.Compare(DisplayName, other.DisplayName, StringComparison.CurrentCulture),
            _ => 1,
        };
    }
}
